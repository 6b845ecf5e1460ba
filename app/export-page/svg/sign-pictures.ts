import { surfaceOf } from './picture-files.ts';
import type { RunStyle } from './run-style.ts';
import type { Sign } from './text-layout.ts';

/** Pixels of a sign as large as its font. */
const FINE = 256;

/** The room round a sign, in parts of its size: it may reach out of its width, and below its line. */
const MARGIN = 0.5;

/** A sign that has no outline, such as a coloured one, as a picture where it stands in its run. */
export function signPicture(
  { letters, isLeftward, left, width }: Sign,
  { size, font, fill }: RunStyle,
): SVGElement {
  const margin = MARGIN * size;
  const scale = FINE / size;
  const box = { x: left - margin, y: -size - margin, width: width + 2 * margin, height: 2 * (size + margin) };
  const drawing = surfaceOf(Math.ceil(box.width * scale), Math.ceil(box.height * scale));
  drawing.scale(scale, scale);
  drawing.font = font;
  drawing.fillStyle = fill.startsWith('url') ? '#000000' : fill;
  drawing.textAlign = 'left';
  drawing.direction = isLeftward ? 'rtl' : 'ltr';
  drawing.fillText(letters, margin, size + margin);
  const picture = document.createElementNS('http://www.w3.org/2000/svg', 'image') as SVGElement;
  for (const [name, value] of Object.entries(box)) picture.setAttribute(name, `${value}`);
  picture.setAttributeNS('http://www.w3.org/1999/xlink', 'xlink:href', drawing.canvas.toDataURL());
  return picture;
}
