import { EMPTY_FRAME } from '../collage/photo-frames.ts';
import type { ElementRecord } from '../types.ts';
import { drawnCorner, withBends } from './drawn-corner.ts';
import type { ChosenFont, FontLook } from './font-faces.ts';
import { parsePathData, pathBox, scaleCmd, toAbsolute } from './path-data.ts';
import type {
  RecipeLine,
  RecipeObject,
  RecipeOval,
  RecipePath,
  RecipePicture,
  RecipeRect,
  RecipeText,
} from './types.ts';

/** The scene library counts the space between lines in its own lines, which are higher than the letters. */
export const LINE = 1.13;

/** How wide a word is in a font, in sizes of its letters. */
export type WordWidth = (family: string, word: string) => number;

/** What all elements of a design share while they are built. */
export interface ElementSetting {
  /** Pixels of the page in one unit of the design, and in a point. */
  unit: number;
  point: number;
  font(name: string | undefined, look: FontLook): Pick<ChosenFont, 'family' | 'bold' | 'slanted'>;
  newId(): string;
  widthOf: WordWidth;
}

/** Where the corner of a page or group lies, in units of the design, and how the objects within are turned and seen. */
export interface Frame {
  x: number;
  y: number;
  angle: number;
  opacity: number;
}

export const PAGE: Frame = { x: 0, y: 0, angle: 0, opacity: 1 };

