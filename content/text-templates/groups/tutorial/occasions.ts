/*
 * Draws posters for feasts, sales and events, and lists them for the group in index.ts. Each
 * builder picks its colours, prepares repeated pieces as arrays, and hands `page` a list of placed
 * blocks in which later ones cover earlier ones. Scattered ornaments go through `strewn`, which
 * turns rows of x, y and size into centred blocks; the size is all that its `make` callback
 * learns, so some callers derive colour or tilt from it. Positions are plain page coordinates, so
 * pieces that touch depend on numbers that must be changed together. Builders keep no state
 * between them.
 */
import {
  ends,
  balanced,
  type Block,
  burstShape,
  circle,
  diamond,
  drawing,
  ellipse,
  grad,
  hstack,
  line,
  lineOf,
  over,
  type Placed,
  rect,
  rule,
  sparkle,
  star,
  text,
  turn,
  vrule,
  vstack,
} from '../../dsl/index.ts';
import { alongEdge } from '../../drawings/around.ts';
import { HEIGHT, MIDDLE, one, WIDTH } from './one.ts';
import { at, centred, page } from './page.ts';

/** Small things strewn over a page. */
const strewn = (
  make: (size: number) => Block,
  places: readonly [x: number, y: number, size: number][],
): Placed[] => places.map(([x, y, size]) => centred(make(size), x, y));

function summerSale(): Block {
  const PAPER = '#f6f1e7';
  const RED = '#e0402b';
  const INK = '#1c1c1e';
  // The alignment only arranges the lines inside the block. The caller that passes 'right' also
  // anchors the block by its right edge, at 1010.
  const small = (words: string, align: 'left' | 'right' = 'left') =>
    text(words, 'dm-sans-700', { size: 44, lineHeight: 1.1, color: INK, align });
  // Disc and number share the centre (MIDDLE, 660). The number is fitted to 940 and the disc is
  // 760 wide, so the figures stand out by 90 on each side, and they must come second to stay
  // whole.
  return page(WIDTH, HEIGHT, PAPER, [
    at(small('The big\nsummer sale'), 70, 72),
    at(small('1 – 15 July\nall shops', 'right'), 1010, 72, 1),
    centred(circle(760, { fill: RED }), MIDDLE, 660),
    centred(text('50%', 'archivo-black', { fit: 940, color: INK }), MIDDLE, 660),
    at(
      text('off everything\nthat needs sun', 'dm-sans-700', {
        size: 92,
        lineHeight: 0.98,
        align: 'left',
        color: INK,
      }),
      70,
      1280,
      0,
      1,
    ),
  ]);
}

function quietExhibition(): Block {
  const SAND = '#e9dfd0';
  const CLAY = '#c0694a';
  const NIGHT = '#23303a';
  // The disc covers 70 to 690 across and 90 to 710 down; the dark rectangle starts at (540, 400),
  // so it hides a corner of the disc 150 wide and 310 high. Its right edge, 540 + 470 = 1010, is
  // also the edge of the two right-hand texts. Title and dates are anchored by their lower edges
  // at 1280, so extra lines would grow upwards.
  return page(WIDTH, HEIGHT, SAND, [
    at(circle(620, { fill: CLAY }), 70, 90),
    at(rect(470, 620, { fill: NIGHT }), 540, 400),
    at(
      text('Quiet\nthings', 'italiana', { size: 190, lineHeight: 0.92, align: 'left', color: NIGHT }),
      70,
      1280,
      0,
      1,
    ),
    at(
      text('Ceramics and\npaper', 'tenor-sans', { size: 50, lineHeight: 1.1, align: 'right', color: NIGHT }),
      1010,
      1090,
      1,
    ),
    at(text('3 – 28 March', 'tenor-sans', { size: 50, align: 'right', color: CLAY }), 1010, 1280, 1, 1),
  ]);
}

function longWeekend(): Block {
  const SKY = '#f2a04e';
  const CREAM = '#fff1d6';
  const TEAL = '#17505a';
  // The bars have the colour of the page and so look like gaps in the sun. They grow from 12 to 48
  // high while their tops stay 64 apart, which narrows the strips of sun between them from 52 to
  // 25. At 700 wide they overshoot the 680 sun, so no sliver is left at the sides.
  const bars = [0, 1, 2, 3, 4].map((index): Placed =>
    at(rect(700, 12 + index * 9, { fill: SKY }), 190, 560 + index * 64),
  );
  // The sun must come before the bars that cut it. It ends at 860 and the last bar at 864, both
  // above the sea, which starts at 900.
  return page(WIDTH, HEIGHT, SKY, [
    centred(circle(680, { gradient: grad(270, '#fff3cf', '#ffd06b', '#ee6a3c') }), MIDDLE, 520),
    ...bars,
    at(rect(WIDTH, 450, { fill: TEAL }), 0, 900),
    at(text('Long Weekend', 'pacifico', { fit: 920, color: CREAM }), MIDDLE, 985, 0.5),
    at(
      text('THE SEA IS WARM. THE BOSS KNOWS.', 'league-spartan-800', { fit: 860, track: 60, color: SKY }),
      MIDDLE,
      1250,
      0.5,
    ),
  ]);
}

