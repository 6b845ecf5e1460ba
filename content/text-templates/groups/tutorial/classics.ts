/*
 * Draws five whole posters with fixed words, colours and positions. Each draw function takes no
 * arguments: it sets up its colours and small helpers, makes its text blocks, and gives `page` a
 * width, a height, a background and a list of placed blocks. Positions are in page units, so
 * changing the size of a page means moving what is on it. At the end `one` turns each function
 * into a look with a single row, and `classics` collects them.
 */
import {
  balanced,
  type Block,
  burstShape,
  circle,
  hstack,
  over,
  type Placed,
  rect,
  scatter,
  sparkle,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look, type TemplateOptions } from '../../group.ts';
import { at, centred, page, tile } from './page.ts';

/**
 * Shared by all the posters, either as the default of `one` or spread into a longer set of
 * options.
 */
const POSTER: TemplateOptions = { fills: true, topic: 'basic-typography' };

const BLACK = '#151515';
const GOLD = '#c99032';

function greatThings(): Block {
  // The third value is the width the words are fitted to, and x and y are the centre of the line.
  // BEGIN WITH is 940 wide around 540, so it runs from 70 to 1010 and leaves 70 on both sides of
  // the page.
  const lines: [words: string, font: string, width: number, x: number, y: number][] = [
    ['GREAT', 'bodoni-500', 560, 690, 150],
    ['Things', 'pinyon-script', 520, 450, 345],
    ['BEGIN WITH', 'bodoni-500', 940, 540, 560],
    ['One', 'pinyon-script', 330, 420, 768],
    ['SMALL', 'bodoni-500', 760, 560, 975],
    ['Yes', 'pinyon-script', 310, 525, 1205],
  ];
  // Alignment is passed in because the notes hang from opposite edges: text on the right has to be
  // flush right to keep an even margin.
  const note = (words: string, align: 'left' | 'right') =>
    text(words, 'bodoni-500', { size: 48, lineHeight: 0.96, color: GOLD, align });
  const small = (words: string, align: 'left' | 'right') =>
    text(words, 'inter-400', { size: 30, lineHeight: 1.05, color: GOLD, align });
  // Size, then the x and y of the centre. The inner lists are typed as plain number arrays, not
  // tuples, which is why the values need `!` below.
  const stars = [
    [46, 70, 300],
    [40, 90, 900],
    [56, 830, 815],
    [44, 64, 1290],
  ].map(([size, x, y]): Placed => centred(sparkle(size!, GOLD), x!, y!));
  // The final 1 in two of the `at` calls makes x the right edge of the block, so those notes grow
  // inwards from 1030 and 1024 when their words change.
  return page(1080, 1350, BLACK, [
    ...lines.map(([words, font, fit, x, y]): Placed =>
      centred(text(words, font, { fit, color: GOLD }), x, y),
    ),
    at(note('Slowly\nand\nGladly', 'left'), 56, 58),
    at(note('Today\nor\nTuesday', 'right'), 1030, 268, 1),
    at(small('SAY IT\nBEFORE\nBREAKFAST', 'left'), 56, 1130),
    at(small('AND MEAN IT\nUNTIL\nSUPPER', 'right'), 1024, 1206, 1),
    ...stars,
  ]);
}

function ohItIsOn(): Block {
  const SEA = '#4f978a';
  const PEACH = '#fdd5b1';
  const SLATE = '#474e63';
  // With no blur the shadow is a solid second copy of the letters, 70 away, in slate.
  const shadow = { color: SLATE, angle: 135, distance: 70, blur: 0 };
  const words = ['OH,', 'IT', 'IS', 'ON.'].map((word) =>
    text(word, 'poppins-800', { size: 330, color: PEACH, shadow, align: 'left' }),
  );
  // 764 is half of 1528, and the final 0.5 hangs the stack by its middle, so the four words stay
  // centred from top to bottom if their size changes.
  return page(1080, 1528, SEA, [
    at(vstack(words, { gap: 56, align: 'left' }), 250, 764, 0, 0.5),
    centred(burstShape(200, PEACH, 8, 0.22), 150, 120),
    centred(burstShape(150, PEACH, 8, 0.22), 930, 1110),
  ]);
}

function woodType(): Block {
  const RUST = '#e1653b';
  const AQUA = '#5fbdb6';
  const MUSTARD = '#e9c35c';
  const CREAM = '#ece6da';
  const COCOA = '#3b332e';
  const press = (color: string) => ({ color, angle: 135, distance: 7, blur: 0 });
  // Spreading an undefined `pressed` adds nothing, so a word without that argument gets no
  // `shadow` key at all.
  const fitted = (word: string, font: string, fit: number, color: string, pressed?: string) =>
    text(word, font, { fit, color, ...(pressed && { shadow: press(pressed) }) });
  // The two words differ in size and font, so they are aligned on the baseline; aligning their
  // boxes would make one seem to float.
  const pair = hstack(
    [
      text('WILL', 'alfa-slab-one', { size: 112, color: RUST, shadow: press(COCOA) }),
      text('KEEP', 'oswald-700', { size: 96, color: COCOA }),
    ],
    { gap: 18, align: 'baseline' },
  );
  const foot = text('AND TAKE SANDWICHES', 'cinzel-500', { size: 44, track: 120, color: CREAM });
  // The tiles cover the page without gaps. Widths in a row add up to 1080, such as 360 + 720 and
  // 380 + 700, and the row heights 300, 270, 340, 290, 320 and 100 add up to 1620. Resizing one
  // tile means changing its neighbour and the offsets after it.
  return page(1080, 1620, CREAM, [
    at(tile(360, 300, RUST, fitted('YOUR', 'bebas-neue', 292, CREAM)), 0, 0),
    at(tile(720, 300, AQUA, fitted('COMFORT', 'alfa-slab-one', 652, COCOA, CREAM)), 360, 0),
    at(tile(380, 270, CREAM, fitted('ZONE', 'oswald-700', 312, COCOA)), 0, 300),
    at(tile(700, 270, MUSTARD, pair), 380, 300),
    at(tile(1080, 340, AQUA, fitted('Waiting', 'lobster', 892, COCOA, CREAM)), 0, 570),
    at(tile(560, 290, COCOA, fitted('CLIMB', 'bungee-shade', 492, MUSTARD)), 0, 910),
    at(tile(520, 290, RUST, fitted('UP', 'bebas-neue', 240, MUSTARD, COCOA)), 560, 910),
    at(tile(300, 320, MUSTARD, fitted('a', 'pirata-one', 172, COCOA)), 0, 1200),
    at(tile(780, 320, RUST, fitted('MOUNTAIN', 'rubik-mono-one', 712, CREAM, COCOA)), 300, 1200),
    at(tile(1080, 100, COCOA, foot), 0, 1520),
  ]);
}

