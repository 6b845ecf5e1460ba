import {
  type Block,
  circle,
  drop,
  grad,
  lozenge,
  over,
  rect,
  scatter,
  shape,
  shield,
  sparkle,
  triangle,
  vstack,
} from '../dsl/index.ts';
import { centredAt, inBox, inTurn, ringOf } from './around.ts';

/** A new moon on a sky of that colour. */
export const crescent = (across: number, light: string, sky: string): Block =>
  inBox(across, across, [
    [circle(across, { fill: light }), 0, 0],
    [circle(across * 0.82, { fill: sky }), across * 0.25, across * 0.03],
  ]);

/** A flame's colours, from its heart outwards. */
export const GLOW = ['#fff1b8', '#ffc24a', '#f08a24'];

/** A lantern on its chain. */
export function lantern(across: number, chain: number, metal: string, glow: readonly string[]): Block {
  const body = over(
    shape('glass', across, across * 1.3, { points: 6, inner: 0.866, fill: metal }),
    shape('light', across * 0.72, across * 0.98, { points: 6, inner: 0.866, gradient: grad(270, ...glow) }),
  );
  return vstack(
    [
      rect(6, chain, { fill: metal }),
      triangle(across * 0.56, across * 0.34, metal),
      body,
      rect(across * 0.42, across * 0.1, { fill: metal, radius: 6 }),
      drop(across * 0.12, across * 0.3, { fill: metal }),
    ],
    { gap: [0, -across * 0.07, -across * 0.05, 6] },
  );
}

/** A lit lamp of clay. */
export const clayLamp = (across: number, clay: string, rim: string): Block =>
  inBox(across, across, [
    [
      drop(across * 0.26, across * 0.5, { gradient: grad(270, '#ffe9a3', '#ffb52e', '#f2711c') }),
      across * 0.37,
      0,
    ],
    [shield(across * 0.92, across * 0.46, { fill: clay }), across * 0.04, across * 0.52],
    [rect(across, across * 0.09, { fill: rim, radius: across * 0.045 }), 0, across * 0.49],
  ]);

/** A pattern of petals in rings, as it is strewn before the door. */
export function rangoli(across: number, colours: readonly [string, string, string, string]): Block {
  const ring = (share: number, count: number, size: number, fill: string) =>
    ringOf(across * share, count, () => shape('leaf', across * size * 0.6, across * size, { fill }));
  const dots = ringOf(across, 24, (index) => circle(across * 0.03, { fill: inTurn(colours, index) }));
  const rings = [
    ring(0.9, 16, 0.2, colours[0]),
    ring(0.66, 12, 0.2, colours[1]),
    ring(0.42, 8, 0.18, colours[2]),
  ];
  return [...rings, circle(across * 0.1, { fill: colours[3] })].reduce(
    (below, above) => over(below, above),
    dots,
  );
}

/** A fir of three tiers with baubles. */
export function fir(height: number, green: string, baubles: readonly string[], star: string): Block {
  const width = height * 0.72;
  const tier = (across: number, top: number) =>
    [triangle(width * across, height * 0.36, green), (width * (1 - across)) / 2, height * top] as const;
  const places = [
    [0.5, 0.32],
    [0.38, 0.47],
    [0.62, 0.55],
    [0.28, 0.74],
    [0.5, 0.72],
    [0.72, 0.78],
  ] as const;
  return inBox(width, height, [
    [rect(width * 0.12, height * 0.12, { fill: '#7a5236' }), width * 0.44, height * 0.88],
    ...[tier(0.56, 0.08), tier(0.78, 0.28), tier(1, 0.53)].map(
      ([block, x, y]) => [block, x, y] as [Block, number, number],
    ),
    ...places.map(([x, y], index) =>
      centredAt(circle(height * 0.045, { fill: inTurn(baubles, index) }), x * width, y * height),
    ),
    centredAt(shape('star', height * 0.13, height * 0.13, { fill: star }), width / 2, height * 0.075),
  ]);
}

/** Rays of light that fly apart, with a sparkle in the middle. */
export const firework = (across: number, fills: readonly string[]): Block =>
  over(
    ringOf(across, 16, (index) =>
      lozenge(across * (index % 2 ? 0.045 : 0.07), { fill: inTurn(fills, index) }),
    ),
    over(
      ringOf(across * 0.78, 16, (index) =>
        rect(across * 0.014, across * (index % 2 ? 0.1 : 0.2), { fill: inTurn(fills, index), radius: 4 }),
      ),
      sparkle(across * 0.24, fills[0]!),
    ),
  );

/** Words with light at three corners, above and below them, so that longer words don't run into it. */
export const lit = (words: Block, light: string): Block =>
  scatter(words, [
    [sparkle(115, light), -70, -125],
    [sparkle(68, light), words.width - 30, -88],
    [sparkle(60, light), words.width * 0.84, words.height + 16],
  ]);