function trickOrTreat(): Block {
  const NIGHT = '#1f1632';
  const MOON = '#f8d77a';
  const ORANGE = '#ff8b2b';
  const stars = strewn(
    (size) => sparkle(size, MOON),
    [
      [120, 180, 50],
      [960, 130, 70],
      [900, 620, 40],
      [110, 700, 60],
      [230, 90, 30],
    ],
  );
  // Craters are placed by page coordinates rather than relative to the moon, so moving the moon
  // means moving all three. They come after it to be seen, and the lettering comes after them; its
  // outline in the night colour parts the orange from the yellow behind.
  return page(WIDTH, HEIGHT, NIGHT, [
    ...stars,
    centred(circle(720, { fill: MOON }), MIDDLE, 470),
    ...strewn(
      (size) => circle(size, { fill: '#eec45f' }),
      [
        [390, 250, 110],
        [690, 330, 70],
        [620, 200, 46],
      ],
    ),
    centred(
      text('TRICK\nOR\nTREAT', 'creepster', {
        size: 270,
        lineHeight: 0.84,
        color: ORANGE,
        stroke: line(NIGHT, 14),
      }),
      MIDDLE,
      560,
    ),
    at(text('31 October, from dusk', 'special-elite', { size: 66, color: ORANGE }), MIDDLE, 1090, 0.5),
    at(
      text('The lit house on Mill Lane.\nBring a bag and a good scream.', 'special-elite', {
        size: 46,
        lineHeight: 1.15,
        color: MOON,
      }),
      MIDDLE,
      1190,
      0.5,
    ),
  ]);
}

function gameDay(): Block {
  const BLUE = '#0d2c6b';
  const LIME = '#c8f135';
  const WHITE = '#ffffff';
  // DAY has fewer letters than GAME, so fitting it to the same 920 calls for a larger size. The
  // cap of 650 limits its height, because the row with the teams starts at 1120, only 620 below
  // the top of the word.
  return page(WIDTH, HEIGHT, BLUE, [
    at(text('GAME', 'anton', { fit: 920, color: WHITE }), MIDDLE, 80, 0.5),
    at(text('DAY', 'anton', { fit: 920, maxSize: 650, color: LIME }), MIDDLE, 500, 0.5),
    at(
      hstack(
        [
          text('FOXES', 'anton', { size: 110, color: WHITE }),
          text('vs', 'oswald-400', { size: 70, color: LIME }),
          text('OTTERS', 'anton', { size: 110, color: WHITE }),
        ],
        { gap: 40 },
      ),
      MIDDLE,
      1120,
      0.5,
    ),
    at(
      text('SATURDAY, 3 PM · RIVER FIELD', 'oswald-400', { size: 50, track: 40, color: WHITE }),
      MIDDLE,
      1260,
      0.5,
    ),
  ]);
}

function morningRun(): Block {
  const CORAL = '#ff5a3c';
  const INK = '#191a1f';
  const WHITE = '#ffffff';
  // Everything below the big word starts at the left edge 70. The last two lines are separate
  // blocks, 65 apart at size 48, so a change of size needs a new distance as well.
  return page(WIDTH, HEIGHT, CORAL, [
    at(text('RUN', 'rubik-mono-one', { fit: 940, color: INK }), MIDDLE, 90, 0.5),
    at(
      text('before\nthe town\nwakes up', 'raleway-800', {
        size: 168,
        lineHeight: 0.95,
        align: 'left',
        color: WHITE,
      }),
      70,
      540,
    ),
    at(
      text('Tuesdays at six, by the bridge', 'raleway-800', { size: 48, align: 'left', color: INK }),
      70,
      1190,
    ),
    at(text('Slow runners get there, too', 'raleway-800', { size: 48, align: 'left', color: INK }), 70, 1255),
  ]);
}

function goldenYear(): Block {
  const BLACK = '#101012';
  const PALE = '#f4dfa4';
  // Light and dark stops take turns, which gives the figures several bands of shine, as on
  // polished metal, where two stops would give one plain fade.
  const gold = grad(270, '#fbeeb8', '#d19a36', '#f7df98', '#a8711d');
  const sparks = strewn(
    (size) => sparkle(size, PALE),
    [
      [150, 190, 70],
      [900, 240, 100],
      [970, 950, 60],
      [120, 1010, 90],
      [330, 120, 34],
      [760, 110, 40],
    ],
  );
  // The year is split into two texts in a stack, each given the gradient for itself. The closing
  // line gets a wrap width of 800 instead of fixed line breaks, so its wording can change without
  // setting the breaks anew.
  return page(WIDTH, HEIGHT, BLACK, [
    ...sparks,
    at(text('HAPPY NEW YEAR', 'cinzel-500', { fit: 760, track: 120, color: PALE }), MIDDLE, 290, 0.5),
    at(
      vstack(
        ['20', '27'].map((half) => text(half, 'abril-fatface', { size: 420, gradient: gold })),
        { gap: 40 },
      ),
      MIDDLE,
      420,
      0.5,
    ),
    at(
      balanced('Doors at nine, kisses at twelve, soup at two', 'cinzel-500', {
        size: 46,
        wrap: 800,
        lineHeight: 1.15,
        color: PALE,
      }),
      MIDDLE,
      1170,
      0.5,
    ),
  ]);
}

