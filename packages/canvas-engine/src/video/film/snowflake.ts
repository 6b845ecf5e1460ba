import { TAU, type Random } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';

export interface Flake {
  x: number;
  y: number;
  radius: number;
  /** How far its arms have grown, from 0 to 1. */
  grown: number;
  /** Radians. */
  turn: number;
}

/** Draws a snow crystal: six arms, whose branches begin when the arm has come past them. */
export function strokeFlake(g: Context2D, { x, y, radius, grown, turn }: Flake, random: Random): void {
  const branches = 3 + Math.floor(2 * random());
  const lean = 0.85 + 0.35 * random();
  const reach = radius * grown;
  g.beginPath();
  for (let arm = 0; arm < 6; arm++) {
    const angle = turn + (arm * TAU) / 6;
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    g.moveTo(x, y);
    g.lineTo(x + cos * reach, y + sin * reach);
    for (let branch = 1; branch <= branches; branch++) {
      const at = (radius * branch) / (branches + 1);
      if (at > reach) break;
      const grownOut = Math.min(1, (reach - at) / (0.25 * radius) + 0.2);
      const long = 0.42 * radius * (1 - branch / (branches + 1.5)) * grownOut;
      for (const side of [-lean, lean]) {
        g.moveTo(x + cos * at, y + sin * at);
        g.lineTo(x + cos * at + Math.cos(angle + side) * long, y + sin * at + Math.sin(angle + side) * long);
      }
    }
  }
  g.stroke();
}
