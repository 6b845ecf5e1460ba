/*
 * Lets a person pick how the chosen item enters the video, and stores the pick on the item through
 * CollageEditing. A pick that comes back as null is stored as undefined, so the item keeps no
 * entrance of its own and goes by its page, whose entrance is named in the label for that choice.
 */
import { Component, computed, inject } from '@angular/core';
import { isFrame, isMosaic, tilesOf, type PageEntrance } from '@vantelle/design-format/collage/index';
import { MotionList } from '../../../shared/studio/inspector/motion/motion-list.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { CollageEditing } from './collage-editing.ts';
import { ENTRANCES, entranceName } from './entrances.ts';
import { motionOfPage } from './summaries.ts';

/** How the chosen item comes into the collage's video: as its page says, or in a way of its own. */
@Component({
  selector: 'pellu-collage-entrance',
  imports: [MotionList],
  template: `
    <pellu-motion-list
      side="in"
      [groups]="groups"
      [current]="editing.item()?.enter"
      [isText]="!!editing.text()"
      [photo]="photo()"
      [none]="asPage()"
      (commit)="editing.set({ enter: $any($event) ?? undefined })"
    />
  `,
})
export class EntranceSection {
  protected readonly editing = inject(CollageEditing);
  readonly #studio = inject(CollageStudio);
  protected readonly groups = [{ id: 'entrances', choices: ENTRANCES }];
  protected readonly asPage = computed(() => {
    const project = this.#studio.project();
    // While no project is open the label falls back to 'none' as the page's entrance.
    const enter: PageEntrance = project ? motionOfPage(project).enter : 'none';
    return `As the page: ${entranceName(enter)}`;
  });
  /** The item's photo, or the first one of a mosaic. */
  protected readonly photo = computed(() => {
    const project = this.#studio.project();
    const engine = this.#studio.engine();
    const item = this.editing.item();
    if (!project || !engine || !item) return null;
    // The result is dropped on purpose: reading the version makes this computed run again when it
    // changes, so a picture that the host gets later can still show.
    engine.version();
    // A text or a shape gives an empty list, which ends in null below.
    const frames = isMosaic(item) ? tilesOf(project, item.id) : isFrame(item) ? [item] : [];
    const media = frames.find(({ image }) => image)?.image?.media;
    return (media !== undefined && engine.host.picture(media)) || null;
  });
}
