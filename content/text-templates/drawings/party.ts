import {
  type Block,
  circle,
  drop,
  ellipse,
  hstack,
  over,
  type Placed,
  rect,
  triangle,
  turn,
  vstack,
} from '../dsl/index.ts';
import { alongEdge, centredAt, inBox, inTurn, strewn } from './around.ts';

const WHITE = '#ffffff';

/** A balloon on its string. */
export function balloon(across: number, fill: string, string: number, ink = '#8b8178'): Block {
  const height = across * 1.2;
  const light = turn(ellipse(across * 0.14, across * 0.34, { fill: WHITE, opacity: 0.45 }), 28);
  return inBox(across, height + across * 0.08 + string, [
    [rect(4, string, { fill: ink }), across / 2 - 2, height],
    [triangle(across * 0.14, across * 0.12, fill), across * 0.43, height - across * 0.03],
    [ellipse(across, height, { fill }), 0, 0],
    centredAt(light, across * 0.27, height * 0.32),
  ]);
}

/** Balloons that fly up together: each with its place from the left, its depth and its size. */
export const balloons = (
  width: number,
  height: number,
  places: readonly (readonly [x: number, y: number, across: number])[],
  fills: readonly string[],
): Block =>
  inBox(
    width,
    height,
    places.map(([x, y, across], index): Placed => {
      const string = height - y - across * 1.2;
      return [balloon(across, inTurn(fills, index), string), x - across / 2, y];
    }),
  );

/** Little flags on a string that hangs through, from above the box, and goes on in the same way beyond both ends. */
export function bunting(width: number, fills: readonly string[], count = 9, sag = 70): Block {
  const step = width / count;
  const depth = (share: number) => sag * (1 - (2 * (share - Math.floor(share)) - 1) ** 2);
  return alongEdge(width, sag + step * 0.9, count, (index) => {
    const share = (index + 0.5) / count;
    const slope = (Math.atan2(depth((index + 1) / count) - depth(index / count), step) * 180) / Math.PI;
    const flag = turn(triangle(step * 0.84, step * 1.05, inTurn(fills, index)), 180);
    const string = rect(step * 1.02, 8, { fill: '#6b5d52' });
    return [centredAt(turn(vstack([string, flag]), slope), share * width, depth(share) + step * 0.36)];
  });
}

const STREWN = [
  [0.06, 0.2],
  [0.17, 0.62],
  [0.25, 0.12],
  [0.36, 0.44],
  [0.47, 0.1],
  [0.55, 0.66],
  [0.66, 0.26],
  [0.76, 0.6],
  [0.85, 0.14],
  [0.95, 0.5],
  [0.1, 0.9],
  [0.42, 0.88],
  [0.7, 0.9],
  [0.9, 0.86],
] as const;

/** Paper strips and dots in the air. */
export const confetti = (width: number, height: number, fills: readonly string[]): Block =>
  strewn(width, height, STREWN, (index) => {
    const fill = inTurn(fills, index);
    return index % 3 ? turn(rect(18, 50, { fill, radius: 5 }), index * 37) : circle(30, { fill });
  });

/** A burning candle. */
export const candle = (height: number, fill: string): Block =>
  vstack(
    [
      drop(height * 0.22, height * 0.34, { fill: '#ffb627' }),
      rect(height * 0.17, height * 0.66, { fill, radius: 4 }),
    ],
    {
      gap: 8,
    },
  );

/** A cake of layers, the upper ones smaller, with candles. */
export function cake(
  width: number,
  layers: readonly string[],
  icing: string,
  candles: readonly string[],
): Block {
  const height = width * 0.26;
  const tiers = layers.map((fill, index) => {
    const across = width * (1 - (layers.length - 1 - index) * 0.24);
    const drips = Array.from({ length: 7 }, (_, at) =>
      rect(across / 7, height * (at % 2 ? 0.5 : 0.34), { fill: icing, radius: across / 14 }),
    );
    return inBox(across, height, [
      [rect(across, height, { fill, radius: 16 }), 0, 0],
      [hstack(drips, { align: 'top' }), 0, 0],
      [rect(across, height * 0.2, { fill: icing, radius: 16 }), 0, 0],
    ]);
  });
  const lights = hstack(
    candles.map((fill) => candle(width * 0.24, fill)),
    { gap: width * 0.07 },
  );
  return vstack([lights, ...tiers, rect(width * 1.12, 16, { fill: icing, radius: 8 })]);
}

/** A wrapped present. */
export function present(across: number, paper: string, ribbon: string): Block {
  const loop = (side: number) =>
    turn(
      ellipse(across * 0.16, across * 0.36, { fill: null, stroke: { color: ribbon, width: across * 0.055 } }),
      side * 58,
    );
  // It begins under the lid: where two edges only meet, a line of the page shines through.
  const box = over(
    rect(across * 0.88, across * 0.7, { fill: paper }),
    rect(across * 0.14, across * 0.7, { fill: ribbon }),
  );
  const lid = over(
    rect(across, across * 0.2, { fill: paper, radius: 8 }),
    rect(across * 0.14, across * 0.2, { fill: ribbon }),
  );
  return inBox(across, across * 1.04, [
    centredAt(loop(-1), across * 0.35, across * 0.14),
    centredAt(loop(1), across * 0.65, across * 0.14),
    [box, across * 0.06, across * 0.34],
    [lid, 0, across * 0.24],
  ]);
}
