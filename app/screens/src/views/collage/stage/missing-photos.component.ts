/*
 * Lays a dashed notice over each visible frame whose photo is among the engine's missing ones. The
 * list is computed from the project's items and the engine, and the template places every notice
 * by the frame's box within the size of the page.
 */
import { Component, computed, inject } from '@angular/core';
import { isFrame, isHidden, itemBox } from '@vantelle/design-format/collage/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Placed } from '../../../shared/studio/stage/placed.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StageView } from './stage-view.ts';

/** Marks the frames whose photos the library no longer has; presses go through to the frames. */
@Component({
  selector: 'pellu-missing-photos',
  imports: [Icon, Placed],
  template: `
    @for (frame of frames(); track frame.id) {
      <div
        role="img"
        [attr.aria-label]="frame.name + ' is missing'"
        [attr.data-missing-photo]="frame.id"
        [pelluPlaced]="frame.box"
        [within]="view.size()"
      >
        <pellu-icon name="warning" [size]="18" />
        <span>Photo missing</span>
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: 4px;
      align-content: center;
      align-items: center;
      justify-content: center;
      overflow: clip;
      outline: 1.5px dashed #a33a1f;
      outline-offset: -1.5px;
      background: #fff4efd9;
      color: #8a2f17;
      font-weight: 600;
      pointer-events: none;
    }
  `,
})
export class MissingPhotos {
  protected readonly view = inject(StageView);
  readonly #studio = inject(CollageStudio);

  protected readonly frames = computed(() => {
    const project = this.#studio.project();
    const engine = this.#studio.engine();
    // Read for its effect alone: it makes this computed depend on the version, so that the list is
    // worked out again when the version changes. Without it, a change within the missing set could
    // go unnoticed.
    engine?.version();
    if (!project || !engine?.missing.size) return [];
    // One lookup table saves searching the media again for every frame.
    const names = new Map(project.media.map(({ id, name }) => [id, name]));
    return project.items.flatMap((item) => {
      const media = isFrame(item) ? item.image?.media : undefined;
      // Frames without a photo drop out first; isHidden gets the project as well as the item.
      if (media === undefined || !engine.missing.has(media) || isHidden(project, item)) return [];
      // A photo that the project's media don't list is read out as "The photo is missing".
      return { id: item.id, name: names.get(media) ?? 'The photo', box: itemBox(project, item) };
    });
  });
}
