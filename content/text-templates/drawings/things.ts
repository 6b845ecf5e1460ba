import {
  type Block,
  circle,
  ellipse,
  gap,
  heart,
  hstack,
  line,
  lozenge,
  over,
  type Placed,
  rect,
  shape,
  shield,
  text,
  triangle,
  turn,
  vstack,
} from '../dsl/index.ts';
import { centredAt, inBox, inTurn, ringOf } from './around.ts';

const WHITE = '#ffffff';

/** Two rings that hold each other, one with a stone. */
export function rings(across: number, gold: string, stone: string): Block {
  const ring = circle(across * 0.56, { fill: null, stroke: line(gold, across * 0.045) });
  const gem = over(
    lozenge(across * 0.17, { fill: stone }),
    lozenge(across * 0.08, { fill: WHITE, opacity: 0.5 }),
  );
  return inBox(across, across * 0.7, [
    [ring, across * 0.02, across * 0.12],
    [ring, across * 0.42, across * 0.12],
    centredAt(gem, across * 0.3, across * 0.09),
  ]);
}

/** Pencils that stand side by side, points up. */
export function pencils(width: number, lengths: readonly number[], fills: readonly string[]): Block {
  const across = width / lengths.length;
  const pencil = (length: number, index: number) =>
    vstack([
      over(
        triangle(across * 0.86, across * 1.1, '#f3d9ae'),
        triangle(across * 0.3, across * 0.38, '#2b2b2b'),
        {
          dy: -across * 0.36,
        },
      ),
      over(
        rect(across * 0.86, length - across * 1.1, { fill: inTurn(fills, index) }),
        rect(across * 0.28, length - across * 1.1, { fill: WHITE, opacity: 0.22 }),
      ),
    ]);
  return hstack(lengths.map(pencil), { gap: across * 0.14, align: 'bottom' });
}

/** A graduate's cap. */
export function cap(across: number, cloth: string, tassel: string): Block {
  return inBox(across, across * 0.66, [
    [shield(across * 0.52, across * 0.34, { fill: cloth, opacity: 0.85 }), across * 0.24, across * 0.28],
    [shape('board', across, across * 0.46, { fill: cloth, points: 4, inner: 0.7071 }), 0, 0],
    [rect(across * 0.018, across * 0.3, { fill: tassel }), across * 0.845, across * 0.24],
    [shape('leaf', across * 0.06, across * 0.16, { fill: tassel }), across * 0.824, across * 0.5],
    centredAt(circle(across * 0.05, { fill: tassel }), across * 0.5, across * 0.23),
  ]);
}

/** A striped awning over its whole width. */
export function awning(width: number, height: number, fills: readonly [string, string], stripes = 9): Block {
  const across = width / stripes;
  const strip = (_: unknown, index: number): Placed[] => [
    [circle(across, { fill: inTurn(fills, index) }), index * across, height - across],
    [rect(across, height - across / 2, { fill: inTurn(fills, index) }), index * across, 0],
  ];
  return inBox(width, height, Array.from({ length: stripes }, strip).flat());
}

/** A cup with hearts for steam. */
export function cup(across: number, fill: string, steam: string): Block {
  return inBox(across, across * 1.05, [
    [circle(across * 0.36, { fill: null, stroke: line(fill, across * 0.08) }), across * 0.58, across * 0.52],
    [rect(across * 0.7, across * 0.32, { fill }), across * 0.04, across * 0.42],
    [shield(across * 0.7, across * 0.5, { fill }), across * 0.04, across * 0.55],
    centredAt(heart(across * 0.16, { fill: steam }), across * 0.28, across * 0.27),
    centredAt(heart(across * 0.12, { fill: steam }), across * 0.46, across * 0.1),
  ]);
}

/** Two sticking plasters, crossed. */
export function plasters(across: number, skin: string, pad: string): Block {
  const dots = Array.from({ length: 3 }, () =>
    hstack(
      Array.from({ length: 3 }, () => circle(across * 0.02, { fill: skin })),
      { gap: across * 0.035 },
    ),
  );
  const plaster = over(
    over(
      rect(across, across * 0.27, { fill: skin, radius: across * 0.135 }),
      rect(across * 0.27, across * 0.27, { fill: pad }),
    ),
    vstack(dots, { gap: across * 0.035 }),
  );
  return over(turn(plaster, 45), turn(plaster, -45));
}

