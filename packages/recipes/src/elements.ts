import { EMPTY_FRAME, PHOTO_NAME } from '@vantelle/design-format/collage/photo-frames';
import type { ElementRecord } from '@vantelle/design-format/types';
import { drawnCorner, withBends } from './drawn-corner.ts';
import type { ElementSetting, Form } from './element-setting.ts';
import { frameOf, PAGE, turned } from './frame.ts';
import { parsePathData, pathBox, scaleCmd, toAbsolute } from './path-data.ts';
import { textForm } from './text-element.ts';
import type { RecipeLine, RecipeObject, RecipeOval, RecipePath, RecipePicture, RecipeRect } from './types.ts';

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
  const sx = factor(width, x1 - x0);
  const sy = factor(height, y1 - y0);
  const scale = { ox: x0, oy: y0, sx, sy, tx: 0, ty: 0 };
  const path = withBends(commands.map((command) => scaleCmd(command, scale)));
  return { type: 'path', path, width, height, offset: drawnCorner(path) };
}

function lineForm(
  setting: ElementSetting,
  { x, y, x2, y2, stroke = '#000000', strokeWidth }: RecipeLine,
): Form {
  const across = (x2 - x) * setting.unit;
  const down = (y2 - y) * setting.unit;
  return {
    type: 'line',
    x1: 0,
    y1: 0,
    x2: across,
    y2: down,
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
    qtvName: PHOTO_NAME + (object.label ?? 'your photo'),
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
