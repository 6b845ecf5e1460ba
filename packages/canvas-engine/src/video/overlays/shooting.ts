import { mix, rgb, rgba, stepRng, TAU, WHITE, type Rgb } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { fillSpot } from '../kit/spots.ts';
import { swing, type DrawOverlay, type OverlayMoment } from './drifting.ts';

const SKY_STARS = 90;

/** Small stars that twinkle whole times in a loop. */
function drawSky(g: Context2D, { seed, w, h, phase }: OverlayMoment, colour: Rgb): void {
  const random = stepRng(seed, 22_434);
  for (let star = 0; star < SKY_STARS; star++) {
    const x = random() * w;
    const y = random() * h;
    const size = Math.min(w, h) * (0.0012 + 0.0022 * random());
    const turns = 1 + Math.floor(3 * random());
    const at = random();
    g.fillStyle = rgba(mix(colour, WHITE, 0.5), 0.45 + 0.25 * swing(turns, at, phase));
    g.beginPath();
    g.arc(x, y, Math.max(0.5, size), 0, TAU);
    g.fill();
  }
}

interface Streak {
  x: number;
  y: number;
  /** Radians. */
  angle: number;
  tail: number;
  wide: number;
  bright: number;
}

function drawStreak(g: Context2D, { x, y, angle, tail, wide, bright }: Streak, colour: Rgb): void {
  const endX = x - Math.cos(angle) * tail;
  const endY = y - Math.sin(angle) * tail;
  const light = g.createLinearGradient(endX, endY, x, y);
  light.addColorStop(0, rgba(colour, 0));
  light.addColorStop(1, rgba(colour, 0.95 * bright));
  g.strokeStyle = light;
  g.lineWidth = wide;
  g.lineCap = 'round';
  g.beginPath();
  g.moveTo(endX, endY);
  g.lineTo(x, y);
  g.stroke();
  fillSpot(g, x, y, 4 * wide, [
    [0, rgba(mix(colour, WHITE, 0.6), bright)],
    [1, rgba(colour, 0)],
  ]);
}

/** Stars that cross the sky one after the other, never longer than a second. */
export const shooting: DrawOverlay = (g, moment) => {
  const { settings, seed, w, h, phase, period } = moment;
  const colour = rgb(settings.color, '#ffffff');
  if (settings.stars) drawSky(g, moment, colour);
  const count = Math.max(1, Math.round(1 + 7 * settings.frequency));
  const shown = Math.min(0.8 / count, 1.1 / period);
  const diagonal = Math.hypot(w, h);
  const wide = Math.max(1, 0.003 * Math.min(w, h));
  const random = stepRng(seed, 255_968);
  for (let star = 0; star < count; star++) {
    const at = (star + 0.1 + 0.6 * random()) / count;
    const angle = ((settings.direction + (random() - 0.5) * 24) / 360) * TAU;
    const midX = (0.15 + 0.7 * random()) * w;
    const midY = (0.1 + 0.6 * random()) * h;
    const share = ((phase - at + 1) % 1) / shown;
    if (share >= 1) continue;
    const way = 0.75 * diagonal * (share - 0.5);
    const tail = Math.min(diagonal * (0.06 + 0.34 * settings.tail), 0.75 * diagonal * share + wide);
    const x = midX + Math.cos(angle) * way;
    const y = midY + Math.sin(angle) * way;
    drawStreak(g, { x, y, angle, tail, wide, bright: Math.sin(Math.PI * share) }, colour);
  }
};
