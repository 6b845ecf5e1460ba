import { paintStyle } from '@vantelle/canvas-engine/styles/paint-style';
import type { StyleRequest } from './style-painters.ts';

addEventListener('message', ({ data: { picture, style } }: MessageEvent<StyleRequest>) => {
  const painted = paintStyle(picture, style);
  postMessage(painted, { transfer: [painted.data.buffer] });
});