function birthdayBlocks(): Block {
  // Colours are matched to the words by index, so there must be at least as many colours as words.
  // The `!` further down only quiets the type check and would let an undefined colour through.
  const colors = ['#ffcf3f', '#5ad1c8', '#ff7eb0', '#ffffff'];
  // Words of different length are fitted to one width, so a short one such as DAY would grow much
  // taller than the others; `maxSize` stops that and keeps the stack above the banner at 960.
  const letter = (words: string, color: string) =>
    text(words, 'titan-one', {
      fit: 900,
      maxSize: 330,
      color,
      shadow: { color: '#3a1c78', angle: 45, distance: 18, blur: 0 },
    });
  // The pale discs come first to stay behind the letters. Pill and words are joined by `over`
  // before `turn`, so they tilt as one piece; the radius of 70 is half the pill's height and
  // rounds its ends fully.
  return page(WIDTH, HEIGHT, '#6a3fd0', [
    ...strewn(
      (size) => circle(size, { fill: '#8059e0' }),
      [
        [140, 150, 160],
        [930, 420, 220],
        [160, 900, 240],
        [900, 1130, 170],
      ],
    ),
    at(
      vstack(
        ['HAPPY', 'BIRTH', 'DAY'].map((words, index) => letter(words, colors[index]!)),
        { gap: 56 },
      ),
      MIDDLE,
      120,
      0.5,
    ),
    at(
      turn(
        over(
          rect(760, 140, { fill: '#ffffff', radius: 70 }),
          text('Mia turns nine!', 'fredoka-600', { size: 84, color: '#6a3fd0' }),
        ),
        -4,
      ),
      MIDDLE,
      960,
      0.5,
    ),
    at(
      text('Saturday at three · trampolines & cake', 'fredoka-600', { fit: 860, color: '#ffffff' }),
      MIDDLE,
      1230,
      0.5,
    ),
  ]);
}

function openLate(): Block {
  const WALL = '#17131f';
  const PINK = '#ff5fa8';
  const BLUE = '#5fe3ff';
  const YELLOW = '#ffe45e';
  // With a distance of 0 the shadow stays right behind its shape and the blur spreads it to all
  // sides as a halo, so the angle makes no difference.
  const glow = (color: string, blur = 34) => ({ color, angle: 0, distance: 0, blur });
  // The null fill keeps the tube an outline, so the inner tube, the wall and the words are not
  // painted over.
  const tube = (across: number, upright: number, color: string) =>
    rect(across, upright, { fill: null, radius: 90, stroke: line(color, 12), shadow: glow(color) });
  const lit = (words: string, font: string, fit: number, color: string) =>
    text(words, font, { fit, color, shadow: glow(color) });
  // Both tubes share one centre, and the inner is smaller by 70 each way, so they run 35 apart all
  // round. Less the stroke of 12, that leaves 23 of dark wall between them. The three lit texts
  // are fitted to 560 to form an even column inside. The last line stands below the outer tube,
  // which ends at 600 + 470 = 1070, and has no glow.
  return page(WIDTH, HEIGHT, WALL, [
    centred(tube(860, 940, BLUE), MIDDLE, 600),
    centred(tube(790, 870, PINK), MIDDLE, 600),
    at(lit('Open', 'pacifico', 560, PINK), MIDDLE, 270, 0.5),
    at(lit('LATE', 'righteous', 560, YELLOW), MIDDLE, 610, 0.5),
    at(lit('noodles & karaoke', 'righteous', 560, BLUE), MIDDLE, 890, 0.5),
    at(
      text('EVERY NIGHT UNTIL TWO', 'righteous', { fit: 700, track: 60, color: '#e9e2f5' }),
      MIDDLE,
      1200,
      0.5,
    ),
  ]);
}

function gradParty(): Block {
  const NAVY = '#16294d';
  const GOLD = '#f0bf4c';
  const WHITE = '#ffffff';
  // The size decides everything about a scrap: its height, its colour and its tilt. Size 50 gives
  // a strip of 50 by 20, gold because 50 % 4 is 2, turned by 150 degrees; size 44 divides by 4 and
  // so comes out coral, turned by 132. Changing a size by one can therefore change the colour too.
  const confetti = strewn(
    (size) => turn(rect(size, size * 0.4, { fill: size % 4 ? GOLD : '#e86a5c' }), size * 3),
    [
      [110, 130, 50],
      [270, 260, 44],
      [830, 120, 52],
      [970, 300, 45],
      [90, 480, 46],
      [1000, 560, 48],
      [560, 90, 42],
    ],
  );
  // The rule is 860 wide to match the fitted line above it, so the two widths belong together.
  return page(WIDTH, HEIGHT, NAVY, [
    ...confetti,
    at(text('Hats', 'shrikhand', { fit: 760, color: GOLD }), MIDDLE, 170, 0.5),
    at(text('off!', 'shrikhand', { fit: 640, color: WHITE }), MIDDLE, 500, 0.5),
    at(text('GRADUATION PARTY', 'league-spartan-800', { fit: 860, color: GOLD }), MIDDLE, 960, 0.5),
    at(rule(860, 6, WHITE), MIDDLE, 1070, 0.5),
    at(
      text(
        'Leo made it, and so did his parents.\nSaturday, 10 July, from four o’clock',
        'league-spartan-800',
        { size: 56, lineHeight: 1.2, color: WHITE },
      ),
      MIDDLE,
      1115,
      0.5,
    ),
  ]);
}

