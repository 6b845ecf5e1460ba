/*
 * Takes what is dragged over the stage and dropped there. While a drag is over it, the frame under
 * the pointer is marked as the target; on the drop, an item from a panel is added at that point,
 * and a photo goes to CollagePhotos with the frame's id, if there is one. Both steps look for the
 * frame in the same way, so the photo goes where the mark was.
 */
import { inject, Injectable } from '@angular/core';
import {
  isFrame,
  isLocked,
  itemBox,
  type CollageProject,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import { MEDIA_DRAG_TYPE, PICTURE_DRAG_TYPE, takeDrop } from '../../../services/media/drag-kinds.ts';
import { CollageItems } from '../state/collage-items.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { pickItem } from './pick-item.ts';
import { StageMarks } from './stage-marks.ts';
import { StageView } from './stage-view.ts';

/**
 * During a drag the browser shows the types but not the data, so these decide whether a drop is
 * accepted.
 */
const PHOTOS = ['Files', MEDIA_DRAG_TYPE, PICTURE_DRAG_TYPE];

/** A picture of the library as its tile gives it to a drag; null when something else was dropped. */
function libraryPicture(dragged: string): { hash: string; name?: string } | null {
  try {
    // The text null is valid JSON too, hence the empty object below, without which destructuring
    // would throw.
    const picture = JSON.parse(dragged) as { hash?: unknown; name?: unknown } | null;
    const { hash, name } = picture ?? {};
    if (typeof hash !== 'string') return null;
    // A name that isn't text is left out, and the picture is still used.
    return typeof name === 'string' ? { hash, name } : { hash };
  } catch {
    return null;
  }
}

/** Photos and the panels' items that are dropped on the stage. */
@Injectable()
export class StageDrops {
  readonly #studio = inject(CollageStudio);
  readonly #items = inject(CollageItems);
  readonly #photos = inject(CollagePhotos);
  readonly #view = inject(StageView);
  readonly #marks = inject(StageMarks);

  over(event: DragEvent): void {
    const project = this.#studio.project();
    if (!project || !this.#carries(event)) return;
    // Without this the browser refuses the drop, and no drop event comes.
    event.preventDefault();
    event.dataTransfer!.dropEffect = 'copy';
    // A panel's item doesn't go into a frame, so nothing is marked for it.
    const frame = this.#items.dragging() ? null : this.#frameAt(project, event);
    const label = frame?.image ? 'Replace photo' : 'Put photo here';
    this.#marks.target.set(frame && { box: itemBox(project, frame), label });
  }

  /** Going on to something that lies on the stage isn't leaving it. */
  leave({ currentTarget, relatedTarget }: DragEvent): void {
    // When the drag leaves the window, relatedTarget is null and isn't contained, so the mark is
    // cleared.
    if (!(currentTarget as Element).contains(relatedTarget as Node | null)) this.#marks.target.set(null);
  }

  drop(event: DragEvent): void {
    const project = this.#studio.project();
    if (!project || !this.#carries(event)) return;
    // Keeps the browser from opening a dropped file itself.
    event.preventDefault();
    this.#marks.target.set(null);
    const item = this.#items.dragging();
    if (item) {
      // Cleared so that the next drag isn't taken for this item again.
      this.#items.dragging.set(null);
      this.#items.addPanelItem(item, this.#view.pointOf(event));
    } else this.#place(event, this.#frameAt(project, event)?.id);
  }

  #place(event: DragEvent, frame: string | undefined): void {
    const { files, data } = takeDrop(event);
    const media = data.get(MEDIA_DRAG_TYPE);
    const dragged = data.get(PICTURE_DRAG_TYPE);
    // The first kind found wins: media, then a library picture, then files. A library picture that
    // can't be read ends here without trying the files.
    if (media) this.#photos.usePhoto(media, frame);
    else if (dragged) {
      const picture = libraryPicture(dragged);
      if (picture) void this.#photos.useLibraryPicture(picture.hash, picture.name, frame);
    } else if (files.length) void this.#photos.uploadFiles(files, frame);
  }

  #carries({ dataTransfer }: DragEvent): boolean {
    const types = dataTransfer?.types ?? [];
    return this.#items.dragging() !== null || PHOTOS.some((type) => types.includes(type));
  }

  #frameAt(project: CollageProject, event: DragEvent): FrameItem | null {
    // Asking for frames also looks into every mosaic's parts and through other items lying above,
    // such as text.
    const found = pickItem(project, this.#view.pointOf(event), null, { frames: true });
    // Over a locked frame the result is null, so the photo is handed on without a frame.
    return found && isFrame(found) && !isLocked(project, found) ? found : null;
  }
}
