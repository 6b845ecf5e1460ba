import { computed, inject, Injectable } from '@angular/core';
import {
  dividers,
  isFrame,
  isLocked,
  isTile,
  isTiled,
  itemBox,
  itemOf,
  type CollageDivider,
  type CollageItem,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import type { Grip } from '../../../shared/studio/stage/grips.ts';
import { holds } from '../../../shared/studio/stage/turned-box.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { Point } from '../state/collage-types.ts';
import { dividerAt, openMosaic, pickItem, type Picking } from './pick-item.ts';
import { StageMarks } from './stage-marks.ts';
import { StageMoves } from './stage-moves.ts';
import { StageShaping } from './stage-shaping.ts';
import { StageView } from './stage-view.ts';

/** How close to a line between frames the pointer takes it, in pixels of the screen. */
const REACH = 5;

/** The line along one side of a frame; none at the margin. */
export const edgeOf = (
  lines: readonly CollageDivider[],
  id: string,
  side: Grip,
): CollageDivider | undefined => {
  const axis = side === 'e' || side === 'w' ? 'x' : 'y';
  const on = side === 'e' || side === 's' ? 'before' : 'after';
  return lines.find((line) => line.axis === axis && line[on].includes(id));
};

/** What a press, a double click and the pointer alone mean, wherever they are on the stage. */
@Injectable()
export class StagePresses {
  readonly #studio = inject(CollageStudio);
  readonly #photos = inject(CollagePhotos);
  readonly #view = inject(StageView);
  readonly #marks = inject(StageMarks);
  readonly #moves = inject(StageMoves);
  readonly #shaping = inject(StageShaping);
  /** The lines between the frames of the page. */
  readonly lines = computed(() => {
    const project = this.#studio.project();
    return project ? dividers(project) : [];
  });

  press(press: PointerEvent): void {
    if (press.button !== 0) return;
    // What is being typed belongs to the item that it was typed for.
    this.#studio.work.finish();
    const project = this.#studio.project();
    if (!project) return;
    const point = this.#view.pointOf(press);
    const grip = (press.target as Element).closest<HTMLElement>('[data-grip]')?.dataset['grip'];
    const only = this.#studio.only();
    if (grip && only) return this.#pull(press, only, grip);
    if (this.#pans(press, project, point)) return;
    this.#studio.typing.set(null);
    const line = this.#lineAt(project, point);
    if (line) this.#shaping.divide(press, line);
    else this.#choose(press, project, point);
  }

  /** The second click opens what is there: a photo in its frame, an empty frame, the words of a text. */
  open(click: MouseEvent): void {
    const project = this.#studio.project();
    if (!project || this.#studio.editing()) return;
    const point = this.#view.pointOf(click);
    const item = this.#lineAt(project, point) ? null : this.#at(project, point, { parts: true });
    if (!item || isLocked(project, item)) return;
    if (isFrame(item) && item.image) this.#studio.editing.set(item.id);
    else if (isFrame(item)) void this.#photos.upload(item.id);
    if (item.kind !== 'text') return;
    this.#studio.select([item.id]);
    this.#studio.typing.set(item.id);
  }

  /** Marks what a press would take. */
  hover(move: PointerEvent): void {
    const project = this.#studio.project();
    if (!project || move.buttons || this.#marks.isDragging()) return;
    const isOver = (move.target as Element).closest('[data-grip], button') !== null;
    const point = this.#view.pointOf(move);
    const line = isOver || this.#studio.editing() ? null : this.#lineAt(project, point);
    this.#marks.divider.set(line);
    this.#marks.hovered.set(isOver || line ? null : (this.#at(project, point)?.id ?? null));
  }

  #pull(press: PointerEvent, item: CollageItem, grip: string): void {
    if (grip === 'turn') return this.#shaping.turn(press, item);
    if (!isTiled(item)) return this.#shaping.size(press, item, grip as Grip);
    const line = edgeOf(this.lines(), item.id, grip as Grip);
    if (line) this.#shaping.divide(press, line);
  }

  /** A press on the photo that is being moved in its frame; one beside it ends that. */
  #pans(press: PointerEvent, project: CollageProject, point: Point): boolean {
    const id = this.#studio.editing();
    const frame = id === null ? undefined : itemOf(project, id);
    if (isFrame(frame) && holds(itemBox(project, frame), point)) {
      this.#shaping.pan(press, frame);
      return true;
    }
    this.#studio.editing.set(null);
    return false;
  }

  #choose(press: PointerEvent, project: CollageProject, point: Point): void {
    const item = this.#at(project, point);
    if (!item) {
      if (!press.shiftKey) this.#studio.select([]);
      return;
    }
    const mosaic = isTile(item) ? item.tile.of : null;
    const click = (): void => this.#studio.select([item.id]);
    if (mosaic && this.#studio.selection().includes(mosaic))
      return this.#moves.move(press, itemOf(project, mosaic)!, { alone: true, click });
    if (press.shiftKey || press.ctrlKey || press.metaKey) {
      if (!mosaic) this.#studio.select([item.id], true);
      return;
    }
    if (!this.#studio.selection().includes(item.id)) click();
    this.#moves.move(press, item, { click });
  }

  /** Beside the page only what is chosen can be taken: nothing else shows there. */
  #at(project: CollageProject, point: Point, picking?: Picking): CollageItem | null {
    const chosen = this.#studio.selection();
    const item = pickItem(project, point, openMosaic(project, chosen), picking);
    const { width, height } = project;
    const isOnPage = point.x >= 0 && point.y >= 0 && point.x <= width && point.y <= height;
    return item && (isOnPage || chosen.includes(item.id)) ? item : null;
  }

  #lineAt(project: CollageProject, point: Point): CollageDivider | null {
    return dividerAt(project, this.lines(), point, REACH * this.#view.perPx());
  }
}