function easterBrunch(): Block {
  const GROUND = '#fdf3dc';
  const GREEN = '#2f6b4a';
  // The inner `over` lays a stripe 30 above the egg's middle and the outer one lays another 36
  // below it. An ellipse narrows away from its middle: at those heights this one is about 215 and
  // 213 wide, so the stripes are cut to 206 and 212. A change to the egg's size needs new stripe
  // widths.
  const egg = (color: string, stripe: string) =>
    over(
      over(ellipse(220, 290, { fill: color }), rule(206, 22, stripe), { dy: -30 }),
      rule(212, 22, stripe),
      { dy: 36 },
    );
  // Tilts are picked by index from a list of four. A fifth egg needs a fifth tilt, since the `!`
  // would pass undefined on to `turn`.
  const eggs = [
    ['#f7a6b8', '#ffffff'],
    ['#9bd0e8', '#fff3b0'],
    ['#f6cf5b', '#ffffff'],
    ['#a9d6a0', '#f7a6b8'],
  ].map(([color, stripe], index) => turn(egg(color!, stripe!), [-8, 6, -5, 9][index]!));
  // The negative gap lets neighbouring eggs' boxes overlap by 14, which draws the tilted eggs
  // closer together.
  return page(WIDTH, HEIGHT, GROUND, [
    centred(hstack(eggs, { gap: -14 }), MIDDLE, 300),
    at(text('Easter', 'caprasimo', { fit: 860, color: GREEN }), MIDDLE, 530, 0.5),
    at(text('brunch', 'caprasimo', { fit: 620, color: '#d9647e' }), MIDDLE, 800, 0.5),
    at(text('SUNDAY AT TEN', 'quicksand-500', { size: 66, track: 100, color: GREEN }), MIDDLE, 1050, 0.5),
    at(
      balanced('Egg hunt for the small ones, coffee for the others', 'quicksand-500', {
        size: 50,
        wrap: 760,
        lineHeight: 1.15,
        color: GREEN,
      }),
      MIDDLE,
      1150,
      0.5,
    ),
  ]);
}

function harvestTable(): Block {
  const RUST = '#8f3b1b';
  const CREAM = '#fbeed3';
  const MUSTARD = '#eab04a';
  // Each dish is its own text, so the stack's gap of 56 separates dishes; as one text they would
  // be spaced by line height.
  const list = ['Pumpkin soup', 'Turkey, or a very good pie', 'Apple cake, twice'].map((each) =>
    text(each, 'lora-italic', { size: 60, color: CREAM }),
  );
  // The thin frame lies 20 inside the thick one on every side: it starts 20 further in and is 40
  // smaller both ways. Change the positions and sizes together, or the border becomes uneven.
  return page(WIDTH, HEIGHT, RUST, [
    at(rect(960, 1230, { fill: null, stroke: line(MUSTARD, 6) }), 60, 60),
    at(rect(920, 1190, { fill: null, stroke: line(MUSTARD, 2) }), 80, 80),
    at(text('Happy', 'great-vibes', { size: 190, color: MUSTARD }), MIDDLE, 170, 0.5),
    at(text('THANKSGIVING', 'playfair-900', { fit: 800, color: CREAM }), MIDDLE, 390, 0.5),
    at(
      hstack([rule(200, 4, MUSTARD), diamond(34, MUSTARD), rule(200, 4, MUSTARD)], { gap: 24 }),
      MIDDLE,
      560,
      0.5,
    ),
    at(vstack(list, { gap: 56 }), MIDDLE, 670, 0.5),
    at(
      text('Dinner is at four.\nThere is a chair for you.', 'playfair-900', {
        size: 60,
        lineHeight: 1.1,
        color: MUSTARD,
      }),
      MIDDLE,
      1040,
      0.5,
    ),
  ]);
}

function closedForSummer(): Block {
  const YELLOW = '#ffd23f';
  const INK = '#20242b';
  const WHITE = '#ffffff';
  // Burst and words share the centre at 480, and the burst of 820 reaches down to 890, which
  // leaves 60 before the dark panel. Its colour is close to the page's, so it stays in the
  // background.
  return page(WIDTH, HEIGHT, YELLOW, [
    centred(burstShape(820, '#ffbe0b', 24, 0.86), MIDDLE, 480),
    centred(text('we’re\nclosed', 'fredoka-600', { size: 270, lineHeight: 0.88, color: INK }), MIDDLE, 480),
    at(
      over(
        rect(900, 130, { fill: INK, radius: 20 }),
        text('1 – 21 August', 'fredoka-600', { size: 84, color: WHITE }),
      ),
      MIDDLE,
      950,
      0.5,
    ),
    at(
      text('We have gone to the lake.\nThe plants are with Mrs Bell.', 'fredoka-600', {
        size: 54,
        lineHeight: 1.15,
        color: INK,
      }),
      MIDDLE,
      1140,
      0.5,
    ),
  ]);
}