/** A collar with its tie. */
export function tie(width: number, height: number, cloth: string, stripe: string, shirt: string): Block {
  const across = width * 0.26;
  const stripes = [0.34, 0.5, 0.66].map((share) =>
    centredAt(turn(rect(across * 0.94, height * 0.045, { fill: stripe }), -14), width / 2, height * share),
  );
  const wing = (side: number) =>
    turn(rect(width * 0.42, height * 0.17, { fill: shirt, radius: 10 }), side * 24);
  return inBox(width, height, [
    [shield(across, height * 0.82, { fill: cloth }), (width - across) / 2, height * 0.18],
    ...stripes,
    [shield(across * 0.86, height * 0.2, { fill: cloth }), (width - across * 0.86) / 2, height * 0.06],
    centredAt(wing(1), width * 0.25, height * 0.18),
    centredAt(wing(-1), width * 0.75, height * 0.18),
  ]);
}

/** A clock that has lost its hands. */
export const idleClock = (across: number, rim: string, face: string, ink: string): Block =>
  over(
    over(circle(across, { fill: rim }), circle(across * 0.86, { fill: face })),
    ringOf(across * 0.78, 12, (hour) =>
      rect(across * 0.022, across * (hour % 3 ? 0.05 : 0.1), { fill: ink, radius: 4 }),
    ),
  );

/** A plate between fork and knife. */
export function plate(across: number, rim: string, silver: string): Block {
  const prong = rect(across * 0.022, across * 0.24, { fill: silver, radius: 6 });
  const fork = vstack([
    hstack([prong, prong, prong], { gap: across * 0.026 }),
    rect(across * 0.118, across * 0.05, { fill: silver, radius: 8 }),
    rect(across * 0.034, across * 0.5, { fill: silver, radius: 8 }),
  ]);
  const knife = vstack([
    rect(across * 0.07, across * 0.42, { fill: silver, radius: across * 0.035 }),
    rect(across * 0.04, across * 0.37, { fill: silver, radius: 8 }),
  ]);
  const dish = over(
    circle(across, { fill: WHITE, stroke: line(rim, 6) }),
    circle(across * 0.72, { fill: null, stroke: line(rim, 4) }),
  );
  return hstack([fork, gap(across * 0.07), dish, gap(across * 0.09), knife]);
}

/** A leaf of a calendar with a heart on one day. */
export function calendar(across: number, head: string, ink: string, month: string, font: string): Block {
  const day = (index: number) =>
    index === 18
      ? heart(across * 0.12, { fill: head })
      : over(gap(across * 0.12, across * 0.11), circle(across * 0.036, { fill: ink, opacity: 0.35 }));
  const weeks = Array.from({ length: 5 }, (_, week) =>
    hstack(Array.from({ length: 7 }, (_none, at) => day(week * 7 + at))),
  );
  const top = over(
    rect(across, across * 0.24, { fill: head, radius: 18 }),
    text(month, font, { size: across * 0.11, track: 160, color: WHITE }),
  );
  const sheet = over(rect(across, across * 0.98, { fill: WHITE, radius: 18, stroke: line(head, 5) }), gap(1));
  return inBox(across, across * 0.98, [
    [sheet, 0, 0],
    [top, 0, 0],
    [vstack(weeks, { gap: 10 }), across * 0.08, across * 0.31],
  ]);
}

/** A house with a lit window. */
export function house(across: number, wall: string, roof: string, door: string, light: string): Block {
  return inBox(across, across * 0.98, [
    [rect(across * 0.1, across * 0.26, { fill: roof }), across * 0.7, across * 0.08],
    [rect(across * 0.8, across * 0.54, { fill: wall }), across * 0.1, across * 0.44],
    [triangle(across, across * 0.46, roof), 0, 0],
    [rect(across * 0.22, across * 0.36, { fill: door, radius: 8 }), across * 0.22, across * 0.62],
    [circle(across * 0.03, { fill: light }), across * 0.38, across * 0.8],
    [rect(across * 0.2, across * 0.2, { fill: light }), across * 0.58, across * 0.6],
    [rect(across * 0.012, across * 0.2, { fill: wall }), across * 0.674, across * 0.6],
    [rect(across * 0.2, across * 0.012, { fill: wall }), across * 0.58, across * 0.694],
    centredAt(ellipse(across * 0.12, across * 0.12, { fill: light }), across * 0.5, across * 0.28),
  ]);
}

/** An envelope with a heart for a seal. */
export const envelope = (width: number, paper: string, flap: string, seal: string): Block =>
  inBox(width, width * 0.66, [
    [rect(width, width * 0.66, { fill: paper, radius: 14 }), 0, 0],
    [turn(triangle(width, width * 0.38, flap), 180), 0, 0],
    centredAt(heart(width * 0.16, { fill: seal }), width / 2, width * 0.37),
  ]);
