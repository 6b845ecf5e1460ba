import {
  canMaskInSvg,
  isTiled,
  maskBelow,
  pictureEffects,
  type SceneCanvas,
  type SceneObject,
  strokeOutward,
  stylePasses,
  textBoxOf,
} from '@vantelle/canvas-engine';
import { letterReach } from '@vantelle/canvas-engine/texts/letter-reach';
import { FabricObject, FabricText, Group, holding, util } from '@vantelle/canvas-engine/scene';
import { drawnPage, withoutGround } from '../drawn-page.ts';
import { type Restore, rewrite } from './own-writers.ts';

/** Pixels of a stand-in for each page unit. */
const RESOLUTION = 4;

/** A surface with more pixels than this may not be had. */
const MOST_PIXELS = 64e6;

export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** How far the box behind a text reaches beyond the text. */
function boxReach(object: SceneObject): number {
  const box = textBoxOf(object);
  const { fontSize } = object as { fontSize?: number };
  return box ? (Math.max(box.padX, box.padY) + box.border) * (fontSize || 16) : 0;
}

/** How far a text's letters reach beyond its box, and all that is drawn round them. */
export function lettersReach(object: SceneObject): number {
  const { across, down } = object instanceof FabricText ? letterReach(object) : { across: 0, down: 0 };
  return Math.max(across, down);
}

/** How far an object's own looks reach beyond its box, in page units. */
function ownReach(object: SceneObject): number {
  const passes = stylePasses(object);
  const shadows = [object.shadow, ...passes.map(({ shadow }) => shadow)].filter((shadow) => !!shadow);
  const effects = pictureEffects(object);
  const reaches = [
    boxReach(object),
    ...shadows.map(
      ({ blur, offsetX, offsetY }) => 1.5 * blur + Math.max(Math.abs(offsetX), Math.abs(offsetY)),
    ),
    ...passes.map(({ strokeWidth = 0 }) => strokeWidth / 2),
    ...[effects?.stroke, ...(effects?.layers ?? [])].map((outline) => strokeOutward(outline?.width ?? 0)),
  ];
  const { x, y } = object.getTotalObjectScaling();
  return (lettersReach(object) + Math.max(...reaches)) * Math.max(Math.abs(x), Math.abs(y));
}

/** How far an object and all that belongs to it reach beyond its box, in page units. Tiles go on without end. */
export function reachOf(object: SceneObject): number {
  const parts = object instanceof Group ? object.getObjects().map(reachOf) : [];
  return isTiled(object) ? Infinity : Math.max(ownReach(object), ...parts);
}

/** Where an object shows, in whole page units, as far as the page with this margin reaches. */
export function boxOf(object: SceneObject, page: SceneCanvas, margin: number): Box {
  object.setCoords();
  const { left, top, width, height } = object.getBoundingRect();
  const reach = reachOf(object);
  const x = Math.floor(Math.max(left - reach, -margin));
  const y = Math.floor(Math.max(top - reach, -margin));
  const right = Math.ceil(Math.min(left + width + reach, page.qtv_canvas_width! + margin));
  const bottom = Math.ceil(Math.min(top + height + reach, page.qtv_canvas_height! + margin));
  return { left: x, top: y, width: Math.max(1, right - x), height: Math.max(1, bottom - y) };
}

/** Runs a step while the groups round an object are opaque: their opacity also holds for what stands in for it. */
export const inOpaqueGroups = <Result>({ group }: SceneObject, step: () => Result): Result =>
  group ? holding(group, { opacity: 1 }, () => inOpaqueGroups(group, step)) : step();

/** An object as the canvas draws it, its opacity and its masks included, as a picture in its place. */
function standIn(object: SceneObject, margin: number): string {
  const page = drawnPage();
  const box = boxOf(object, page, margin);
  const resolution = Math.min(RESOLUTION, Math.sqrt(MOST_PIXELS / (box.width * box.height)));
  const draw = () => inOpaqueGroups(object, () => page.toCanvasElement(resolution, { ...box }));
  // With the text below it, a photo in letters is drawn to cover that one's edges.
  const below = maskBelow(object);
  const drawAlone = () => holding(page, { _objects: below ? [below, object] : [object] }, draw);
  const drawn = withoutGround(page, () =>
    below ? holding(below, { visible: false }, drawAlone) : drawAlone(),
  );
  const { left, top, width, height } = box;
  const picture =
    `<image x="${left}" y="${top}" width="${width}" height="${height}" preserveAspectRatio="none"` +
    ` xlink:href="${drawn.toDataURL()}"></image>\n`;
  if (!object.group) return picture;
  const back = util.invertTransform(object.group.calcTransformMatrix());
  return `<g transform="matrix(${back.join(' ')})">${picture}</g>\n`;
}

const placed = new WeakSet<SceneObject>();

/** Whether an object is written as a picture, which shows all of its looks. */
export const isPlaced = (object: SceneObject): boolean => placed.has(object);

/** Lets an object be written as a picture; one that can't be drawn keeps its own way. */
export function placeAsPicture(object: SceneObject, margin: number): Restore[] {
  try {
    const picture = standIn(object, margin);
    const restore = rewrite(object, () => picture);
    placed.add(object);
    return [
      () => {
        placed.delete(object);
        restore();
      },
    ];
  } catch (failure) {
    console.warn(`an element could not be drawn as a picture: ${(failure as Error).message}`);
    return [];
  }
}

const hasNoSvgForm = (object: SceneObject): boolean => object._toSVG === FabricObject.prototype._toSVG;

/** Objects whose class can't write SVG go in as pictures. */
export const placeUnwritable = (objects: readonly SceneObject[], margin: number): Restore[] =>
  objects
    .filter((object) => object.visible && hasNoSvgForm(object))
    .flatMap((object) => placeAsPicture(object, margin));

/** Objects whose mask can't be cut in the file that is written, a text in an SVG for one, go in as pictures. */
export const placeMasked = (
  objects: readonly SceneObject[],
  margin: number,
  canMask = canMaskInSvg,
): Restore[] =>
  objects
    .filter((object) => object.visible && !isPlaced(object) && !canMask(object))
    .flatMap((object) => placeAsPicture(object, margin));