function yardSale(): Block {
  const GREEN = '#1e5b45';
  const CREAM = '#fff3d9';
  const RED = '#ee4b32';
  // The green field ends at 860, and the arrow and both texts below it are placed on the cream
  // part. The arrow is a character, not a shape, so the font named for it must contain that sign.
  return page(WIDTH, HEIGHT, CREAM, [
    at(rect(WIDTH, 860, { fill: GREEN }), 0, 0),
    at(text('YARD', 'bowlby-one', { fit: 940, color: CREAM }), MIDDLE, 90, 0.5),
    at(text('SALE', 'bowlby-one', { fit: 940, color: '#ffc93c' }), MIDDLE, 450, 0.5),
    at(text('→', 'montserrat-600', { size: 420, color: RED }), 70, 960),
    at(
      text('Saturday\n8 to noon', 'bowlby-one', { size: 88, lineHeight: 1, align: 'left', color: GREEN }),
      540,
      920,
    ),
    at(
      text('Lamps, books, one\nbrave armchair', 'dm-sans-700', {
        size: 50,
        lineHeight: 1.1,
        align: 'left',
        color: GREEN,
      }),
      540,
      1165,
    ),
  ]);
}

function weddingWelcome(): Block {
  const GROUND = '#f7f4ec';
  const SAGE = '#4d6350';
  const GOLD = '#a8853e';
  // Each radius is half its rectangle's width, so the top and bottom become half circles. The
  // outlines stay 20 apart all round because both curves turn at the same heights, 540 and 810.
  // Text above or below that straight part has less room: at 380 the inner outline is about 841
  // wide, and at 1090 only about 705, so longer words there could run into it.
  return page(WIDTH, HEIGHT, GROUND, [
    at(rect(940, 1210, { fill: null, radius: 470, stroke: line(GOLD, 4) }), 70, 70),
    at(rect(900, 1170, { fill: null, radius: 450, stroke: line(SAGE, 2) }), 90, 90),
    at(
      text('WELCOME TO THE WEDDING OF', 'tenor-sans', { size: 40, track: 120, color: SAGE }),
      MIDDLE,
      380,
      0.5,
    ),
    at(text('Clara', 'alex-brush', { size: 250, color: SAGE }), MIDDLE, 470, 0.5),
    at(text('&', 'cormorant-italic', { size: 130, color: GOLD }), MIDDLE, 710, 0.5),
    at(text('Jonas', 'alex-brush', { size: 250, color: SAGE }), MIDDLE, 810, 0.5),
    at(text('12 JUNE 2027', 'tenor-sans', { size: 48, track: 160, color: GOLD }), MIDDLE, 1090, 0.5),
  ]);
}

function babyShower(): Block {
  const SKY = '#d8ebf5';
  const CREAM = '#fffaf0';
  const NAVY = '#35557a';
  const PEACH = '#d9704a';
  const drops = strewn(
    (size) => star(size, '#f6d27a'),
    [
      [180, 210, 70],
      [890, 180, 90],
      [960, 420, 50],
      [120, 470, 54],
    ],
  );
  // The crescent is a cream disc partly hidden by an equal disc 74 to the right and 40 higher. The
  // second must have the page colour and come right after the first. Strokes in a text's own
  // colour only make its letters heavier.
  return page(WIDTH, HEIGHT, SKY, [
    ...drops,
    centred(circle(300, { fill: CREAM }), MIDDLE, 290),
    centred(circle(300, { fill: SKY }), MIDDLE + 74, 250),
    at(text('Hello,', 'satisfy', { size: 170, color: PEACH, stroke: line(PEACH, 2) }), MIDDLE, 500, 0.5),
    at(text('little one', 'satisfy', { fit: 820, color: NAVY }), MIDDLE, 680, 0.5),
    at(
      text('BABY SHOWER FOR ANNA', 'josefin-sans-300', {
        fit: 800,
        track: 60,
        color: NAVY,
        stroke: line(NAVY, 1),
      }),
      MIDDLE,
      960,
      0.5,
    ),
    at(
      over(
        rect(640, 110, { fill: NAVY, radius: 55 }),
        text('Sunday, 9 May, 2 pm', 'josefin-sans-300', { size: 60, color: CREAM, stroke: line(CREAM, 1) }),
      ),
      MIDDLE,
      1080,
      0.5,
    ),
  ]);
}

