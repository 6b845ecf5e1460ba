/*
 * Builds small pictures as blocks of the layout language, ready to be stacked or scattered like a
 * text. Most measures are shares of the width that is passed in, so a picture scales as a whole,
 * while some corner radii, outlines and gaps are fixed. Parts are placed in a box, laid over each
 * other or given as paths on a grid of their own. Their order matters: what comes later lies on
 * top and hides the seams of what came before. Nothing is kept between calls.
 */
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
  rect,
  scatter,
  shape,
  shield,
  sketch,
  type Stroke,
  text,
  triangle,
  turn,
  vstack,
} from '../dsl/index.ts';
import { alongEdge, centredAt, inBox, inTurn, ringOf } from './around.ts';

const WHITE = '#ffffff';

/** Two rings that hold each other, one with a stone. */
export function rings(across: number, gold: string, stone: string): Block {
  // The same block serves for both rings. At 100 across each is 56 wide, and they span 2 to 58 and
  // 42 to 98, so they overlap by 16.
  const ring = circle(across * 0.56, { fill: null, stroke: line(gold, across * 0.045) });
  const gem = over(
    lozenge(across * 0.17, { fill: stone }),
    lozenge(across * 0.08, { fill: WHITE, opacity: 0.5 }),
  );
  // The first ring runs from 0.02 to 0.58, so its middle is at 0.3. The gem takes that as its own
  // middle and sits on the ring's top edge, at 0.12.
  return inBox(across, across * 0.7, [
    [ring, across * 0.02, across * 0.12],
    [ring, across * 0.42, across * 0.12],
    centredAt(gem, across * 0.3, across * 0.09),
  ]);
}

