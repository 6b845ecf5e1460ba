/*
 * Shows the photo of the chosen frame with its name and size, and lets it be turned, mirrored and
 * zoomed; a frame without a photo gets a button to add one. The frame holds just the photo's media
 * id and how it lies there, while name, width and height come from the project's media list.
 * Changes go through `setPhoto` of CollageEditing: the zoom slider sends live ones while it moves
 * and a last one when it is let go. Mirroring stores true or undefined, never false, so a photo
 * that isn't mirrored carries no value for it.
 */
import { Component, computed, inject } from '@angular/core';
import type { FramePhoto } from '@vantelle/design-format/collage/index';
import { smallCopy } from '@vantelle/host-bridge';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { CollagePhotos } from '../../state/collage-photos.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';

/** The photo in a frame: which one it is, and how it lies there. */
@Component({
  selector: 'pellu-collage-photo',
  imports: [Icon, Slider],
  template: `
    @if (image(); as image) {
      <div class="photo">
        <img alt="" draggable="false" [src]="address()" />
        <span>
          <b [title]="photo()?.name ?? ''">{{ photo()?.name ?? 'Photo' }}</b>
          <small>{{ photo()?.width }} × {{ photo()?.height }}</small>
        </span>
        <button type="button" class="icon-button" title="Turn by 90°" data-photo-turn (click)="turn(image)">
          <pellu-icon name="rotate" />
        </button>
        <button
          type="button"
          class="icon-button"
          title="Mirror"
          data-photo-mirror
          [attr.aria-pressed]="!!image.flipX"
          (click)="editing.setPhoto({ flipX: image.flipX ? undefined : true })"
        >
          <pellu-icon name="flip-across" />
        </button>
      </div>
      <pellu-slider
        label="Zoom"
        unit="%"
        data-field="zoom"
        [min]="1"
        [max]="5"
        [limit]="10"
        [step]="0.01"
        [scale]="100"
        [value]="image.zoom"
        (preview)="editing.setPhoto({ zoom: $event }, { live: true })"
        (commit)="editing.setPhoto({ zoom: $event })"
      />
    } @else {
      <button type="button" class="button" data-add-photo (click)="add()">Add a photo</button>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
  styles: `
    .photo {
      display: flex;
      gap: var(--space-1);
      align-items: center;
    }
    img {
      flex: none;
      width: 40px;
      height: 40px;
      border-radius: var(--radius-small);
      object-fit: cover;
    }
    span {
      display: grid;
      flex: 1;
      min-width: 0;
      padding-left: var(--space-1);
    }
    b {
      overflow: hidden;
      font-weight: 400;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    small {
      color: var(--muted);
      font-size: var(--type-small);
    }
  `,
})
export class PhotoSection {
  protected readonly editing = inject(CollageEditing);
  readonly #photos = inject(CollagePhotos);
  readonly #studio = inject(CollageStudio);
  protected readonly image = computed(() => this.editing.frame()?.image);
  /**
   * Undefined when the media list has no such id; the template then shows 'Photo' as the name.
   */
  protected readonly photo = computed(() =>
    this.#studio.project()?.media.find(({ id }) => id === this.image()?.media),
  );
  protected readonly address = computed(() => {
    const engine = this.#studio.engine();
    // Read only for its effect on this computed: a new version makes it ask for the address again,
    // which may be another one by then.
    engine?.version();
    return smallCopy(engine?.urlOf(this.image()?.media ?? '') ?? '');
  });

  protected turn({ rotation }: FramePhoto): void {
    // Stays below 360 for turns of 90: 270 + 90 gives 360, which becomes 0.
    this.editing.setPhoto({ rotation: (rotation + 90) % 360 });
  }

  protected add(): void {
    // The frame's id goes along so that the upload knows where the photo belongs. Nothing waits
    // here for its end; the template changes by itself once the frame has an image.
    void this.#photos.upload(this.editing.frame()?.id);
  }
}
