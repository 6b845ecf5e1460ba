import { clamp01, rng, smooth, sweep, type Random } from '@vantelle/design-format/video/index';
import type { PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';

const STROKES = 6;
const BRISTLES = 16;

/** One hair of a brush: full where it began, thin at its tip. */
function bristle(g: Context2D, from: number, tip: number, at: number, thick: number, dry: number): void {
  g.moveTo(from, at - thick);
  g.lineTo(Math.max(from, tip - dry), at - thick);
  g.lineTo(Math.max(from, tip), at);
  g.lineTo(Math.max(from, tip - dry), at + thick);
  g.lineTo(from, at + thick);
}

/** Broad strokes with a dry end, one below the other. */
export const brush: PaintMask = (g, { direction, seed }, k, { w, h, pad }) => {
  const { len, across, matrix } = sweep(direction, w, h);
  const random = rng(seed);
  const way = len + 2 * pad;
  const high = across + 2 * pad;
  const thick = high / (STROKES * BRISTLES);
  g.transform(...matrix);
  g.beginPath();
  for (let stroke = 0; stroke < STROKES; stroke++) {
    const late = 0.55 * ((stroke + 0.5 * random()) / STROKES);
    const drawn = clamp01((k - late) / 0.45);
    for (let hair = 0; hair < BRISTLES; hair++) {
      const ahead = 0.16 * random() * way;
      const dry = (0.05 + 0.2 * random()) * way;
      const at = -pad + (stroke * BRISTLES + hair + 0.5) * thick;
      if (drawn > 0) bristle(g, -pad - 1, -pad + drawn * 1.42 * way - ahead, at, thick * 0.75, dry);
    }
  }
  g.fill();
};

const LINES = 24;

interface Hatch {
  u: number;
  lean: number;
  top: number;
  bottom: number;
}

/** A line that a hand draws: not quite straight, and only as far as the hand has come. */
function drawHatch(g: Context2D, { u, lean, top, bottom }: Hatch, drawn: number, random: Random): void {
  const bend = (random() - 0.5) * 0.25 * lean;
  const end = top + (bottom - top) * drawn;
  g.beginPath();
  g.moveTo(u, top);
  g.quadraticCurveTo(u + (lean * drawn) / 2 + bend, (top + end) / 2, u + lean * drawn, end);
  g.stroke();
}

/** A pencil hatches the clip to and fro, lightly first and then all of it. */
export const sketch: PaintMask = (g, { direction, seed }, k, { w, h, pad }) => {
  const { len, across, matrix } = sweep(direction, w, h);
  const random = rng(seed);
  const lean = 0.2 * (across + 2 * pad);
  const pitch = (len + 2 * pad + lean) / LINES;
  g.transform(...matrix);
  g.lineCap = 'round';
  for (let line = 0; line <= LINES; line++) {
    const age = k * 1.4 - (0.85 * line) / LINES;
    const u = -pad - lean + (line + 0.4 * (random() - 0.5)) * pitch;
    const isUp = line % 2 === 1;
    const top = -pad - pitch;
    const bottom = across + pad + pitch;
    g.lineWidth = pitch * (0.32 + 1.9 * smooth(0.1, 0.55, age));
    const hatch = isUp ? { u: u + lean, lean: -lean, top: bottom, bottom: top } : { u, lean, top, bottom };
    const drawn = clamp01(age / 0.12);
    if (drawn > 0) drawHatch(g, hatch, drawn, random);
    else random();
  }
};
