import { clamp01 } from '@vantelle/design-format/video/index';
import type { EffectBox } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { keptCanvas } from '../kept-canvas.ts';
import { cutTo } from './cut-to.ts';
import { apart, inPixels, plain } from './place.ts';

/** The colours of the picture, each with a canvas of its own and the side that it moves to. */
const CHANNELS = [
  { colour: '#ff0000', side: 1, take: keptCanvas() },
  { colour: '#00ff00', side: 0, take: keptCanvas() },
  { colour: '#0000ff', side: -1, take: keptCanvas() },
] as const;
const takeMask = keptCanvas();

function fillWhole(g: Context2D, colour: string, operation: GlobalCompositeOperation): void {
  g.globalCompositeOperation = operation;
  g.fillStyle = colour;
  g.fillRect(0, 0, g.canvas.width, g.canvas.height);
}

/** Adds up the picture's colours on black. */
function addChannels(g: Context2D, { W, H, src }: EffectBox, x: number, y: number): void {
  fillWhole(g, '#000000', 'source-over');
  for (const { colour, side, take } of CHANNELS) {
    const part = take(W, H, g);
    if (!part) continue;
    fillWhole(part, '#000000', 'source-over');
    part.drawImage(src, 0, 0);
    fillWhole(part, colour, 'multiply');
    g.globalCompositeOperation = 'lighter';
    g.drawImage(part.canvas, side * x, side * y);
  }
}

/** The picture with its red and blue moved apart. */
export function channels(g: Context2D, box: EffectBox, dx: number, dy: number): void {
  const { W, H, D, s, src } = box;
  // Whole pixels are ten times as fast.
  const x = Math.round(dx * s);
  const y = Math.round(dy * s);
  const mask = x || y ? takeMask(W, H, g) : null;
  if (!mask) return plain(g, box);
  for (const side of [1, -1]) mask.drawImage(src, side * x, side * y);
  apart(g, () => {
    inPixels(g);
    addChannels(g, box, x, y);
    cutTo(g, mask);
  });
  // Soft edges change when colours are taken apart: they do so little by little.
  const whole = 1 - clamp01(Math.hypot(dx, dy) / (0.005 * D));
  if (whole > 0) plain(g, box, whole);
}
