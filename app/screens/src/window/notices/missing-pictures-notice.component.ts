import { Component, computed, inject } from '@angular/core';
import { MissingPictures } from '../../views/editor/open-designs/index.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { shareHost } from '../../services/host/share-host.ts';
import { WindowState } from '../../services/window/window-state.ts';

/**
 * Tells that pictures of the open design are gone, until the person has said what becomes of their elements. A collage or film
 * that shows meanwhile has pictures of its own.
 */
@Component({
  selector: 'pellu-missing-pictures-notice',
  imports: [Icon],
  template: `
    @if (state.view() === 'editor' && pictures.missing().length && !pictures.missingSettled()) {
      <div class="notice">
        <pellu-icon name="image" />
        <p><strong>{{ words().lead }}</strong> — {{ words().rest }}</p>
        @if (pictures.haveCome()) {
          <button class="button small" (click)="pictures.showCome()">Show them</button>
        } @else if (pictures.canDrop) {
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
  protected readonly state = inject(WindowState);
  protected readonly words = computed(() => {
    const missing = this.pictures.missing();
    const count = missing.length;
    if (this.pictures.haveCome())
      return {
        lead: 'Pictures that were missing here have arrived',
        rest: 'the design can be shown with them now.',
      };
    if (missing.some((file) => !file.startsWith('assets/')))
      return {
        lead: `${count} ${count === 1 ? 'picture is' : 'pictures are'} missing here`,
        rest: shareHost
          ? 'whoever shared the design has taken them out since. Put others in these places, or ask for them.'
          : 'not everything could be downloaded when the design was imported. Nothing is drawn in these places.',
      };
    return count === 1
      ? {
          lead: '1 picture used here isn’t in your library',
          rest: 'it was deleted, or is still on its way from another computer. Nothing is drawn in its place.',
        }
      : {
          lead: `${count} pictures used here aren’t in your library`,
          rest: 'they were deleted, or are still on their way from another computer. Nothing is drawn in their places.',
        };
  });
}
