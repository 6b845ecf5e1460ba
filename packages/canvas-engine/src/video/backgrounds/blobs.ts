import { rgb, rgba, rng, TAU } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { softLayer } from '../kit/soft-layer.ts';
import { fillSpot } from '../kit/spots.ts';
import type { DrawBackground } from './recipe.ts';

/** Large soft clouds of colour that wander past each other. */
export const blobs: DrawBackground = (g, { w, h, colors, background, count, seed, time }) => {
  g.fillStyle = background;
  g.fillRect(0, 0, w, h);
  const random = rng(seed);
  const draw = (layer: Context2D) => {
    for (let blob = 0; blob < count; blob++) {
      const colour = rgb(colors[blob % colors.length], '#ffffff');
      const x = random();
      const y = random();
      const radius = (0.42 + 0.3 * random()) * Math.max(w, h);
      const slow = 0.1 + 0.12 * random();
      const at = TAU * random();
      const other = TAU * random();
      const dx = 0.22 * Math.sin(slow * time + at);
      const dy = 0.2 * Math.sin(0.8 * slow * time + other);
      fillSpot(layer, (x + dx) * w, (y + dy) * h, radius, [
        [0, rgba(colour, 0.9)],
        [0.35, rgba(colour, 0.62)],
        [0.7, rgba(colour, 0.18)],
        [1, rgba(colour, 0)],
      ]);
    }
  };
  softLayer(g, { x: 0, y: 0, width: w, height: h }, draw, { isSmooth: true });
};
