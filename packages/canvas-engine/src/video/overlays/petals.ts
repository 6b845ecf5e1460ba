import { mapEach } from '@vantelle/design-format';
import { mix, rgb, rgba, TAU, WHITE } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { drifting, swing, type DrawOverlay } from './drifting.ts';

type Curve = readonly [number, number, number, number, number, number];

/** Each half of an outline in a box of 1 about the origin: where it begins, and the curves down and up again. */
const OUTLINES: Readonly<Record<string, { from: readonly [number, number]; curves: readonly Curve[] }>> = {
  autumn: {
    from: [0, -0.55],
    curves: [
      [0.42, -0.3, 0.36, 0.26, 0, 0.5],
      [-0.36, 0.26, -0.42, -0.3, 0, -0.55],
    ],
  },
  rose: {
    from: [0, 0.45],
    curves: [
      [0.6, 0.35, 0.52, -0.48, 0, -0.45],
      [-0.52, -0.48, -0.6, 0.35, 0, 0.45],
    ],
  },
  cherry: {
    from: [0, 0.5],
    curves: [
      [0.46, 0.2, 0.42, -0.45, 0.13, -0.5],
      // The notch at its tip.
      [0.13, -0.5, 0, -0.36, 0, -0.36],
      [0, -0.36, -0.13, -0.5, -0.13, -0.5],
      [-0.42, -0.45, -0.46, 0.2, 0, 0.5],
    ],
  },
};

/** Traces a petal or leaf of a size about the origin. */
export function petal(g: Context2D, shape: string, size: number): void {
  const { from, curves } = OUTLINES[shape] ?? OUTLINES.cherry!;
  g.beginPath();
  g.moveTo(from[0] * size, from[1] * size);
  for (const curve of curves) g.bezierCurveTo(...mapEach(curve, (at) => at * size));
  g.closePath();
}

/** Petals or leaves that rock and turn as they come down. */
export const petals: DrawOverlay = (g, moment) => {
  const { settings, w, h, phase } = moment;
  const unit = Math.min(w, h) * (0.024 + 0.07 * settings.size);
  const falling = drifting('petals', moment, { sway: 0.16 * settings.sway, room: 0.06 });
  for (const [index, { x, y, z, own, turnN, turnAt, swayN, swayAt }] of falling.entries()) {
    const size = unit * (0.5 + 0.8 * z);
    const colour = rgb(settings.palette[index % settings.palette.length], '#ffc4d6');
    const light = g.createLinearGradient(0, -size / 2, 0, size / 2);
    light.addColorStop(0, rgba(mix(colour, WHITE, 0.3), 0.95));
    light.addColorStop(1, rgba(mix(colour, [60, 10, 20], 0.16), 0.95));
    g.save();
    g.translate(x, y);
    g.rotate(TAU * (own + 0.12 * swing(swayN, swayAt, phase)) + TAU * phase * (own < 0.5 ? 1 : -1));
    g.scale(0.3 + 0.7 * Math.abs(swing(turnN, turnAt, phase)), 1);
    g.fillStyle = light;
    petal(g, settings.shape, size);
    g.fill();
    g.restore();
  }
};
