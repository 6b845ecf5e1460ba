/*
 * Paints each picture that arrives in the wanted style, stretches the result only when a size came
 * along, and hands its buffer over instead of copying it.
 */
import { styleById } from '@vantelle/canvas-engine/styles/looks.table';
import { paintStyle } from '@vantelle/canvas-engine/styles/paint-style';
import { stretch } from '@vantelle/canvas-engine/styles/stretch';
import type { StyleRequest } from './style-painters.ts';

addEventListener('message', ({ data: { picture, style, size } }: MessageEvent<StyleRequest>) => {
  const own = paintStyle(picture, style);
  const painted = size ? stretch(own, size, !styleById(style)!.nearest) : own;
  postMessage(painted, { transfer: [painted.data.buffer] });
});