/** Pencils that stand side by side, points up. */
export function pencils(width: number, lengths: readonly number[], fills: readonly string[]): Block {
  // One pencil's share of the width: 0.86 of it is wood and 0.14 the gap to the next. With no gap
  // after the last, four pencils in 400 come to 386.
  const across = width / lengths.length;
  // The point takes 1.1 shares off the length and the shaft gets the rest, so a length must be
  // more than 1.1 shares. The lead is lifted by (1.1 - 0.38) / 2 = 0.36, which brings its tip
  // level with the tip of the wood.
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
export function cap(across: number, cloth: string, band: string, tassel: string): Block {
  // The band comes first so that the board hides its upper part. An inner radius of 0.7071, the
  // cosine of 45 degrees, puts the star's inner corners on the straight lines between its four
  // points, which makes a plain rhombus. The cord runs from the middle to 0.5 + 0.363 = 0.863,
  // exactly the outer edge of the hanging part at 0.845 + 0.018.
  return inBox(across, across * 0.66, [
    [shield(across * 0.52, across * 0.34, { fill: band }), across * 0.24, across * 0.28],
    [shape('board', across, across * 0.46, { fill: cloth, points: 4, inner: 0.7071 }), 0, 0],
    [rect(across * 0.363, across * 0.018, { fill: tassel }), across * 0.5, across * 0.222],
    [rect(across * 0.018, across * 0.3, { fill: tassel }), across * 0.845, across * 0.222],
    [shape('leaf', across * 0.06, across * 0.16, { fill: tassel }), across * 0.824, across * 0.5],
    centredAt(circle(across * 0.05, { fill: tassel }), across * 0.5, across * 0.23),
  ]);
}

/** A striped awning that goes on beyond both ends. */
export function awning(width: number, height: number, fills: readonly [string, string], stripes = 9): Block {
  const across = width / stripes;
  // A stripe's rectangle stops at the middle of its circle, so only the lower half of the circle
  // shows as a scallop. With 900 by 200 and nine stripes, the circle spans 100 to 200 and the
  // rectangle ends at 150.
  return alongEdge(width, height, stripes, (index) => [
    [circle(across, { fill: inTurn(fills, index) }), index * across, height - across],
    [rect(across, height - across / 2, { fill: inTurn(fills, index) }), index * across, 0],
  ]);
}

/** A full mug with hearts for steam. */
export function cup(across: number, fill: string, steam: string): Block {
  // The handle is drawn before the body, which covers its ends: they start at 136 and the body
  // reaches 146. The rim is the same path twice, the second time in thin white, so that it is a
  // lighter tone of whatever fill is given.
  const mug = sketch(
    'cup',
    across,
    [200, 210],
    [
      [
        'M 136 96 L 150 96 C 208 96 208 178 150 178 L 136 178 L 136 159 L 149 159 C 180 159 180 115 149 115 L 136 115 z',
        fill,
      ],
      ['M 14 84 L 146 84 L 146 172 Q 146 206 112 206 L 48 206 Q 14 206 14 172 z', fill],
      [
        'M 28 112 Q 28 106 34 106 Q 40 106 40 112 L 40 164 Q 40 170 34 170 Q 28 170 28 164 z',
        WHITE,
        { opacity: 0.35 },
      ],
      ['M 14 84 C 14 66 146 66 146 84 C 146 102 14 102 14 84 z', fill],
      ['M 14 84 C 14 66 146 66 146 84 C 146 102 14 102 14 84 z', WHITE, { opacity: 0.35 }],
      ['M 25 84.5 C 25 72 135 72 135 84.5 C 135 97 25 97 25 84.5 z', '#5a3421'],
    ],
  );
  // The hearts use the empty top of the grid, above the rim.
  return scatter(mug, [
    centredAt(heart(across * 0.16, { fill: steam }), across * 0.31, across * 0.22),
    centredAt(heart(across * 0.12, { fill: steam }), across * 0.5, across * 0.08),
  ]);
}

/** Two sticking plasters, crossed. */
export function plasters(across: number, skin: string, pad: string): Block {
  // Three dots and two gaps make 0.06 + 0.07 = 0.13, about half the pad's side. The rows below use
  // the same gap, which keeps the grid square.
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
  // Both turned blocks have the same size, so their middles meet. The cross is narrower than the
  // plaster is long: 200 gives (200 + 54) * 0.7071, about 180.
  return over(turn(plaster, 45), turn(plaster, -45));
}

/** A stripe across a tie that gets wider downwards: it ends at both edges. */
function stripeAt(y: number, fill: string): Stroke {
  const [thickness, fall] = [5, 5];
  // Half the tie's width at a height, following the edges of the tie's body: 4.5 at 28 and about
  // 11.5 at 80. It holds only between those heights, so a stripe, which reaches 10 below its y,
  // may start at 70 at the latest.
  const half = (down: number) => 4.5 + (down - 28) * 0.135;
  const corner = (side: number, down: number) => `${50 + side * half(down)} ${down}`;
  // The corners go round the stripe in order, or its outline would cross itself. For y = 36 the
  // right one is at 55.58 and the left one, 5 lower, at 43.745.
  const ends = [
    corner(-1, y + fall),
    corner(1, y),
    corner(1, y + thickness),
    corner(-1, y + fall + thickness),
  ];
  return [`M ${ends.join(' L ')} z`, fill];
}

/** An open collar with its tie. */
export const tie = (width: number, cloth: string, stripe: string, shirt: string): Block =>
  sketch(
    'tie',
    width,
    [100, 93],
    [
      ['M 27 0 L 73 0 L 50 20 z', '#c9d3dc'],
      ['M 45.5 28 L 54.5 28 L 61.5 80 L 50 93 L 38.5 80 z', cloth],
      ...[36, 50, 64].map((y) => stripeAt(y, stripe)),
      ['M 45.5 28 L 54.5 28 L 55 31.5 Q 50 34 45 31.5 z', '#000000', { opacity: 0.25 }],
      ['M 41 17 L 59 17 L 55.5 28.5 Q 50 31 44.5 28.5 z', cloth],
      ['M 27 0 L 50 16 L 35 40 L 11 13 L 19 0 z', shirt],
      ['M 73 0 L 50 16 L 65 40 L 89 13 L 81 0 z', shirt],
    ],
  );

/** A clock that has lost its hands. */
export const idleClock = (across: number, rim: string, face: string, ink: string): Block =>
  over(
    over(circle(across, { fill: rim }), circle(across * 0.87, { fill: face })),
    ringOf(across * 0.82, 12, (hour) =>
      rect(across * 0.02, across * (hour % 3 ? 0.03 : 0.055), { fill: ink, radius: 4 }),
    ),
  );

/** A plate between fork and knife. */
export function plate(across: number, rim: string, silver: string): Block {
  const prong = rect(across * 0.022, across * 0.24, { fill: silver, radius: 6 });
  // Three prongs and two gaps make 0.066 + 0.052 = 0.118, the width of the bar that joins them.
  // Fork and knife are both 0.79 high, so change their parts together.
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
  // The given size is the dish alone; the whole row is 1.348 times as wide.
  return hstack([fork, gap(across * 0.07), dish, gap(across * 0.09), knife]);
}

/** A leaf of a calendar with a heart on one day. */
export function calendar(across: number, head: string, ink: string, month: string, font: string): Block {
  // Index 18 is 2 * 7 + 4, the fifth day of the third week. The empty gap gives a small dot a full
  // cell, without which the columns would not line up.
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
  // Seven cells of 0.12 make 0.84, which leaves 0.08 on both sides. The gap between weeks does not
  // scale, so the five rows stay on the sheet only from about 340 across.
  return inBox(across, across * 0.98, [
    [sheet, 0, 0],
    [top, 0, 0],
    [vstack(weeks, { gap: 10 }), across * 0.08, across * 0.31],
  ]);
}

/** A house with a lit window. */
export function house(across: number, wall: string, roof: string, door: string, light: string): Block {
  // The first piece ends at 0.34, below the slope of the roof there, so the roof must come after
  // it to hide its foot. The wall likewise starts 0.02 above the roof's lower edge. The window's
  // bars take the wall's colour and cross at its middle, 0.68 and 0.7.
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
