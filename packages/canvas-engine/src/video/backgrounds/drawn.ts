import { TAU, type DrawnPart } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { apart } from '../kit/place.ts';
import type { DrawBackground } from './recipe.ts';

/** The side of the sheet that parts are drawn on. */
const SHEET = 100;
/** What the drawing takes of its box at most, and where its middle is: in tall boxes, captions stand below it. */
const TALL = { across: 0.8, down: 0.52, middle: 0.4 };
const WIDE = { across: 0.8, down: 0.62, middle: 0.42 };
/** How far it sways to each side, in turns, and how long that takes, in seconds. */
const SWAY = 0.004;
const ROUND = 5;

/** What stands behind the drawing, about its middle: an outline as large as told. */
const BEHIND: readonly ((g: Context2D, size: number) => void)[] = [
  (g, size) => g.arc(0, 0, 0.62 * size, 0, TAU),
  (g, size) => g.roundRect(-0.58 * size, -0.68 * size, 1.16 * size, 2 * size, 0.58 * size),
  (g, size) => {
    g.arc(-0.42 * size, 0.5 * size, 0.66 * size, 0, TAU);
    g.arc(0.5 * size, 0.56 * size, 0.8 * size, 0, TAU);
  },
];

function drawPart(g: Context2D, { path, fill, stroke, width = 1, opacity = 1, place }: DrawnPart): void {
  const outline = new Path2D(path);
  g.globalAlpha *= opacity;
  if (place) g.transform(...(place as [number, number, number, number, number, number]));
  if (fill) {
    g.fillStyle = fill;
    g.fill(outline);
  }
  if (!stroke) return;
  g.strokeStyle = stroke;
  g.lineWidth = width;
  g.lineCap = g.lineJoin = 'round';
  g.stroke(outline);
}

/** Something drawn that sways a little on its floor, before a disc of light, a window or hills. */
export const drawn: DrawBackground = (g, { w, h, colors, background, parts, seed, time }) => {
  const { across, down, middle } = w > h ? WIDE : TALL;
  const size = Math.min(across * w, down * h);
  const wave = Math.sin((time / ROUND) * TAU);
  const foot = 0.46 * size;
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  g.translate(w / 2, middle * h);
  g.fillStyle = colors[0]!;
  g.beginPath();
  BEHIND[Math.floor(seed) % BEHIND.length]!(g, (1 + 0.03 * wave) * size);
  g.fill();
  g.fillStyle = colors.at(-1)!;
  g.fillRect(-w, foot - 0.1 * size, 2 * w, h);
  g.translate(0, foot);
  g.rotate(SWAY * TAU * wave);
  g.scale(size / SHEET, size / SHEET);
  g.translate(-SHEET / 2, -0.96 * SHEET);
  for (const part of parts) apart(g, () => drawPart(g, part));
};
