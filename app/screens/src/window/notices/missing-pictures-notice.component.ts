import { Component, computed, inject } from '@angular/core';
import { MissingPictures } from '../../views/editor/open-designs/index.ts';
import { Icon } from '../../controls/icon.component.ts';

/** Tells that pictures of the open design are gone, until the person has said what becomes of their elements. */
@Component({
  selector: 'pellu-missing-pictures-notice',
  imports: [Icon],
  template: `
    @if (pictures.missing().length && !pictures.missingSettled()) {
      <div class="notice">
        <pellu-icon name="image" />
        <p><strong>{{ words().lead }}</strong> — {{ words().rest }}</p>
        @if (pictures.canDrop) {
          <button class="button small" [disabled]="pictures.dropping()" (click)="pictures.dropMissing()">
            {{ pictures.dropping() ? 'Removing…' : 'Take them out' }}
          </button>
        }
        <button class="button small quiet" (click)="pictures.missingSettled.set(true)">
          Leave them for now
        </button>
      </div>
    }
  `,
  styleUrl: './notice.css',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class MissingPicturesNotice {
  protected readonly pictures = inject(MissingPictures);
  protected readonly words = computed(() => {
    const missing = this.pictures.missing();
    const count = missing.length;
    if (missing.some((file) => !file.startsWith('assets/')))
      return {
        lead: `${count} ${count === 1 ? 'picture is' : 'pictures are'} missing here`,
        rest: 'not everything could be downloaded when the design was imported. Nothing is drawn in these places.',
      };
    return count === 1
      ? {
          lead: '1 picture used here is no longer in your library',
          rest: 'it was deleted. Nothing is drawn where it used to be.',
        }
      : {
          lead: `${count} pictures used here are no longer in your library`,
          rest: 'they were deleted. Nothing is drawn where they used to be.',
        };
  });
}
