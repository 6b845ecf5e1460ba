import { rgb, rng, TAU } from '@vantelle/design-format/video/index';
import { drawPaper } from '../overlays/paper.ts';
import type { BackgroundMoment, DrawBackground } from './recipe.ts';

/** From one thing to the next. So many that nobody could tell them apart would take for ever to draw. */
const pitchOf = ({ gap, w, h }: BackgroundMoment): number => Math.max(gap, Math.max(w, h) / 120);

/** Dots in staggered rows; a swell runs through them. */
export const dots: DrawBackground = (g, moment) => {
  const { w, h, color, background, size, time } = moment;
  const pitch = pitchOf(moment);
  const most = Math.min(size, 0.45 * pitch);
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  g.fillStyle = color;
  g.beginPath();
  const drift = (0.12 * time) % 1;
  for (let row = -2; (row - 2) * pitch * 0.87 < h; row++)
    for (let column = -2; (column - 2) * pitch < w; column++) {
      const x = (column + (row & 1) / 2 + drift) * pitch;
      const y = (row + 2 * drift) * pitch * 0.87;
      const radius = most * (0.82 + 0.34 * Math.sin(0.9 * time + (4 * (x + 0.6 * y)) / Math.max(w, h)));
      g.moveTo(x + radius, y);
      g.arc(x, y, radius, 0, TAU);
    }
  g.fill();
};

/** A grid that moves on aslant, with a fine line between two strong ones. */
export const grid: DrawBackground = (g, moment) => {
  const { w, h, color, background, time } = moment;
  const pitch = pitchOf(moment);
  const drift = ((0.25 * time) % 1) * pitch;
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  g.fillStyle = color;
  const lines = (offset: number, thick: number): void => {
    g.beginPath();
    for (let x = drift - pitch + offset; x < w + pitch; x += pitch) g.rect(x - thick / 2, 0, thick, h);
    for (let y = drift - pitch + offset; y < h + pitch; y += pitch) g.rect(0, y - thick / 2, w, thick);
    g.fill();
  };
  lines(0, 0.045 * pitch);
  const alpha = g.globalAlpha;
  g.globalAlpha = 0.45 * alpha;
  lines(pitch / 2, 0.018 * pitch);
  g.globalAlpha = alpha;
};

/** Hills of colour that roll past each other, the nearest in front. */
export const waves: DrawBackground = (g, { w, h, colors, background, count, time }) => {
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  for (let wave = 0; wave < count; wave++) {
    const top = h * (0.3 + (0.62 * wave) / count);
    const high = h * (0.055 - (0.02 * wave) / count);
    const turns = 0.8 + 0.23 * (wave % 4);
    const speed = 0.5 + 0.17 * (wave % 3);
    const at = 2.1 * wave;
    g.fillStyle = colors[wave % colors.length]!;
    g.beginPath();
    g.moveTo(0, h);
    for (let step = 0; step <= 60; step++) {
      const along = (step / 60) * TAU * turns;
      const rise = Math.sin(along + speed * time + at) + 0.35 * Math.sin(2.3 * along - 0.6 * speed * time);
      g.lineTo((step / 60) * w, top + high * rise);
    }
    g.lineTo(w, h);
    g.fill();
  }
};

/** Paper that floats down over the ground. */
export const confetti: DrawBackground = (g, { w, h, colors, background, count, seed, time }) => {
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  const random = rng(seed);
  for (let piece = 0; piece < count; piece++) {
    const x = random();
    const y = random();
    const near = random();
    const turn = random();
    const tumble = random();
    const cut = random();
    const size = Math.min(w, h) * (0.045 + 0.06 * near);
    drawPaper(g, {
      x: (x + 0.03 * Math.sin(0.7 * time + TAU * turn)) * w,
      y: ((y + (0.04 + 0.05 * near) * time) % 1) * (h + 2 * size) - size,
      size,
      cut,
      turn: turn + 0.08 * time * (turn < 0.5 ? 1 : -1),
      tumble: tumble + 0.22 * time,
      colour: rgb(colors[piece % colors.length], '#ffffff'),
    });
  }
};
