import { inject, Injectable } from '@angular/core';
import { mongoObjectId, pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { outlineDrawer, wordsProportion } from '@vantelle/canvas-engine/collage/mosaic-outline';
import { Ellipse, Point, Rect } from '@vantelle/canvas-engine/scene';
import type { FrameBox } from '@vantelle/design-format/collage/layouts';
import {
  mosaicTiles,
  refilledBox,
  type Box,
  type MosaicOutline,
  type MosaicSpec,
} from '@vantelle/design-format/collage/mosaic';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { NewElements, type PagePoint } from '../new-elements.ts';
import { maskedBy, Masks } from '../groups/masks.ts';
import {
  collageFrame,
  cornerOf,
  mosaicFrame,
  mosaicPlace,
  moveInto,
  outlineFrame,
  takeLook,
} from './collage-frames.ts';
import { collageMark, MOSAIC, type CollageLook, type CollageMark } from '../elements/collage-record.ts';
import { boxOf, sidesOf } from '../pixels/picture-place.ts';
import { FRAME_NAME, type FrameShape } from './frame-shape.ts';
import { writeQtv } from '../paint/painting.ts';
import type { CollageSet } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { maskAmong, masksAmong } from '../elements/shown-through.ts';

/** Photos that found no frame in the new layout leave the page; the library keeps them. */
export interface Relaid {
  spare: number;
}

/** A shape that one frame can take: with an outline in a box of 100 by 100, else "rect", "rounded" or "circle". */
export type CollageFrameShape = Omit<FrameShape, 'd'> & { d?: string };

export interface PhotoFile {
  url: string;
  name: string;
  mime: string;
}

interface Member {
  frame: SceneObject;
  mark: CollageMark;
  photo: SceneObject | undefined;
}

/** The frames of a collage with their photos, bottom first. */
function membersOf(page: OpenPage, set: string): Member[] {
  const elements = page.pageElements();
  const photos = new Map([...masksAmong(elements)].map(([photo, frame]) => [frame, photo]));
  return elements.flatMap((frame) => {
    const mark = collageMark(frame);
    return mark?.set === set ? [{ frame, mark, photo: photos.get(frame) }] : [];
  });
}

/** The collage that an element is a frame of, or a photo in one. */
function setOf(page: OpenPage, element: SceneObject): string | undefined {
  const frame = element.qtvCollage ? element : maskAmong(page.pageElements(), element);
  return frame && collageMark(frame)?.set;
}

/** The collage that all of these elements belong to. */
function chosenCollage(page: OpenPage, elements: readonly SceneObject[]): CollageSet | null {
  const set = elements[0] && setOf(page, elements[0]);
  if (!set) return null;
  const own = new Set(membersOf(page, set).flatMap(({ frame, photo }) => [frame, photo]));
  return elements.every((element) => own.has(element)) ? page.use(Collages).collage(set) : null;
}

/** Does something to elements as they stand on the page: in a selection, their places are relative to it. */
function unchosen(page: OpenPage, change: () => void): void {
  const chosen = page.chosen();
  page.choose([]);
  change();
  page.choose(chosen);
}

/** Puts new frames in the place of a collage's own, and its photos into them in their order. */
function replaceFrames(page: OpenPage, members: readonly Member[], frames: readonly SceneObject[]): Relaid {
  const canvas = page.canvas!;
  page.choose([]);
  const held = members.flatMap(({ frame, photo }) => (photo ? [{ photo, from: boxOf(frame) }] : []));
  page.changeLayers(() => {
    const leaving = new Set([...members.map(({ frame }) => frame), ...held.map(({ photo }) => photo)]);
    const all = canvas.getObjects();
    const index = all
      .slice(0, all.indexOf(members[0]!.frame))
      .filter((element) => !leaving.has(element)).length;
    canvas.remove(...leaving);
    const elements = frames.flatMap((frame, at) => {
      const one = held[at];
      if (one) moveInto(frame, one.photo, one.from);
      return one ? [frame, one.photo] : [frame];
    });
    canvas.insertAt(index, ...elements);
    page.choose(elements);
  });
  return { spare: Math.max(0, held.length - frames.length) };
}

function place({ frame, mark, photo }: Member, box: FrameBox, look: CollageLook): void {
  const from = boxOf(frame);
  const { width, height } = box;
  if (frame.type === 'rect') {
    const corner = cornerOf(box, look.radius, box.soft || mark.shape === 'rounded');
    frame.set({ width, height, rx: corner, ry: corner, scaleX: 1, scaleY: 1 });
  } else if (frame.type === 'ellipse') {
    // One that was made a circle by hand stays one.
    const least = Math.min(width, height);
    const [across, down] = box.round ? [width, height] : [least, least];
    frame.set({ rx: across / 2, ry: down / 2, scaleX: 1, scaleY: 1 });
  } else {
    const scale = Math.min(width / (frame.width || 1), height / (frame.height || 1));
    frame.set({ scaleX: scale, scaleY: scale });
  }
  frame.set({ angle: box.rotation, qtvCollage: { ...mark, ...look } });
  frame.setXY(new Point(box.x + width / 2, box.y + height / 2), 'center', 'center');
  if (photo) moveInto(frame, photo, from);
}

type Sides = Pick<Box, 'width' | 'height'>;

function shapedFrame({ id, d, evenOdd }: CollageFrameShape, box: Sides): SceneObject | null {
  const { width, height } = box;
  const plain = { strokeWidth: 0, originX: 'center', originY: 'center' } as const;
  const corner = cornerOf(box, 0, id === 'rounded');
  const radius = Math.min(width, height) / 2;
  if (d) return outlineFrame(d, box, evenOdd);
  if (id === 'circle') return new Ellipse({ ...plain, rx: radius, ry: radius });
  return id === 'rect' || id === 'rounded'
    ? new Rect({ ...plain, width, height, rx: corner, ry: corner })
    : null;
}

const framesFor = (
  set: string,
  layout: string,
  boxes: readonly FrameBox[],
  look: CollageLook,
): SceneObject[] =>
  boxes.map((box, n) => {
    const shape = box.round ? 'circle' : box.path ? 'path' : 'rect';
    return collageFrame(box, { ...look, set, n, layout, shape });
  });

/** Width to height of what the photos fill. */
const aspectOf = (outline: MosaicOutline): number => (outline.kind === 'text' ? wordsProportion(outline) : 1);

function tilesFor(set: string, spec: MosaicSpec, box: Box, fill: string, angle = 0): SceneObject[] {
  const look = { layout: MOSAIC, shape: MOSAIC, spacing: spec.gap, margin: 0, radius: 0, fill };
  const tiles = mosaicTiles(spec, box, outlineDrawer(spec.outline));
  return tiles.map((tile, n) => mosaicFrame(tile, { ...look, set, n }, { ...spec, box }, angle));
}

/** The ids of a collage's empty frames in the order in which photos fill them: the chosen one comes first. */
export function freeFrames(collage: CollageSet | null | undefined): string[] {
  const { frames = [], chosen = [] } = collage ?? {};
  const empty = frames.flatMap(({ id, filled }) => (filled ? [] : [id]));
  const start = chosen.length === 1 ? Math.max(0, empty.indexOf(chosen[0]!)) : 0;
  return [...empty.slice(start), ...empty.slice(0, start)];
}

/** Collages on the page. Each change is one step, and every photo stays in it as long as there is a frame for it. */
@Injectable({ providedIn: 'root' })
export class Collages implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);
  readonly #masks = inject(Masks);

  /** Null when no frame of it is on the page. */
  collage(set: string): CollageSet | null {
    const members = membersOf(this.#page, set);
    const [first] = members;
    if (!first) return null;
    const chosen = new Set(this.#page.chosen());
    const { spacing, margin, radius, fill, layout, mosaic } = first.mark;
    return {
      set,
      layout,
      mosaic: mosaic ?? null,
      look: { spacing, margin, radius, fill },
      frames: members.map(({ frame, mark, photo }) => ({
        id: frame.id!,
        filled: !!photo,
        shape: mark.shape,
      })),
      chosen: members
        .filter(({ frame, photo }) => chosen.has(frame) || (photo && chosen.has(photo)))
        .map(({ frame }) => frame.id!),
    };
  }

  /** The topmost one on the page. */
  topCollage(): CollageSet | null {
    const frame = this.#page.pageElements().findLast((element) => collageMark(element));
    return frame ? this.collage(collageMark(frame)!.set) : null;
  }

  /** The topmost one round a point, which may lie between its frames. */
  collageAt({ x, y }: PagePoint): CollageSet | null {
    const marks = this.#page.pageElements().flatMap((element) => collageMark(element) ?? []);
    for (const set of new Set(marks.toReversed().map((mark) => mark.set))) {
      const boxes = membersOf(this.#page, set).map(({ frame }) => frame.getBoundingRect());
      const isInside =
        x >= Math.min(...boxes.map(({ left }) => left)) &&
        y >= Math.min(...boxes.map(({ top }) => top)) &&
        x <= Math.max(...boxes.map(({ left, width }) => left + width)) &&
        y <= Math.max(...boxes.map(({ top, height }) => top + height));
      if (isInside) return this.collage(set);
    }
    return null;
  }

  /** Chooses all of a collage, so that it moves as one. */
  chooseCollage(set: string): void {
    this.#page.choose(
      membersOf(this.#page, set).flatMap(({ frame, photo }) => (photo ? [frame, photo] : [frame])),
    );
  }

  /** Puts empty frames on the page; answers the id of the new collage. */
  addCollage(layout: string, boxes: readonly FrameBox[], look: CollageLook): string | null {
    if (!this.#page.shownPage || !boxes.length) return null;
    const set = mongoObjectId();
    this.#newElements.placeTogether(framesFor(set, layout, boxes, look));
    return set;
  }

  /** Gives the frames of a layout new places and looks. */
  placeCollage(set: string, boxes: readonly FrameBox[], look: CollageLook): void {
    const members = membersOf(this.#page, set);
    if (!members.length) return;
    this.#page.changeLayers(() => {
      unchosen(this.#page, () => {
        for (const member of members) {
          const box = boxes[member.mark.n];
          if (box) place(member, box, look);
        }
        this.#page.changed(
          members.map(({ frame }) => frame),
          { live: true },
        );
      });
    });
  }

  /** Null for a mosaic. */
  relayCollage(set: string, layout: string, boxes: readonly FrameBox[]): Relaid | null {
    const members = membersOf(this.#page, set);
    const [first] = members;
    if (!first || first.mark.mosaic || !boxes.length) return null;
    const { spacing, margin, radius, fill } = first.mark;
    const look = { spacing, margin, radius, fill };
    return replaceFrames(this.#page, members, framesFor(set, layout, boxes, look));
  }

  /** Null when nothing of the outline is left to fill. */
  addMosaic(spec: MosaicSpec, box: Box, fill: string): string | null {
    if (!this.#page.shownPage) return null;
    const set = mongoObjectId();
    const tiles = tilesFor(set, spec, box, fill);
    if (!tiles.length) return null;
    this.#newElements.placeTogether(tiles);
    return set;
  }

  /** Cuts a mosaic anew, in place of the old tiles. Null, with nothing changed, when no tile would be left. */
  remakeMosaic(set: string, { fill, ...patch }: Partial<MosaicSpec & { fill: string }>): Relaid | null {
    const members = membersOf(this.#page, set);
    const [first] = members;
    if (!first?.mark.mosaic) return null;
    const { box: _box, at: _at, ...old } = first.mark.mosaic;
    const spec = { ...old, ...patch };
    const { box, angle } = mosaicPlace(first.frame, first.mark.mosaic);
    const widest = pageSize(this.#page.canvas!).width * 0.86;
    const room = refilledBox(box, old.outline, spec.outline, widest, aspectOf(spec.outline));
    const tiles = tilesFor(set, spec, room, fill ?? first.mark.fill, angle);
    return tiles.length ? replaceFrames(this.#page, members, tiles) : null;
  }

  setCollageFill(set: string, fill: string): void {
    const members = membersOf(this.#page, set);
    if (members[0]?.mark.mosaic) return void this.remakeMosaic(set, { fill });
    if (!members.length) return;
    this.#page.changeLayers(() => {
      for (const { frame, mark, photo } of members) {
        frame.set({ qtvCollage: { ...mark, fill }, ...(!photo && { fill }) });
        if (frame.qtvStyles?.emptyFill) writeQtv(frame, { emptyFill: fill });
      }
    });
  }

  changeFrameShape(id: string, shape: CollageFrameShape): boolean {
    const old = this.#page.find(id);
    const room = old?.qtvElementType === 'shape' && sidesOf(boxOf(old));
    const frame = room && shapedFrame(shape, room);
    if (!old || !frame) return false;
    this.#page.changeLayers(() => {
      const photo = maskedBy(this.#page, old);
      this.#page.choose([]);
      const mark = collageMark(old);
      frame.set({
        id,
        qtvElementType: 'shape',
        qtvName: FRAME_NAME + shape.name,
        angle: old.angle,
        ...(mark && { qtvCollage: { ...mark, shape: shape.id } }),
      });
      takeLook(frame, old);
      if (!mark) writeQtv(frame, { isFrame: true });
      frame.setXY(old.getCenterPoint(), 'center', 'center');
      frame.setCoords();
      const canvas = this.#page.canvas!;
      const index = canvas.getObjects().indexOf(old);
      canvas.remove(old);
      canvas.insertAt(index, frame);
      if (photo) moveInto(frame, photo, boxOf(old));
      this.#page.choose([photo ?? frame]);
    });
    return true;
  }

  /** Lets two frames trade their photos; one of them may be empty. A photo that is chosen alone stays so, else both are. */
  async swapPhotos(id: string, otherId: string): Promise<void> {
    const frame = this.#page.find(id);
    const other = this.#page.find(otherId);
    if (!frame || !other || frame === other) return;
    const photo = maskedBy(this.#page, frame);
    const otherPhoto = maskedBy(this.#page, other);
    const chosen = this.#page.chosen();
    const alone = [photo, otherPhoto].find((one) => one && chosen.length === 1 && one === chosen[0]);
    await this.#page.asOneStep(async () => {
      for (const one of [photo, otherPhoto]) if (one) this.#masks.releaseMask(one.id!);
      if (photo) await this.#masks.maskImage(otherId, photo.id!, frame);
      if (otherPhoto) await this.#masks.maskImage(id, otherPhoto.id!, other);
      const held = [id, otherId].flatMap((one) => this.#page.find(one) ?? []);
      this.#page.choose(alone ? [alone] : held.map((one) => maskedBy(this.#page, one) ?? one));
    });
  }

  /** Puts photos into the empty frames, the chosen one first; answers how many found a place. */
  fillCollage(set: string, photos: readonly PhotoFile[]): Promise<number> {
    return this.#page.asOneStep(async () => {
      const free = freeFrames(this.collage(set));
      let placed = 0;
      for (const photo of photos.slice(0, free.length)) {
        const id = free[placed]!;
        if (!this.#page.find(id)) break;
        await this.#masks.fillMask(id, photo).catch(() => {});
        const frame = this.#page.find(id);
        if (frame && maskedBy(this.#page, frame)) placed += 1;
      }
      if (placed) this.chooseCollage(set);
      return placed;
    });
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return {
      collage: chosenCollage(
        this.#page,
        element === this.#page.activeObject() ? this.#page.chosen() : [element],
      ),
    };
  }
}
