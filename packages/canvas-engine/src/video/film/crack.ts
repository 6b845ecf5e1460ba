import {
  mix,
  rgb,
  rgba,
  smooth,
  TAU,
  WHITE,
  type RevealMask,
  type Rgb,
} from '@vantelle/design-format/video/index';
import type { Effect, EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { apart, clipToBox, plain } from '../kit/place.ts';
import { cracksOf, traceCracks, traceRings, type Point } from './crack-lines.ts';

/** A pane of dark glass, and where it is struck. */
interface Pane {
  glass: Rgb;
  impact: Point;
  /** How far its last corner is from there. */
  far: number;
  /** How much of it is there. */
  there: number;
}

function paneOf({ w, h }: EffectBox, q: number, { color, impact }: RevealMask): Pane {
  const x = w / 2;
  const y = (impact === 'top' ? 0.22 : 0.5) * h;
  const there = smooth(0, 0.15, q) * (1 - smooth(0.77, 0.8, q));
  return { glass: rgb(color, '#0d1d45'), impact: [x, y], far: Math.hypot(x, Math.max(y, h - y)), there };
}

function drawGlass(g: Context2D, { w, h }: EffectBox, { glass, impact: [x, y], far, there }: Pane): void {
  const dark = g.createRadialGradient(x, y, 0, x, y, far);
  dark.addColorStop(0, rgba(mix(glass, [60, 110, 200], 0.45), there));
  dark.addColorStop(1, rgba(mix(glass, [0, 0, 0], 0.35), there));
  g.fillStyle = dark;
  g.fillRect(0, 0, w, h);
}

/** The cracks run out from a white core, and rings join them. */
function drawCracks(g: Context2D, { w, h, D, px }: EffectBox, pane: Pane, q: number, mask: RevealMask): void {
  const cracks = cracksOf(pane, q, mask);
  g.strokeStyle = rgba(mix(pane.glass, [210, 236, 255], 0.85), 0.9 * pane.there);
  g.lineJoin = 'round';
  g.lineWidth = Math.max(px, 0.0028 * D);
  g.beginPath();
  traceCracks(g, cracks);
  g.stroke();
  g.lineWidth = Math.max(px, 0.002 * D);
  g.beginPath();
  traceRings(g, cracks, q, mask.seed);
  g.stroke();
  g.fillStyle = rgba(WHITE, 0.6 * pane.there * smooth(0.15, 0.3, q));
  g.beginPath();
  g.arc(...pane.impact, 0.04 * Math.min(w, h), 0, TAU);
  g.fill();
}

function drawFlash(g: Context2D, { w, h }: EffectBox, { impact: [x, y], far }: Pane, q: number): void {
  const flash = smooth(0.68, 0.8, q) * (1 - smooth(0.8, 0.96, q));
  const light = g.createRadialGradient(x, y, 0, x, y, far * (0.3 + 1.2 * smooth(0.66, 0.8, q)));
  light.addColorStop(0, rgba(WHITE, flash));
  light.addColorStop(0.5, rgba([200, 225, 255], 0.9 * flash));
  light.addColorStop(1, rgba([120, 170, 255], 0.25 * flash));
  g.globalCompositeOperation = 'lighter';
  g.fillStyle = light;
  if (flash > 0) g.fillRect(0, 0, w, h);
}

/** What a clip draws round its box goes as the glass comes, which covers only the box. */
function clearRound(g: Context2D, { w, h, pad }: EffectBox, amount: number): void {
  g.globalCompositeOperation = 'destination-out';
  g.fillStyle = rgba([0, 0, 0], amount);
  g.beginPath();
  g.rect(-pad, -pad, w + 2 * pad, h + 2 * pad);
  g.rect(0, 0, w, h);
  g.fill('evenodd');
}

/** Glass over the clip cracks and breaks in a flash: then the clip is there, or gone. */
export const crack: Effect = (g, box, q, mask) => {
  const pane = paneOf(box, q, mask);
  const come = smooth(0.78, 0.8, q);
  const shown = mask.out ? 1 - come : come;
  if (shown > 0) plain(g, box, shown);
  if (mask.out && pane.there > 0) apart(g, () => clearRound(g, box, pane.there));
  clipToBox(g, box);
  if (pane.there > 0) drawGlass(g, box, pane);
  if (pane.there > 0 && q > 0.15) drawCracks(g, box, pane, q, mask);
  drawFlash(g, box, pane, q);
};
