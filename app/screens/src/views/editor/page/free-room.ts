import { isText, pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { enlarge } from '@vantelle/canvas-engine/commands/copies';
import { Point, type Textbox } from '@vantelle/canvas-engine/scene';
import {
  freeSpot,
  freeTop,
  isAcross,
  largestBeside,
  type Box,
  type Spot,
} from '../../../controls/free-place.ts';
import { layerKind } from './elements/selection-model.ts';
import { isTable } from './elements/table-cells.ts';
import type { OpenPage } from './open-page.ts';

/** How much of a free part of the page the lines of a text may take. */
const LINE_SHARE = 0.85;
/** A photo or shape that leaves less of the page free on each side is its ground. */
const LEAST_ROOM = 0.15;
/** What finds no room gets smaller, down to this part of the page's shorter side. */
const SMALLEST = 1 / 3;
const SMALLER = 0.8;

const boxOf = (element: SceneObject): Box => element.getBoundingRect();

/** What is seen of an element: a photo ends at its frame. */
function seenBox(element: SceneObject): Box {
  const clip = element.clipPath as SceneObject | undefined;
  if (!clip?.absolutePositioned) return boxOf(element);
  clip.setCoords();
  return boxOf(clip);
}

/** What stands on the page besides an element: words, photos and shapes, without those that are its ground. */
function standingBeside(page: OpenPage, element?: SceneObject): Record<'words' | 'photos' | 'shapes', Box[]> {
  const size = pageSize(page.canvas!);
  const isGround = (box: Box): boolean => {
    const { width, height } = largestBeside([box], size);
    return width * height <= size.width * size.height * LEAST_ROOM;
  };
  const kindOf = (other: SceneObject): 'words' | 'photos' | 'shapes' => {
    const { type, qtvElementType = '' } = other;
    const isGroup = type === 'group' && qtvElementType !== 'shape';
    if (isGroup || isText(other) || isTable(other)) return 'words';
    return layerKind(type, qtvElementType) === 'image' ? 'photos' : 'shapes';
  };
  const standing = { words: [] as Box[], photos: [] as Box[], shapes: [] as Box[] };
  for (const other of page.pageElements()) {
    const kind = kindOf(other);
    const box = seenBox(other);
    if (other !== element && other.visible && (kind === 'words' || !isGround(box))) standing[kind].push(box);
  }
  return standing;
}

/** The middle of a place on the page for something of this size, as free as there is one. */
export function freeSpotOn(page: OpenPage, size: { width: number; height: number }): Spot {
  return freeSpot(size, Object.values(standingBeside(page)).flat(), pageSize(page.canvas!));
}

function putAt(element: SceneObject, { x, y }: { x: number; y: number }): void {
  element.setXY(new Point(x, y), 'center', 'center');
  element.setCoords();
}

function setWidth(text: Textbox, width: number): void {
  text.set({ width });
  text.initDimensions();
}

/** Words stand on shapes, below other words, and beside photos with their lines as long as they may be there. */
function layText(page: OpenPage, text: SceneObject & Textbox): void {
  const size = pageSize(page.canvas!);
  const { words, photos } = standingBeside(page, text);
  const taken = [...photos, ...words];
  const isFree = (): boolean => !taken.some((other) => isAcross(boxOf(text), other));
  const putInto = (part: Box): void => {
    putAt(text, { x: part.left + part.width / 2, y: part.top + part.height / 2 });
    text.set({ top: text.top + freeTop(boxOf(text), words, part.top + part.height) - boxOf(text).top });
    text.setCoords();
  };
  putInto({ left: 0, top: 0, ...size });
  if (isFree()) return;
  const { width } = text;
  if (photos.length) {
    const part = largestBeside(photos, size);
    setWidth(text, Math.min(width, part.width * LINE_SHARE));
    putInto(part);
    if (isFree()) return;
    setWidth(text, width);
  }
  putAt(text, freeSpot(boxOf(text), taken, size));
}

/** Lays a new element into the middle of the page, or to where it hides nothing; what is large gets smaller for that. */
export function layFree(page: OpenPage, element: SceneObject): void {
  if (element.type === 'textbox') return layText(page, element as SceneObject & Textbox);
  const size = pageSize(page.canvas!);
  const taken = Object.values(standingBeside(page)).flat();
  const longest = (): number => Math.max(boxOf(element).width, boxOf(element).height);
  let spot = freeSpot(boxOf(element), taken, size);
  while (spot.covered && longest() * SMALLER >= SMALLEST * Math.min(size.width, size.height)) {
    enlarge(element, SMALLER);
    spot = freeSpot(boxOf(element), taken, size);
  }
  putAt(element, spot);
}

/** The same for the new text that is chosen, once it has the look in which it stays. */
export function findPlace(page: OpenPage): void {
  const text = page.activeObject();
  if (text?.type === 'textbox') page.change(text, () => layFree(page, text));
}
