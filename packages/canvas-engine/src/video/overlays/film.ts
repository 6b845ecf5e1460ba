import { stepRng } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { grainLeft, noiseTile, tileOver } from '../kit/noise.ts';
import { apart } from '../kit/place.ts';
import type { DrawOverlay, OverlayMoment } from './drifting.ts';

/** Twelve pictures of grain a second, for two seconds. */
const FRAMES = 24;

function drawGrain(g: Context2D, { settings: { grain }, seed, w, h, seconds }: OverlayMoment): void {
  const frame = Math.floor(12 * seconds) % FRAMES;
  const pixel = 0.001 * Math.min(w, h);
  const tile = noiseTile('film', frame);
  g.globalAlpha *= 0.85 * grain * grainLeft(g, pixel);
  const random = stepRng(seed ^ 501_532, frame);
  if (tile) tileOver(g, tile, { pixel, random }, { x: 0, y: 0, width: w, height: h });
}

function darkenCorners(g: Context2D, { settings: { vignette }, w, h }: OverlayMoment): void {
  const x = w / 2;
  const y = h / 2;
  const radius = Math.hypot(w, h) / 2;
  const dark = g.createRadialGradient(x, y, radius * (0.75 - 0.4 * vignette), x, y, 1.02 * radius);
  dark.addColorStop(0, 'rgba(0, 0, 0, 0)');
  dark.addColorStop(1, `rgba(0, 0, 0, ${0.9 * vignette})`);
  g.fillStyle = dark;
  g.fillRect(0, 0, w, h);
}

/** Grain and dark corners. */
export const film: DrawOverlay = (g, moment) => {
  if (moment.settings.grain > 0) apart(g, () => drawGrain(g, moment));
  if (moment.settings.vignette > 0) darkenCorners(g, moment);
};
