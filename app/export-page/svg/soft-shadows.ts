import { isPicture, isTiled, type SceneObject, withoutLayers, withProps } from '@vantelle/canvas-engine';
import { holding, util } from '@vantelle/canvas-engine/scene';
import { drawnPage, withoutGround } from '../drawn-page.ts';
import { surfaceOf } from './picture-files.ts';
import { type Box, inOpaqueGroups, reachOf } from './stand-ins.ts';

/** Pixels for each deviation of a blur: from one to the next, no colour changes by more than a fifteenth. */
const PIXELS = 6;

/** A shadow with more pixels than this is left to its filter. */
const MOST_PIXELS = 8e6;

/** Letters reach out of their boxes by this share of them. */
export const BOX_OVERHANG = 0.2;

/** How an object's shadow falls on the page, in page units. */
export interface Fall {
  /** The deviation of its blur. */
  blur: number;
  right: number;
  below: number;
  /** With its opacity. */
  colour: string;
}

/** Where an object and its shadow show, in whole pixels of this size. */
function boxAround(object: SceneObject, pixel: number): Box {
  const corners = Object.values(object.calcACoords());
  const around = object.group?.calcTransformMatrix();
  const onPage = around ? corners.map((corner) => corner.transform(around)) : corners;
  const { left, top, width, height } = util.makeBoundingBoxFromPoints(onPage);
  const reach = reachOf(object) + BOX_OVERHANG * height;
  const whole = (length: number) => Math.ceil((length + 2 * reach) / pixel) * pixel;
  return { left: left - reach, top: top - reach, width: whole(width), height: whole(height) };
}

/** The object without the shadows, glows and outlines that are drawn below it. */
function drawAlone(object: SceneObject, box: Box, scale: number): HTMLCanvasElement {
  const page = drawnPage();
  const qtvStyles = withoutLayers(object.qtvStyles ?? {}, isPicture(object));
  const draw = () => inOpaqueGroups(object, () => page.toCanvasElement(scale, { ...box }));
  const drawPlain = () => holding(object, { qtvStyles, globalCompositeOperation: 'source-over' }, draw);
  return withoutGround(page, () =>
    holding(page, { _objects: [object] }, () => withProps(object, { shadow: null }, drawPlain)),
  );
}

/** The shadow that a drawing casts, without the drawing. */
function shadowOf(drawn: HTMLCanvasElement, { blur, right, below, colour }: Fall, scale: number): string {
  const { width, height } = drawn;
  const surface = surfaceOf(width, height);
  surface.shadowColor = colour;
  surface.shadowBlur = 2 * blur * scale;
  surface.shadowOffsetX = right * scale + width;
  surface.shadowOffsetY = below * scale;
  // Beside the surface, so that only its shadow falls on it.
  surface.drawImage(drawn, -width, 0);
  return surface.canvas.toDataURL();
}

/** Undefined for what can't be drawn or read back: a picture of another origin. */
function drawShadow(object: SceneObject, box: Box, fall: Fall, scale: number): string | undefined {
  try {
    return shadowOf(drawAlone(object, box, scale), fall, scale);
  } catch (failure) {
    console.warn(`a shadow could not be drawn as a picture: ${(failure as Error).message}`);
    return undefined;
  }
}

/**
 * An object's blurred shadow as a picture with no more pixels than can be told apart: a filter is printed with all `dots`
 * that there are for a page unit. Undefined where that saves nothing.
 */
export function softShadow(object: SceneObject, fall: Fall, dots: number): string | undefined {
  const scale = PIXELS / fall.blur;
  if (!(scale < dots) || isTiled(object)) return undefined;
  const box = boxAround(object, 1 / scale);
  const { left, top, width, height } = box;
  if (!(width * height * scale ** 2 < MOST_PIXELS)) return undefined;
  const address = drawShadow(object, box, fall, scale);
  if (!address) return undefined;
  const picture = `<image x="${left}" y="${top}" width="${width}" height="${height}" preserveAspectRatio="none" xlink:href="${address}"></image>\n`;
  if (!object.group) return picture;
  const back = util.invertTransform(object.group.calcTransformMatrix());
  return `<g transform="matrix(${back.join(' ')})">${picture}</g>\n`;
}