function liveMusic(): Block {
  const BLACK = '#16120f';
  const WHITE = '#f7efe2';
  const RED = '#e8442e';
  // Fourteen bars of 44 with gaps of 24 make 14 * 44 + 13 * 24 = 928 across, so another bar would
  // bring the row to 996. The radius is half the bar's width, for round ends.
  const bars = [5, 9, 14, 8, 17, 11, 20, 13, 18, 9, 15, 7, 11, 5].map((height) =>
    rect(44, height * 21, { fill: RED, radius: 22 }),
  );
  // The tallest bar is 20 * 21 = 420, so around 370 the row spans 160 to 580 and stays above the
  // title at 660. The upright rule at 610 parts two blocks set separately at 70 and 650; a longer
  // band name could run into it.
  return page(WIDTH, HEIGHT, BLACK, [
    centred(hstack(bars, { gap: 24 }), MIDDLE, 370),
    at(text('LIVE MUSIC', 'bebas-neue', { fit: 940, color: WHITE }), MIDDLE, 660, 0.5),
    at(vrule(250, 5, RED), 610, 1020),
    at(
      text('The Kitchen Band\nTwo Left Shoes\nGrandpa’s Radio', 'barlow-condensed-600', {
        size: 76,
        lineHeight: 1.12,
        align: 'left',
        color: WHITE,
      }),
      70,
      1020,
    ),
    at(
      text('FRI 9 PM\nBAR NINO', 'bebas-neue', { size: 120, lineHeight: 0.95, align: 'left', color: RED }),
      650,
      1030,
    ),
  ]);
}

function coffeeMenu(): Block {
  const GROUND = '#f3e7d5';
  const BROWN = '#4a2c1a';
  const CLAY = '#b5633a';
  // Prices are strings, since one of them is a word and the others keep their final zero.
  const rows = [
    ['Espresso', '2.20'],
    ['Flat white', '3.60'],
    ['Filter, refilled', '3.00'],
    ['Hot chocolate', '3.80'],
    ['Advice', 'free'],
  ].map(([name, price]) => {
    // The row and the rule under it use the same 840, so the name starts and the price ends
    // exactly where the rule does.
    const row = ends(lineOf(name!, 'lora', 64, BROWN), lineOf(price!, 'lora', 64, CLAY), 840);
    return vstack([row, rule(840, 3, '#d7bfa3')], { gap: 32 });
  });
  // The gap of 33 between entries nearly equals the 32 inside each, so every rule lies about
  // midway between two lines of text.
  return page(WIDTH, HEIGHT, GROUND, [
    at(text('Good', 'lobster', { size: 190, color: CLAY }), MIDDLE, 110, 0.5),
    at(text('Coffee', 'lobster', { fit: 780, color: BROWN }), MIDDLE, 270, 0.5),
    at(vstack(rows, { gap: 33 }), MIDDLE, 668, 0.5),
    at(
      text('Biscuits sit by the till and hope for you.', 'lora', { size: 44, color: BROWN }),
      MIDDLE,
      1260,
      0.5,
    ),
  ]);
}

function christmasMarket(): Block {
  const GREEN = '#12402f';
  const RED = '#d8392b';
  const CREAM = '#fff4dc';
  // The low last ratio makes deep, narrow points, so the bursts look like snowflakes. Their green
  // is near that of the page and keeps them quiet behind the title.
  const flakes = strewn(
    (size) => burstShape(size, '#2c6a50', 8, 0.25),
    [
      [140, 160, 130],
      [930, 130, 170],
      [90, 620, 110],
      [990, 700, 130],
      [200, 1200, 150],
      [880, 1230, 110],
    ],
  );
  // MARKET is fitted to 800 inside a bar of 900, which leaves 50 at either end.
  return page(WIDTH, HEIGHT, GREEN, [
    ...flakes,
    at(text('Christmas', 'kaushan-script', { fit: 860, color: CREAM }), MIDDLE, 240, 0.5),
    at(
      over(rect(900, 270, { fill: RED }), text('MARKET', 'bevan', { fit: 800, color: CREAM })),
      MIDDLE,
      560,
      0.5,
    ),
    at(
      text('Candles, cinnamon & cold feet', 'kaushan-script', { size: 70, color: '#f2c868' }),
      MIDDLE,
      900,
      0.5,
    ),
    at(
      text('1 – 23 DECEMBER\nTOWN SQUARE', 'bevan', { size: 60, lineHeight: 1.2, color: CREAM }),
      MIDDLE,
      1030,
      0.5,
    ),
  ]);
}

