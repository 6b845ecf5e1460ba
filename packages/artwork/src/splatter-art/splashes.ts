import { circ, rng, smoothClosed, TAU, times, type Point } from '../drawing-kit/index.ts';
import { body, drip, finger, flung, mist, oval, within } from './shapes.ts';

const UP = -Math.PI / 2;

interface Splat {
  cx?: number;
  cy?: number;
  r?: number;
  rough?: number;
  fingers?: number;
  /** How much longer than the blot its spikes may grow. */
  reach?: number;
  drops?: number;
  mist?: number;
}

/** A blot with spikes and droplets round it. */
export function splat(
  seed: number,
  {
    cx = 50,
    cy = 50,
    r = 20,
    rough = 0.16,
    fingers = 9,
    reach = 1.1,
    drops = 26,
    mist: dots = 0,
  }: Splat = {},
): string {
  const random = rng(seed);
  const blot = body(random, cx, cy, r, rough);
  const ways: number[] = [];
  const spikes = times(fingers, () => {
    const angle = random() * TAU;
    ways.push(angle);
    const length = r * (0.25 + random() ** 1.4 * reach);
    const width = r * (0.05 + random() * 0.08);
    const bead = r * (0.06 + random() * 0.1);
    // They begin well inside, where the blot is solid however uneven its edge, and still reach as far.
    return finger(cx, cy, angle, 0.5 * r, length + 0.3 * r, width, bead);
  });
  const flight = { count: drops, reach: [1.25, 2.4], size: 0.11 * r, ways, keep: within(1) } as const;
  return [
    blot,
    ...spikes,
    flung(random, cx, cy, r, flight),
    mist(random, cx, cy, 2.1 * r, 2.1 * r, dots, [0.25, 0.7]),
  ].join('');
}

/** Streaks that shoot up from a small blot, a few of them down. */
export function flick(seed: number): string {
  const random = rng(seed);
  const blot = body(random, 46, 62, 9, 0.22);
  const streaks = times(16, (i) => {
    const upwards = UP + (random() - 0.5) * 1.6;
    const turned = random() < 0.4 && i % 3 === 0;
    const length = 10 + random() ** 0.8 * 40;
    const width = 0.5 + random() * 0.9;
    return finger(46, 62, upwards + (turned ? Math.PI : 0), 6, length, width, 0.4 + random() * 1.3);
  });
  const flight = { count: 40, reach: [1.4, 4.6], size: 1.1, keep: within(2) } as const;
  return [blot, ...streaks, flung(random, 46, 58, 9, flight)].join('');
}

/** A painted band with drips below it. */
export function dripBar(seed: number): string {
  const random = rng(seed);
  const upper = times(24, (i): Point => [4 + 4 * i, 18 + (random() - 0.5) * 2.4]);
  const lower = times(24, (i): Point => [96 - 4 * i, 28 + (random() - 0.5) * 3]);
  let band = smoothClosed([...upper, ...lower].toReversed(), 0.4);
  for (let x = 9; x < 94; x += 5 + random() * 6)
    band += drip(x, 26, 10 + random() ** 1.3 * 60, 1.4 + random() * 2.2, (random() - 0.5) * 1.5);
  return band;
}

/** Paint that runs down a wall. */
export function run(seed: number): string {
  const random = rng(seed);
  return [
    body(random, 50, 12, 8, 0.25, 48, [1.3, 0.8]),
    drip(46, 14, 30 + random() * 14, 3.4, -1),
    drip(53, 14, 78, 2.8, 1.5),
    drip(57, 13, 16 + random() * 8, 2, 0.5),
    drip(43, 13, 12, 2.2, -0.5),
    flung(random, 50, 12, 8, { count: 8, reach: [1.3, 2.2], size: 1 }),
  ].join('');
}

/** Single drops that burst where they fell. */
export function drops(seed: number, fallen: readonly (readonly [x: number, y: number, r: number])[]): string {
  const random = rng(seed);
  const burst = (x: number, y: number, r: number): string[] => [
    body(random, x, y, r, 0.12, 40),
    ...times(7, () =>
      finger(
        x,
        y,
        random() * TAU,
        0.8 * r,
        r * (0.15 + random() * 0.35),
        0.1 * r,
        r * (0.04 + random() * 0.06),
      ),
    ),
    flung(random, x, y, r, { count: 5, reach: [1.3, 1.9], size: 0.08 * r }),
  ];
  return fallen.flatMap((drop) => burst(...drop)).join('');
}

/** Dots along a rising band, as a quick brush leaves them. */
export function sweep(seed: number): string {
  const random = rng(seed);
  return times(120, () => {
    const t = random();
    const y = 58 - 10 * t + (random() + random() - 1) * (10 - 10 * Math.abs(t - 0.45));
    const s = (0.3 + random() ** 2.2 * 2.4) * (1.1 - Math.abs(t - 0.4));
    return random() < 0.4 ? oval(8 + 84 * t, y, 1.8 * s, s, -8) : circ(8 + 84 * t, y, Math.max(0.3, s));
  }).join('');
}

/** Coarse spots that do not touch. */
export function spatter(seed: number): string {
  const random = rng(seed);
  const spots: [x: number, y: number, r: number][] = [];
  for (let tries = 0; tries < 3000 && spots.length < 70; tries++) {
    const x = 6 + 88 * random();
    const y = 30 + 64 * random();
    const r = 0.6 + random() ** 2.4 * 5.5 * (1 - (y - 30) / 140);
    if (spots.every((spot) => Math.hypot(spot[0] - x, spot[1] - y) >= spot[2] + r + 0.8))
      spots.push([x, y, r]);
  }
  return spots.map(([x, y, r]) => (r > 3 ? body(random, x, y, r, 0.1, 20) : circ(x, y, r))).join('');
}

/** A splash that climbs a wall. */
export function upward(seed: number): string {
  const random = rng(seed);
  const blot = body(random, 50, 74, 12, 0.3, 64, [0.9, 1.2]);
  const streaks = times(14, () => {
    const angle = UP + (random() - 0.5) * 0.9;
    const x = 50 + (random() - 0.5) * 12;
    const length = 18 + random() * 46;
    const width = 0.8 + random() * 2.4;
    return finger(x, 74, angle, 4, length, width, 0.5 + random() * 1.4);
  });
  const flight = { count: 36, reach: [1.2, 4], size: 1.4, ways: [UP], keep: within(2) } as const;
  return [blot, ...streaks, flung(random, 50, 66, 12, flight)].join('');
}

/** A wide splash with lumps round its rim. */
export function cloud(seed: number): string {
  const random = rng(seed);
  const blot = body(random, 46, 52, 22, 0.28, 90, [1.25, 0.85]);
  const lumps = times(18, () => {
    const angle = random() * TAU;
    const far = 0.95 + random() * 0.5;
    const x = 46 + 27.5 * far * Math.cos(angle);
    const y = 52 + 18.7 * far * Math.sin(angle);
    return body(random, x, y, 1.2 + random() * 3.6, 0.3, 14);
  });
  return [
    blot,
    ...lumps,
    flung(random, 46, 52, 22, { count: 60, reach: [1.25, 2.1], size: 2.4, keep: within(2) }),
    mist(random, 46, 52, 44, 36, 70, [0.25, 0.6]),
  ].join('');
}
