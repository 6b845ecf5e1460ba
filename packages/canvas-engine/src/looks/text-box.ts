import { numeric, positive, record, type Size, text } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import type { Styled, TextBoxLook } from '../looks-record.ts';
import { fade, num } from '../maths.ts';
import { attr } from '../svg/markup.ts';

/** The box behind an object, with every value filled in; nothing when it is off or would not show. */
export function textBoxOf(object: Styled): Required<TextBoxLook> | undefined {
  if (!object.qtvStyles?.textBox) return undefined;
  const look = record(object.qtvStyles.textBox);
  const amount = (key: keyof TextBoxLook, usual = 0) => Math.max(0, numeric(look[key]) ?? usual);
  const color = text(look.color);
  const border = amount('border');
  if (look.enabled === false || (!color && !border)) return undefined;
  return {
    color,
    opacity: Math.min(1, amount('opacity', 1)),
    padX: amount('padX', 0.3),
    padY: amount('padY', 0.15),
    radius: amount('radius'),
    border,
    borderColor: text(look.borderColor, color || '#000000'),
    enabled: true,
  };
}

interface BoxShape {
  width: number;
  height: number;
  radius: number;
  fill: string;
  border: number;
  borderColor: string;
}

/** The box in object units, centred on the object. */
function boxShape(object: SceneObject): BoxShape | undefined {
  const box = textBoxOf(object);
  if (!box || !object.visible || !(object.width > 0) || !(object.height > 0)) return undefined;
  const em = positive((object as { fontSize?: unknown }).fontSize) ?? 16;
  const width = object.width + 2 * box.padX * em;
  const height = object.height + 2 * box.padY * em;
  return {
    width,
    height,
    radius: Math.min(box.radius * em, width / 2, height / 2),
    fill: box.color && fade(box.color, box.opacity),
    border: box.border * em,
    borderColor: fade(box.borderColor, box.opacity),
  };
}

/** How large the box behind an object is with its border, in object units. */
export function textBoxSize(object: SceneObject): Size | undefined {
  const shape = boxShape(object);
  return shape && { width: shape.width + shape.border, height: shape.height + shape.border };
}

/** Paints the box behind an object, in the object's own frame. */
export function drawTextBox(object: SceneObject, context: CanvasRenderingContext2D): void {
  const shape = boxShape(object);
  if (!shape) return;
  const { width, height, radius, fill, border, borderColor } = shape;
  context.save();
  try {
    if (object.globalCompositeOperation) context.globalCompositeOperation = object.globalCompositeOperation;
    object.transform(context);
    context.globalAlpha *= object.opacity ?? 1;
    context.beginPath();
    context.roundRect(-width / 2, -height / 2, width, height, radius);
    if (fill) {
      context.fillStyle = fill;
      context.fill();
    }
    if (border > 0) {
      context.lineWidth = border;
      context.strokeStyle = borderColor;
      context.stroke();
    }
  } finally {
    context.restore();
  }
}

/** The box behind an object as SVG, to write right before the object; the empty text without one. */
export function textBoxSvg(object: SceneObject): string {
  const shape = boxShape(object);
  if (!shape) return '';
  const { width, height, radius, fill, border, borderColor } = shape;
  const place = `x="${num(-width / 2)}" y="${num(-height / 2)}" width="${num(width)}" height="${num(height)}"`;
  const stroke = border > 0 ? ` stroke="${attr(borderColor)}" stroke-width="${num(border)}"` : '';
  return (
    `<rect ${object.getSvgTransform(false)}${place} rx="${num(radius)}"` +
    ` fill="${attr(fill || 'none')}"${stroke} opacity="${num(object.opacity ?? 1)}" />\n`
  );
}
