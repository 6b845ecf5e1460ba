import { TAU } from '@vantelle/design-format/video/index';
import { linearGradient } from '../gradient.ts';
import type { DrawBackground } from './recipe.ts';

/** Colours that run into each other and slowly turn. */
export const gradient: DrawBackground = (g, { w, h, colors, angle, time }) => {
  const two = colors.length > 1 ? colors : [...colors, ...colors];
  g.fillStyle = linearGradient(g, { x: 0, y: 0, width: w, height: h }, angle + 14 * time, two);
  g.fillRect(0, 0, w, h);
};

/** Slanted bands that move on. Each is drawn up to the end of its round, so that no ground shows between two. */
export const stripes: DrawBackground = (g, { w, h, colors, angle, width, time }) => {
  const reach = Math.hypot(w, h) / 2;
  const pitch = Math.max(width, reach / 100);
  const round = pitch * colors.length;
  g.fillStyle = colors[0]!;
  g.fillRect(0, 0, w, h);
  g.translate(w / 2, h / 2);
  g.rotate((angle / 360) * TAU);
  const first = ((0.5 * time) % colors.length) * pitch - round;
  for (const [at, colour] of colors.entries()) {
    if (at === 0) continue;
    g.fillStyle = colour;
    g.beginPath();
    for (let x = Math.floor(-reach / round) * round + first; x < reach; x += round)
      g.rect(x + at * pitch, -reach, round - at * pitch, 2 * reach);
    g.fill();
  }
};

/** Rays about the middle that turn like a wheel. */
export const rays: DrawBackground = (g, { w, h, colors, count, time }) => {
  const reach = Math.hypot(w, h);
  const sector = TAU / (count * Math.max(2, colors.length));
  const two = colors.length > 1 ? colors : [...colors, '#ffffff'];
  g.fillStyle = two[0]!;
  g.fillRect(0, 0, w, h);
  g.translate(w / 2, h / 2);
  g.rotate(0.12 * time);
  for (const [at, colour] of two.entries()) {
    if (at === 0) continue;
    g.fillStyle = colour;
    g.beginPath();
    for (let ray = 0; ray < count; ray++) {
      const from = (ray * two.length + at) * sector;
      g.moveTo(0, 0);
      g.arc(0, 0, reach, from, from + (two.length - at) * sector);
    }
    g.fill();
  }
};

/** Rings that come out of the middle and grow past the edges. */
export const rings: DrawBackground = (g, { w, h, colors, background, count, time }) => {
  const pitch = Math.hypot(w, h) / 2 / count;
  const whole = Math.floor(0.5 * time);
  const part = (0.5 * time) % 1;
  const tones = colors.length > 1 ? colors : [...colors, background];
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  for (let ring = count + 1; ring >= 0; ring--) {
    g.fillStyle = tones[(((ring - whole) % tones.length) + tones.length) % tones.length]!;
    g.beginPath();
    g.arc(w / 2, h / 2, (ring + part) * pitch, 0, TAU);
    g.fill();
  }
};
