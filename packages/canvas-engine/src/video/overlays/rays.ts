import { rgb, rgba, stepRng, TAU, type Random, type Rgb } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { softLayer } from '../kit/soft-layer.ts';
import { swing, type DrawOverlay, type OverlayMoment } from './drifting.ts';

interface Beam {
  /** Where the light is, beside the picture, and how far it reaches. */
  x: number;
  y: number;
  far: number;
  /** Radians. */
  angle: number;
  half: number;
  strength: number;
}

/** A beam that sways and breathes whole times in a loop. */
function beamOf({ settings, w, h, phase }: OverlayMoment, share: number, random: Random): Beam {
  const diagonal = Math.hypot(w, h);
  const heading = (settings.direction / 360) * TAU;
  const aside = share * 0.55 + (random() - 0.5) * 0.08;
  const angle = heading + aside + 0.02 * swing(1 + Math.floor(2 * random()), random(), phase);
  const breath = 0.775 + 0.225 * swing(1 + Math.floor(2 * random()), random(), phase);
  return {
    x: w / 2 - Math.cos(heading) * 0.7 * diagonal,
    y: h / 2 - Math.sin(heading) * 0.7 * diagonal,
    far: 1.7 * diagonal,
    angle,
    half: 0.012 + 0.03 * random(),
    strength: settings.intensity * breath,
  };
}

/** Four triangles over each other, the wider the fainter: a soft edge. */
function drawBeam(
  g: Context2D,
  { x, y, far, angle, half, strength }: Beam,
  colour: Rgb,
  softness: number,
): void {
  for (let step = 0; step < 4; step++) {
    const wide = half * (1 + (softness * 2.4 * step) / 3);
    const alpha = (strength * 0.3) / (1 + step * (0.5 + softness));
    const light = g.createRadialGradient(x, y, 0, x, y, far);
    light.addColorStop(0, rgba(colour, alpha));
    light.addColorStop(0.45, rgba(colour, 0.55 * alpha));
    light.addColorStop(1, rgba(colour, 0));
    g.fillStyle = light;
    g.beginPath();
    g.moveTo(x, y);
    for (const side of [-wide, wide])
      g.lineTo(x + far * Math.cos(angle + side), y + far * Math.sin(angle + side));
    g.fill();
  }
}

/** Beams that fan out from a light beside the picture. */
export const rays: DrawOverlay = (g, moment) => {
  const { settings, seed, w, h } = moment;
  const colour = rgb(settings.color, '#fff1c9');
  softLayer(g, { x: 0, y: 0, width: w, height: h }, (layer) => {
    const random = stepRng(seed, 19_061);
    for (let ray = 0; ray < settings.rays; ray++) {
      const beam = beamOf(moment, ray / (settings.rays - 1) - 0.5, random);
      drawBeam(layer, beam, colour, settings.softness);
    }
  });
};
