import type { SceneObject } from '@vantelle/canvas-engine';
import { isTiled } from '@vantelle/canvas-engine/lib/tiled';
import { FabricImage, FabricText, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import type { OpenPage } from '../open-page.ts';
import {
  boxAbout,
  boxOf,
  fillBox,
  growthBetween,
  hasSameSides,
  isSameBox,
  lookIn,
  maskBox,
  moveToPlace,
  placeOf,
  quartersOff,
  turnBox,
  type Look,
} from '../pixels/picture-place.ts';
import { withWords } from '../elements/table-cells.ts';
import { masksAmong } from '../elements/shown-through.ts';

const { multiplyTransformMatrices: times, invertTransform: inverse, qrDecompose } = util;

export interface Pair {
  picture: SceneObject;
  mask: SceneObject;
}

/** How a picture and its mask lay when the last change of them had ended. */
interface Tie extends Pair {
  places: { picture: TMat2D; mask: TMat2D };
  boxes: { picture: TMat2D; mask: TMat2D };
  /** The boxes as they were left last; whichever differs now was changed by somebody else. */
  left: { picture: TMat2D; mask: TMat2D };
  /** For a picture that ends where its mask's box ends: the quarter turns between them. */
  filled: { quarters: number } | null;
  /** What the picture was meant to show in the middle of its mask then, and is now. Its file may be too small for that until its mask is smaller again. */
  look: Look | null;
  wanted: Look | null;
  /** What it has shown since. */
  shown: Look | null;
}

/** By the cut-out, which is made anew whenever a picture comes into a mask. */
const ties = new WeakMap<object, Tie>();

/** The picture was laid into its mask on purpose: the mask doesn't follow that. */
export const tieAnew = ({ clipPath }: SceneObject): unknown => clipPath && ties.delete(clipPath);

const boxesOf = ({ picture, mask }: Pair) => ({ picture: boxOf(picture), mask: maskBox(mask) });

const isSameLook = (one: Look | null, other: Look | null): boolean =>
  one === other ||
  (!!one && !!other && Math.hypot(one.x - other.x, one.y - other.y, one.scale - other.scale) < 0.001);

function tie(pair: Pair, before?: Tie): Tie {
  const { picture, mask } = pair;
  const boxes = boxesOf(pair);
  const quarters = quartersOff(picture, boxes.mask);
  // Pictures in stored texts may end where the text's own box ends.
  const fills = (box: TMat2D) => isSameBox(boxes.picture, turnBox(box, quarters));
  const isImage = picture instanceof FabricImage;
  const isFilled = isImage && (fills(boxes.mask) || fills(boxOf(mask)));
  const places = { picture: placeOf(picture), mask: placeOf(mask) };
  const filled = isFilled ? { quarters } : null;
  const shown = isImage ? lookIn(picture, boxes.mask) : null;
  const look = before && isSameLook(before.shown, shown) ? before.wanted : shown;
  return { ...pair, places, boxes, left: boxes, filled, look, wanted: look, shown };
}

/** Fits a picture into its mask as it is now. It goes on showing what it did: a longer side alone shows more of it. */
function fit(tied: Tie): void {
  const { mask, boxes, filled, look } = tied;
  const picture = tied.picture as FabricImage;
  const box = maskBox(mask);
  tied.wanted = look && { ...look, scale: look.scale * growthBetween(boxes.mask, box) };
  const room = filled ? turnBox(box, filled.quarters) : boxAbout(box, qrDecompose(placeOf(picture)).angle);
  fillBox(picture, room, tied.wanted);
  tied.shown = lookIn(picture, box);
}

/** Lets the mask go where its picture went, or the other way round; those of an open pair move by themselves. */
function follow(tied: Tie, isOpen: boolean): void {
  const { picture, mask, places, boxes, left, filled } = tied;
  const now = boxesOf(tied);
  const isMoved = { picture: !isSameBox(now.picture, left.picture), mask: !isSameBox(now.mask, left.mask) };
  if (!isMoved.picture && !isMoved.mask) return;
  // More words, larger letters and bent ones would stand beside their picture, in their own colour.
  const isSetAnew =
    mask instanceof FabricText &&
    picture instanceof FabricImage &&
    !picture.group &&
    !isMoved.picture &&
    !hasSameSides(now.mask, left.mask);
  if (isOpen && !isSetAnew) return;
  if (!isMoved.mask) moveToPlace(mask, times(times(now.picture, inverse(boxes.picture)), places.mask));
  else if (!isMoved.picture && !filled && !isSetAnew)
    moveToPlace(picture, times(times(placeOf(mask), inverse(places.mask)), places.picture));
  if (isSetAnew || (filled && !picture.group)) fit(tied);
  if (isTiled(picture)) picture.reCreateObjects();
  mask.qtvUpdateClipPath();
  tied.left = boxesOf(tied);
}

/** Each picture on the page that shows through another element there. */
export const pairsOn = (page: OpenPage): Pair[] =>
  [...masksAmong(page.pageElements())]
    .filter(([picture]) => picture.clipPath!.absolutePositioned)
    .map(([picture, mask]) => ({ picture, mask }));

/** Where a picture lies, and which part of its file it shows. */
const FORM = ['left', 'top', 'angle', 'scaleX', 'scaleY', 'width', 'height', 'cropX', 'cropY'];

/** Remembers what shows through these masks, which change for a while; the answer shows it as it was. */
export function keepPictures(page: OpenPage, masks: readonly SceneObject[]): () => void {
  const before = pairsOn(page)
    .filter(({ mask }) => masks.includes(mask))
    .map(({ picture }) => ({
      picture,
      group: picture.group,
      form: Object.fromEntries(FORM.map((key) => [key, picture.get(key)])),
    }));
  return () => {
    for (const { picture, group, form } of before) {
      // Chosen with others meanwhile, it counts its place from theirs.
      if (picture.group !== group) continue;
      picture.set({ ...form, dirty: true });
      tieAnew(picture);
    }
  };
}

/**
 * These elements with their masks and what shows through them, and tables with their words: what is copied or restacked
 * as one, bottom first.
 */
export function withPairs(page: OpenPage, elements: readonly SceneObject[]): SceneObject[] {
  const all = page.pageElements();
  const whole = new Set(withWords(elements, all));
  if (page.isolation()?.kind !== 'clip')
    for (const { picture, mask } of pairsOn(page))
      if (whole.has(picture) || whole.has(mask)) whole.add(picture).add(mask);
  return all.filter((element) => whole.has(element));
}

/** By their frames, the pictures that are among these elements together with them: either stands for both. */
export function framedAmong(page: OpenPage, elements: readonly SceneObject[]): Map<SceneObject, SceneObject> {
  const pairs = page.isolation()?.kind === 'clip' ? [] : pairsOn(page);
  const whole = pairs.filter(({ picture, mask }) => elements.includes(picture) && elements.includes(mask));
  return new Map(whole.map(({ picture, mask }) => [mask, picture]));
}

/**
 * Remembers how pictures lie in masks of which some are about to become other elements. The answer ties a picture to such a
 * one, so that it fits into that as well.
 */
export function keepTies(page: OpenPage): (pair: Pair) => void {
  const before = new Map(pairsOn(page).map(({ picture }) => [picture, ties.get(picture.clipPath!)]));
  return ({ picture, mask }) => {
    const tied = before.get(picture);
    if (tied) ties.set(picture.clipPath!, { ...tied, mask });
  };
}

/** Lets one of a pair go where the other went. `isUnderWay`: what they are now is no place to come back to. */
export function keepPaired(pair: Pair, isUnderWay: boolean, isOpen: boolean): void {
  const clip = pair.picture.clipPath!;
  const tied = ties.get(clip);
  const isTied = tied?.mask === pair.mask && tied.picture === pair.picture;
  if (isTied) follow(tied, isOpen);
  if (!isTied || !isUnderWay) ties.set(clip, tie(pair, isTied ? tied : undefined));
}