function oneSmallThought(): Block {
  const TEAL = '#3e8a8e';
  const PAPER = '#fcebdc';
  // All lines share the width 1260, so they form a straight-sided block. Tracking uses up part of
  // that width, which makes the letters of a tracked line smaller.
  const line = (words: string, font: string, track = 0) =>
    text(words, font, { fit: 1260, track, color: TEAL });
  const lines = [
    line('ONE SMALL THOUGHT', 'prata', 60),
    line('BEFORE BREAKFAST', 'oswald-400'),
    line('CAN TURN THE WHOLE DAY', 'jost-300', 160),
    line('INTO A HOLIDAY', 'oswald-400'),
  ];
  // The sheet leaves a teal rim of 44 all round: 1412 + 88 is 1500 and 912 + 88 is 1000. The text
  // is centred on the same page, which leaves 76 of paper on either side of it.
  return page(1500, 1000, TEAL, [
    at(rect(1412, 912, { fill: PAPER }), 44, 44),
    centred(vstack(lines, { gap: 46 }), 750, 500),
  ]);
}

function happyLife(): Block {
  const SKY = '#2a9cea';
  const DEEP = '#1d6fc4';
  const WHITE = '#ffffff';
  const MIST = '#7cc3f4';
  // Three circles on a round-ended bar. Sizes and offsets are all multiplied by `scale`, so the
  // shape stays the same: at 1 the cloud is 330 wide and 180 high, at 1.1 it is 363 by 198. A new
  // part must be scaled in both size and offset.
  const cloud = (scale: number) =>
    scatter(circle(150 * scale, { fill: WHITE }), [
      [circle(110 * scale, { fill: WHITE }), -80 * scale, 50 * scale],
      [circle(120 * scale, { fill: WHITE }), 110 * scale, 30 * scale],
      [rect(330 * scale, 80 * scale, { fill: WHITE, radius: 40 * scale }), -80 * scale, 100 * scale],
    ]);
  const label = text('HEAD UP', 'montserrat-600', { size: 50, track: 180, color: WHITE });
  const side = (words: string) => text(words, 'montserrat-600', { size: 54, color: WHITE });
  const words = balanced(
    'LOOK AT THE CLOUDS. THEY HAVE NOWHERE TO BE, AND THEY ARRIVE EVERY TIME.',
    'inter-400',
    { size: 34, wrap: 860, lineHeight: 1.1, color: WHITE },
  );
  const big = (word: string, fit: number) => text(word, 'archivo-black', { fit, color: WHITE });
  // The layout is built around x = 540, the middle of the page. HAPPY and MIND hang from it by
  // their centres, and the two side words stand 380 to the left and right of it, clear of MIND,
  // which runs from 280 to 800.
  return page(1080, 1350, SKY, [
    centred(over(rect(560, 100, { fill: DEEP, radius: 50 }), label), 540, 150),
    at(big('HAPPY', 900), 540, 255, 0.5),
    at(big('MIND', 520), 540, 500, 0.5),
    centred(side('life'), 160, 580),
    centred(side('2027'), 920, 580),
    at(rect(620, 46, { fill: MIST, radius: 23 }), 120, 860),
    at(rect(520, 40, { fill: MIST, radius: 20 }), 460, 960),
    at(cloud(1.1), 210, 720),
    at(cloud(0.8), 700, 810),
    at(cloud(0.55), 120, 960),
    at(words, 540, 1150, 0.5),
  ]);
}

/** Each of them is a layout of its own. */
const one = (draw: () => Block, name: string, options: TemplateOptions = POSTER) =>
  look(draw, [[name, ['quote', 'motivation', 'poster'], null, options]]);

/**
 * Options given here replace the default of `one` and are not merged with it, so the longer sets
 * spread POSTER first to keep `fills` and `topic`. The `null` that `one` puts in each row stands
 * where other looks have their values, as these functions take none.
 */
export const classics = [
  one(greatThings, 'Great Things Gold Poster', { ...POSTER, layered: true }),
  one(ohItIsOn, 'Oh It Is On Poster'),
  one(woodType, 'Comfort Zone Wood Type Poster', { ...POSTER, isCollage: true }),
  one(oneSmallThought, 'One Small Thought Poster'),
  one(happyLife, 'Happy Mind Happy Life Poster'),
];