function bookSwap(): Block {
  const BLUE = '#2d4fa2';
  const CREAM = '#fff6e6';
  // The widths add up to 790, and seven gaps of 10 make the row 860, inside the shelf of 940. Keep
  // that sum in view when adding a book.
  const spines: [width: number, height: number, color: string][] = [
    [90, 420, '#f2b134'],
    [120, 480, '#e8583d'],
    [70, 380, '#fff6e6'],
    [110, 450, '#3fa796'],
    [80, 500, '#f39aae'],
    [130, 410, '#f2b134'],
    [90, 470, '#e8583d'],
    [100, 430, '#fff6e6'],
  ];
  // The band is 30 narrower than its book, and its offset grows with the height, so it sits 16%
  // below the top of each spine: on the book of 500 it is moved up by 170 and lies 80 from the
  // top.
  const books = spines.map(([width, height, color]) =>
    over(rect(width, height, { fill: color, radius: 8 }), rule(width - 30, 10, BLUE), { dy: -height * 0.34 }),
  );
  // Books are aligned by their feet and the row is anchored by its lower edge at 1260, exactly
  // where the shelf begins. Move both together. The tallest book reaches up to 760, below the line
  // of text at 620.
  return page(WIDTH, HEIGHT, BLUE, [
    at(
      text('Take one,\nleave one', 'dm-serif-display', { fit: 900, lineHeight: 0.92, color: CREAM }),
      MIDDLE,
      120,
      0.5,
    ),
    at(text('Book swap in the old phone box', 'work-sans-500', { fit: 820, color: CREAM }), MIDDLE, 620, 0.5),
    at(hstack(books, { gap: 10, align: 'bottom' }), MIDDLE, 1260, 0.5, 1),
    at(rect(940, 26, { fill: CREAM, radius: 6 }), 70, 1260),
  ]);
}

function nowHiring(): Block {
  const GREEN = '#1f7a5c';
  const CREAM = '#fff4df';
  const INK = '#14231d';
  // Dot and words form one row each. The rows differ in length, so the stack below aligns them
  // left to keep the dots in one column.
  const rows = ['a baker who hums', 'a waiter with warm hands', 'somebody for the plants'].map((job) =>
    hstack(
      [
        circle(30, { fill: '#ffc93c' }),
        text(job, 'work-sans-500', { size: 62, align: 'left', color: CREAM }),
      ],
      {
        gap: 30,
      },
    ),
  );
  // The cream panel runs from 1070 to 1270, so its text is centred at 1170. Panel, headings and
  // rows share the left edge 80.
  return page(WIDTH, HEIGHT, GREEN, [
    at(text('We’re', 'caprasimo', { size: 190, align: 'left', color: CREAM }), 80, 100),
    at(text('hiring!', 'caprasimo', { fit: 900, align: 'left', color: '#ffc93c' }), 80, 290),
    at(vstack(rows, { gap: 50, align: 'left' }), 80, 700),
    at(rect(920, 200, { fill: CREAM, radius: 30 }), 80, 1070),
    centred(text('Come in and ask for Lou', 'caprasimo', { fit: 780, color: INK }), MIDDLE, 1170),
  ]);
}

function backyardBarbecue(): Block {
  const RED = '#c23b22';
  const CREAM = '#fff1d8';
  const INK = '#2a1410';
  const SQUARE = 96;
  // Each of the six columns is two squares wide and gives one cream square per row; the middle row
  // is shifted by one square, which makes the check. Column 0 gives x = -48, 48, -48 for its three
  // rows, and column 1 gives 144, 240, 144. The half square taken off starts the pattern before
  // the edge instead of on it.
  const cloth = alongEdge(WIDTH, 3 * SQUARE, 6, (column) =>
    [0, 1, 2].map((row) => [
      rect(SQUARE, SQUARE, { fill: CREAM }),
      (2 * column + (row % 2)) * SQUARE - SQUARE / 2,
      row * SQUARE,
    ]),
  );
  // Only cream squares are drawn, and the red ones are the ground showing between them. The ground
  // is 286 high and the squares reach 288; as the page is cream too, the cloth seems to end with
  // the red.
  const table = drawing(over(rect(WIDTH, 3 * SQUARE - 2, { fill: RED }), cloth));
  return page(WIDTH, HEIGHT, CREAM, [
    at(table, 0, 0),
    at(text('Backyard', 'lobster', { size: 190, color: RED }), MIDDLE, 340, 0.5),
    at(text('BBQ', 'alfa-slab-one', { fit: 880, color: INK }), MIDDLE, 560, 0.5),
    at(
      over(
        rect(700, 110, { fill: RED, radius: 55 }),
        text('SUNDAY FROM ONE', 'oswald-700', { size: 64, track: 40, color: CREAM }),
      ),
      MIDDLE,
      1000,
      0.5,
    ),
    at(
      text('Bring something for the grill\nand a chair you can carry.', 'oswald-700', {
        size: 56,
        lineHeight: 1.15,
        color: INK,
      }),
      MIDDLE,
      1160,
      0.5,
    ),
  ]);
}