/** A place that was turned with all that it lies in. */
export function turned(x: number, y: number, angle: number): { x: number; y: number } {
  const [cos, sin] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

function frameOf({ x, y, rotation = 0, opacity = 1 }: RecipeObject, within: Frame): Frame {
  const at = turned(x, y, within.angle);
  return {
    x: within.x + at.x,
    y: within.y + at.y,
    angle: within.angle + rotation,
    opacity: within.opacity * opacity,
  };
}

/** The elements of an object: one, or those of a group's members, since a group has none of its own. */
export function elementsOf(setting: ElementSetting, object: RecipeObject, within = PAGE): ElementRecord[] {
  const frame = frameOf(object, within);
  if (object.type === 'group') return object.objects.flatMap((member) => elementsOf(setting, member, frame));
  const { offset = { x: 0, y: 0 }, ...values } = formOf(setting, object);
  const { strokeWidth = 0 } = values;
  // An outline lies half outside its shape; the scene library measures from its outer edge.
  const corner = turned(offset.x - strokeWidth / 2, offset.y - strokeWidth / 2, frame.angle);
  return [
    {
      id: setting.newId(),
      ...values,
      left: frame.x * setting.unit + corner.x,
      top: frame.y * setting.unit + corner.y,
      scaleX: 1,
      scaleY: 1,
      angle: frame.angle,
      opacity: frame.opacity,
      ...(object.name && { qtvName: object.name }),
    },
  ];
}

/** An element without its place; `offset` leads from the object's corner to that of what is drawn, in pixels. */
interface Form extends ElementRecord {
  offset?: { x: number; y: number };
  strokeWidth?: number;
}

type Drawn = Exclude<RecipeObject, { type: 'group' }>;

function formOf(setting: ElementSetting, object: Drawn): Form {
  if (object.type === 'text') return textForm(setting, object);
  if (object.type === 'line') return lineForm(setting, object);
  if (object.type === 'image_placeholder') return pictureForm(setting, object);
  const { fill = 'transparent' } = object;
  const form = object.type === 'path' ? pathForm(setting, object) : plainForm(setting, object);
  return {
    ...form,
    ...outline(setting, object),
    fill,
    qtvElementType: 'shape',
    // A hollow shape is picked by its outline.
    perPixelTargetFind: fill === 'transparent',
  };
}

/** The size in which the longest word stands in its box: one that sticks out would push the text off its place. */
function fittingSize({ point, unit, widthOf }: ElementSetting, object: RecipeText, family: string): number {
  const { text, size, width, letterSpacing = 0 } = object;
  const room = width * unit;
  let fitting = size * point;
  for (const word of new Set(text.split(/\s+/))) {
    // Few letters are wider than high.
    if (!room || word.length * fitting < room) continue;
    const wide = (widthOf(family, word) + (letterSpacing / size) * word.length) * fitting;
    // Letters that stand closer together in some words make them a little narrower.
    if (wide > room * 1.02) fitting *= (room * 0.99) / wide;
  }
  return fitting;
}

function textForm(setting: ElementSetting, object: RecipeText): Form {
  const { text, size, width, color = '#000000', letterSpacing = 0, lineHeight = 1.2 } = object;
  const { family, bold, slanted } = setting.font(object.font, object);
  return {
    type: 'textbox',
    text,
    width: width * setting.unit,
    fontFamily: family,
    fontSize: Math.round(fittingSize(setting, object, family) * 100) / 100,
    fontWeight: bold ? 'bold' : 'normal',
    fontStyle: slanted ? 'italic' : 'normal',
    lineHeight: lineHeight / LINE,
    charSpacing: Math.round((1000 * letterSpacing) / size),
    textAlign: object.align ?? 'left',
    fill: color,
    stroke: null,
    strokeWidth: 0,
    qtvStyles: { color },
    qtvElementType: 'text',
    qtvSelectionControl: 'turn_off_middle_point',
    perPixelTargetFind: true,
  };
}

const boxOf = ({ unit }: ElementSetting, { width, height = width }: { width: number; height?: number }) => ({
  width: width * unit,
  height: height * unit,
});

function plainForm(setting: ElementSetting, object: RecipeRect | RecipeOval): Form {
  const box = boxOf(setting, object);
  if (object.type !== 'rect')
    return { type: 'ellipse', qtvName: 'ellipse', ...box, rx: box.width / 2, ry: box.height / 2 };
  const corner = Math.min((object.cornerRadius ?? 0) * setting.unit, box.width / 2, box.height / 2);
  return { type: 'rect', qtvName: 'rect', ...box, rx: corner, ry: corner };
}

/** A path as large as its box, whatever its data was drawn in. */
function pathForm(setting: ElementSetting, object: RecipePath): Form {
  const { width, height } = boxOf(setting, object);
  const commands = toAbsolute(parsePathData(object.d));
  const { x0, y0, x1, y1 } = pathBox(commands);
  // A straight line up or across has no width or height that could be scaled.
  const factor = (length: number, drawn: number): number => (drawn > 1e-6 ? length / drawn : 1);
  const [sx, sy] = [factor(width, x1 - x0), factor(height, y1 - y0)];
  const scale = { ox: x0, oy: y0, sx, sy, tx: 0, ty: 0 };
  const path = withBends(commands.map((command) => scaleCmd(command, scale)));
  return { type: 'path', path, width, height, offset: drawnCorner(path) };
}

function lineForm(
  setting: ElementSetting,
  { x, y, x2, y2, stroke = '#000000', strokeWidth }: RecipeLine,
): Form {
  const [across, down] = [(x2 - x) * setting.unit, (y2 - y) * setting.unit];
  return {
    type: 'line',
    ...{ x1: 0, y1: 0, x2: across, y2: down },
    width: Math.abs(across),
    height: Math.abs(down),
    offset: { x: Math.min(across, 0), y: Math.min(down, 0) },
    ...outline(setting, { stroke, strokeWidth }),
    qtvElementType: 'shape',
    qtvName: 'Line',
  };
}

/** A frame that takes the photo which is put on it, and isn't printed before. */
function pictureForm(setting: ElementSetting, object: RecipePicture): Form {
  return {
    type: 'rect',
    ...boxOf(setting, object),
    fill: EMPTY_FRAME,
    strokeWidth: 0,
    qtvElementType: 'shape',
    qtvName: `Picture: ${object.label ?? 'your photo'}`,
    qtvStyles: { isFrame: true },
  };
}

interface Outline {
  stroke?: string;
  strokeWidth?: number;
}

function outline({ point }: ElementSetting, { stroke, strokeWidth = 1 }: Outline) {
  if (!stroke || !strokeWidth) return { stroke: null, strokeWidth: 0, qtvStyles: {} };
  const width = strokeWidth * point;
  return {
    stroke,
    strokeWidth: width,
    qtvStyles: { strokeChecked: true, strokeValue: width, strokeColor: stroke },
  };
}
