import { pt, TAU, type Point } from '@vantelle/design-format/shapes/numbers';

/** A heart of that scale: 88 by 82 at scale 1, its point 30 below the centre and its cleft 34 above it. */
export function heart(cx: number, cy: number, scale: number): string {
  const at = (x: number, y: number): string => pt([cx + x * scale, cy + y * scale]);
  const up = [
    `${at(-30, 10)} ${at(-44, -5)} ${at(-44, -24)}`,
    `${at(-44, -41)} ${at(-33, -52)} ${at(-21, -52)}`,
    `${at(-11, -52)} ${at(-4, -45)} ${at(0, -34)}`,
  ];
  const down = [
    `${at(4, -45)} ${at(11, -52)} ${at(21, -52)}`,
    `${at(33, -52)} ${at(44, -41)} ${at(44, -24)}`,
    `${at(44, -5)} ${at(30, 10)} ${at(0, 30)}`,
  ];
  return `M${at(0, 30)} C${[...up, ...down].join(' C')} Z`;
}

/** The point at a share of the way round a heart of points, from its cleft. It is 32 wide at size 1. */
export function heartLine(t: number, cx: number, cy: number, size: number): Point {
  const angle = t * TAU;
  const cosines = [13, -5, -2, -1].map((share, i) => share * Math.cos((i + 1) * angle));
  return [
    cx + size * 16 * Math.sin(angle) ** 3,
    cy - size * cosines.reduce((sum, cosine) => sum + cosine, 0),
  ];
}

/** Whether a point lies in the heart that fills the box. */
export function inHeart(x: number, y: number): boolean {
  const u = (x - 50) / 37;
  const v = (58 - y) / 37;
  return (u * u + v * v - 1) ** 3 - u * u * v ** 3 < 0;
}