function adoptAFriend(): Block {
  const LILAC = '#d9c8f5';
  const PLUM = '#3f2a6b';
  const WHITE = '#ffffff';
  // Offsets count from the centre of the white disc, (MIDDLE, 390), and mirror each other in x and
  // tilt. The outer toes lie about 199 from it, and half a toe's length adds 75, so they stay
  // inside the disc's radius of 320.
  const toes = [
    [-190, -60, -22],
    [-70, -150, -8],
    [70, -150, 8],
    [190, -60, 22],
  ].map(([x, y, degrees]): Placed =>
    centred(turn(ellipse(110, 150, { fill: PLUM }), degrees!), MIDDLE + x!, 390 + y!),
  );
  // The paw has to follow the disc it stands on. `maxSize` limits the height of the fitted word,
  // as the next line is fixed at 1010.
  return page(WIDTH, HEIGHT, LILAC, [
    centred(circle(640, { fill: WHITE }), MIDDLE, 390),
    ...toes,
    centred(ellipse(280, 230, { fill: PLUM }), MIDDLE, 500),
    at(text('Adopt', 'fredoka-600', { fit: 760, maxSize: 330, color: PLUM }), MIDDLE, 770, 0.5),
    at(text('a friend', 'fredoka-600', { size: 150, color: PLUM }), MIDDLE, 1010, 0.5),
    at(
      text('Open day at the shelter, 6 June.\nThe cats will interview you.', 'quicksand-500', {
        size: 54,
        lineHeight: 1.2,
        color: PLUM,
        stroke: line(PLUM, 1),
      }),
      MIDDLE,
      1185,
      0.5,
    ),
  ]);
}

function fourthOfJuly(): Block {
  const NAVY = '#12295a';
  const RED = '#d3283a';
  const WHITE = '#ffffff';
  const rockets = strewn(
    (size) => burstShape(size, size % 3 ? '#ffd05a' : WHITE, 12, 0.18),
    [
      [210, 220, 250],
      [820, 180, 320],
      [900, 480, 170],
      [140, 500, 140],
    ],
  );
  // Bands as wide as the page are stacked into one drawing, so they can be placed with a single
  // `at`.
  const stripes = drawing(vstack([RED, WHITE, RED].map((fill) => rect(WIDTH, 60, { fill }))));
  // The bursts come first, so the date and title are painted over any rays they meet. The stripes
  // are anchored by their lower edge at HEIGHT and thus stay on the bottom of the page if their
  // number or height changes.
  return page(WIDTH, HEIGHT, NAVY, [
    ...rockets,
    at(text('4th', 'abril-fatface', { fit: 620, maxSize: 420, color: WHITE }), MIDDLE, 380, 0.5),
    at(text('OF JULY', 'abril-fatface', { fit: 760, color: RED, stroke: line(WHITE, 10) }), MIDDLE, 740, 0.5),
    at(text('Picnic at five, fireworks at ten', 'lato-700', { fit: 820, color: WHITE }), MIDDLE, 1020, 0.5),
    at(stripes, 0, HEIGHT, 0, 1),
  ]);
}

/**
 * This order, not that of the functions above, is the order of the posters in the group. Each
 * entry pairs a topic id from index.ts with a builder, passed as a function and not called here,
 * then a title and search words.
 */
export const occasions = [
  one('modern-minimalist', summerSale, 'Summer Sale Poster', ['sale', 'summer', '50% off']),
  one('retro-vintage', longWeekend, 'Long Weekend Poster', ['summer', 'travel']),
  one('creative-typography', birthdayBlocks, 'Birthday Blocks Poster', ['birthday', 'party', 'kids']),
  one('neon-light', openLate, 'Open Late Neon Poster', ['open', 'food', 'music']),
  one('artistic-image', trickOrTreat, 'Trick Or Treat Poster', ['halloween', 'party', 'kids']),
  one('3d-metallic', goldenYear, 'Golden New Year Poster', ['new year', 'party']),
  one('modern-minimalist', weddingWelcome, 'Wedding Welcome Poster', ['wedding', 'welcome']),
  one('sports-streetwear', gameDay, 'Game Day Poster', ['sport']),
  one('artistic-image', easterBrunch, 'Easter Brunch Poster', ['easter', 'food', 'family']),
  one('creative-typography', gradParty, 'Graduation Party Poster', ['graduation', 'party', 'invitation']),
  one('retro-vintage', coffeeMenu, 'Coffee Menu Poster', ['coffee', 'price list', 'price', 'list']),
  one('modern-minimalist', quietExhibition, 'Quiet Exhibition Poster', ['art']),
  one('retro-vintage', harvestTable, 'Thanksgiving Dinner Poster', ['thanksgiving', 'family', 'invitation']),
  one('creative-typography', closedForSummer, 'Closed For Summer Poster', ['closed', 'summer', 'sign']),
  one('sports-streetwear', morningRun, 'Morning Run Poster', ['sport', 'motivation']),
  one('creative-typography', liveMusic, 'Live Music Poster', ['music', 'party']),
  one('artistic-image', babyShower, 'Baby Shower Poster', ['baby', 'invitation']),
  one('retro-vintage', christmasMarket, 'Christmas Market Poster', ['christmas', 'shop']),
  one('creative-typography', yardSale, 'Yard Sale Poster', ['yard sale', 'sale', 'home']),
  one('artistic-image', bookSwap, 'Book Swap Poster', ['school', 'free']),
  one('creative-typography', nowHiring, 'Now Hiring Poster', ['hiring', 'shop']),
  one('retro-vintage', backyardBarbecue, 'Backyard Barbecue Poster', ['food', 'summer', 'bbq']),
  one('artistic-image', adoptAFriend, 'Adopt A Friend Poster', ['pets', 'fundraiser']),
  one('creative-typography', fourthOfJuly, 'Fourth Of July Poster', ['independence day', 'party']),
];
