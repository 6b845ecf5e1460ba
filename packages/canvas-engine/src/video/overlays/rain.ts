import { rgb, rgba, TAU } from '@vantelle/design-format/video/index';
import { drifting, type DrawOverlay } from './drifting.ts';

const LAYERS = [1, 2, 3, 4, 5];

/** Streaks that end in a point; near ones are fast and long. */
export const rain: DrawOverlay = (g, moment) => {
  const { settings, w, h } = moment;
  const colour = rgb(settings.color, '#cfe0ff');
  const angle = (settings.direction / 360) * TAU;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const side = Math.min(w, h);
  const drops = drifting('rain', moment, { sway: 0, room: 0.12 });
  for (const layer of LAYERS) {
    const long = side * (0.025 + 0.07 * settings.size) * (0.4 + 0.34 * layer);
    const wide = side * (0.0007 + 0.0019 * settings.size) * (0.55 + 0.2 * layer);
    g.beginPath();
    for (const { x, y } of drops.filter(({ k }) => k === layer)) {
      g.moveTo(x - cos * long, y - sin * long);
      g.lineTo(x - sin * wide, y + cos * wide);
      g.lineTo(x + sin * wide, y - cos * wide);
    }
    g.fillStyle = rgba(colour, 0.3 + 0.1 * layer);
    g.fill();
  }
};
