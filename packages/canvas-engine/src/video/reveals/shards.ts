import { clamp, clamp01, rng, TAU, type Random, type RevealMask } from '@vantelle/design-format/video/index';
import { boxShape, cut, type Point } from './polygons.ts';

/** A piece of a pane of glass. */
export interface Shard {
  points: readonly Point[];
  /** Its middle, which it turns about, and how far its corners are from there. */
  x: number;
  y: number;
  reach: number;
  /** The share of the motion after which it falls. */
  start: number;
  /** How far it has turned at its end, and gone aside as a share of the pane's longer side. */
  spin: number;
  drift: number;
  /** How much lighter or darker than the others it is. */
  shade: number;
  shine: number;
  /** How far from the impact it is, from 0 to 1. */
  out: number;
}

interface Pane {
  w: number;
  h: number;
  /** Where the glass was struck, and how far its last corner is from there. */
  impact: Point;
  far: number;
}

/** A random place on the pane, more often near the impact. */
function placeOn({ w, h, impact, far }: Pane, random: Random): Point {
  for (let attempt = 0; attempt < 24; attempt++) {
    const radius = far * (0.04 + 0.96 * random() ** 1.35);
    const angle = random() * TAU;
    const x = impact[0] + radius * Math.cos(angle);
    const y = impact[1] + radius * Math.sin(angle);
    if (x > 0 && x < w && y > 0 && y < h) return [x, y];
  }
  return [random() * w, random() * h];
}

/** What lies nearer to one place than to all others. */
function cellOf(place: Point, places: readonly Point[], { w, h }: Pane): Point[] {
  let cell = boxShape(0, 0, w, h);
  for (const other of places) {
    const a = other[0] - place[0];
    const b = other[1] - place[1];
    if (a || b) cell = cut(cell, a, b, (a * (place[0] + other[0]) + b * (place[1] + other[1])) / 2);
  }
  return cell;
}

const average = (values: readonly number[]): number =>
  values.reduce((sum, each) => sum + each, 0) / values.length;

function shardOf(points: readonly Point[], { impact, far }: Pane, hold: number, random: Random): Shard {
  const x = average(points.map((point) => point[0]));
  const y = average(points.map((point) => point[1]));
  const out = Math.min(1, Math.hypot(x - impact[0], y - impact[1]) / far);
  const fall = 0.45 * (1 - hold);
  return {
    points,
    x,
    y,
    out,
    reach: Math.max(...points.map((point) => Math.hypot(point[0] - x, point[1] - y))),
    start: hold + (1 - hold - fall) * clamp01(0.78 * out + 0.22 * random()),
    spin: (random() - 0.5) * 2.2,
    drift: (Math.sign(x - impact[0]) * 0.6 + (random() - 0.5)) * 0.1,
    shade: (random() - 0.5) * 0.18,
    shine: random(),
  };
}

function breakPane({ seed, count, hold, impact }: RevealMask, w: number, h: number): Shard[] {
  const struck: Point = [w / 2, impact === 'top' ? 0.18 * h : h / 2];
  const far = Math.max(...boxShape(0, 0, w, h).map(([x, y]) => Math.hypot(x - struck[0], y - struck[1])));
  const pane: Pane = { w, h, impact: struck, far };
  const random = rng(seed ^ 24_301);
  const places = Array.from({ length: clamp(Math.round(count), 3, 96) }, () => placeOn(pane, random));
  const cells = places.map((place) => cellOf(place, places, pane)).filter((cell) => cell.length > 2);
  return cells.map((cell) => shardOf(cell, pane, clamp(hold, 0, 0.4), random));
}

const MOST_KEPT = 64;
const kept = new Map<string, Shard[]>();

/** The pieces that a pane breaks into, cut once for a clip and kept. */
export function shardsOf(mask: RevealMask, w: number, h: number): readonly Shard[] {
  const key = [mask.seed, mask.count, mask.hold, mask.impact, w, h].join(' ');
  const known = kept.get(key);
  if (known) return known;
  const made = breakPane(mask, w, h);
  if (kept.size > MOST_KEPT) kept.delete(kept.keys().next().value!);
  kept.set(key, made);
  return made;
}
