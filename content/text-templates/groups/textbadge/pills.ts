import { type Block, circle, hstack, line, over, pad, rect, scatter, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUSH,
  BROWN,
  GREEN,
  INK,
  MINT,
  NAVY,
  ORANGE,
  PEACH,
  PINK,
  PURPLE,
  RED,
  WHITE,
  YELLOW,
} from './colours.ts';

/** A bar with round ends under words. */
const capsule = (words: Block, across: number, upright: number, fill: string): Block => {
  const height = words.height + upright;
  return over(rect(words.width + across, height, { fill, radius: height / 2 }), words);
};

interface Pill {
  main: string;
  font: string;
  ground: string;
  ink?: string;
  track?: number;
}

/** One word on a pill. */
const drawPill = ({ main, font, ground, ink = WHITE, track = 80 }: Pill): Block =>
  capsule(text(main, font, { size: 110, track, color: ink }), 150, 92, ground);

export const pill = look(drawPill, [
  ['Pill New In', ['new', 'shop'], { main: 'NEW IN', font: 'montserrat-900', ground: PINK }],
  ['Pill Vegan', ['food', 'quality'], { main: 'vegan', font: 'quicksand-500', ground: GREEN, track: 20 }],
  ['Pill Half Off', ['sale', 'price'], { main: '50% OFF', font: 'poppins-800', ground: RED, track: 20 }],
]);

interface Status {
  main: string;
  font: string;
  ground: string;
  dot: string;
  ink?: string;
}

/** A light, and what it says. */
function drawStatus({ main, font, ground, dot, ink = INK }: Status): Block {
  const light = over(circle(64, { fill: `${dot}40` }), circle(38, { fill: dot }));
  return capsule(hstack([light, text(main, font, { size: 96, color: ink })], { gap: 34 }), 130, 84, ground);
}

export const status = look(drawStatus, [
  ['Status Open', ['open', 'shop'], { main: 'Open now', font: 'dm-sans-700', ground: MINT, dot: '#1f9d55' }],
  [
    'Status Closed',
    ['closed', 'shop'],
    { main: 'Closed, sorry', font: 'work-sans-500', ground: BLUSH, dot: RED },
  ],
  [
    'Status On Air',
    ['music', 'warning'],
    { main: 'On air', font: 'righteous', ground: INK, dot: '#ff4b3e', ink: WHITE },
  ],
]);

interface TwoTone {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  grounds: [first: string, second: string];
  inks?: [first: string, second: string];
  radius?: number;
}

/** Two words on two colours. */
function drawTwoTone({ first, second, fonts, grounds, inks = [WHITE, INK], radius = 0 }: TwoTone): Block {
  const words = [first, second].map((each, index) =>
    text(each, fonts[index]!, { size: 108, color: inks[index]! }),
  );
  const height = Math.max(...words.map((each) => each.height)) + 100;
  const halves = words.map((each, index) =>
    over(rect(each.width + 110, height, { fill: grounds[index]!, radius }), each),
  );
  return hstack(halves);
}

export const twoTone = look(drawTwoTone, [
  [
    'Two Tone Sale',
    ['sale', 'shop'],
    { first: 'SALE', second: '−50%', fonts: ['anton', 'anton'], grounds: [RED, YELLOW] },
  ],
  [
    'Two Tone Class',
    ['graduation', 'school'],
    { first: 'CLASS OF', second: '2027', fonts: ['oswald-400', 'oswald-700'], grounds: [NAVY, '#f0c65a'] },
  ],
  [
    'Two Tone Table',
    ['food', 'sign'],
    {
      first: 'Table',
      second: '12',
      fonts: ['playfair-500', 'playfair-900'],
      grounds: ['#efe6d6', INK],
      inks: [INK, WHITE],
    },
  ],
]);

interface Counted {
  number: string;
  main: string;
  fonts: [main: string, number: string];
  ground: string;
  disc: string;
  ink?: string;
}

/** A bar that begins with a number in a disc. */
function drawCounted({ number, main, fonts: [face, figures], ground, disc, ink = WHITE }: Counted): Block {
  const words = text(main, face, { size: 96, color: ink, track: 20 });
  const height = words.height + 90;
  const across = height * 1.36;
  const bar = over(
    rect(words.width + 140 + across * 0.6, height, { fill: ground, radius: height / 2 }),
    words,
    { dx: across * 0.24 },
  );
  const count = over(
    circle(across, { fill: disc, stroke: line(WHITE, 12) }),
    text(number, figures, { fit: across * 0.6, maxSize: 120, color: ink === WHITE ? WHITE : ink }),
  );
  return scatter(bar, [[count, -across * 0.3, (height - across) / 2]]);
}

export const counted = look(drawCounted, [
  [
    'Counted Birthday',
    ['birthday', 'kids'],
    {
      number: '7',
      main: 'years old today',
      fonts: ['fredoka-600', 'fredoka-600'],
      ground: PURPLE,
      disc: PINK,
    },
  ],
]);

interface Chip {
  mark: string;
  main: string;
  font: string;
  ground: string;
  disc: string;
  ink?: string;
}

/** A mark in a disc and a word. */
function drawChip({ mark, main, font, ground, disc, ink = INK }: Chip): Block {
  const icon = over(circle(136, { fill: disc }), text(mark, 'inter-700', { size: 80, color: WHITE }));
  const row = hstack([icon, text(main, font, { size: 98, color: ink })], { gap: 38 });
  const height = row.height + 44;
  return over(rect(row.width + 104, height, { fill: ground, radius: height / 2 }), pad(row, 0, 38, 0, 0));
}

export const chip = look(drawChip, [
  [
    'Chip Loved',
    ['love', 'social'],
    { mark: '♥', main: 'Loved by cats', font: 'comfortaa-700', ground: BLUSH, disc: PINK },
  ],
  [
    'Chip Favourite',
    ['quality', 'food'],
    { mark: '★', main: 'House favourite', font: 'caprasimo', ground: PEACH, disc: ORANGE, ink: BROWN },
  ],
  [
    'Chip Thanks',
    ['thanksgiving', 'thank you'],
    { mark: '♥', main: 'Give thanks', font: 'satisfy', ground: '#f7e2c4', disc: '#b1502a', ink: '#5e2d14' },
  ],
  [
    'Chip Get Well',
    ['get well', 'mail'],
    { mark: '+', main: 'Get well soon', font: 'fredoka-600', ground: '#d6f5e3', disc: '#1f8a4c' },
  ],
]);

interface Slanted {
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
  degrees?: number;
}

/** A word on a stroke of a marker. */
function drawSlanted({ main, sub, fonts: [face, small], ground, ink = INK, degrees = -3 }: Slanted): Block {
  const words = text(main, face, { size: 180, color: ink });
  const bar = rect(words.width + 90, words.height * 0.62, { fill: ground, rotation: degrees });
  const marked = over(bar, words, { dy: -words.height * 0.12 });
  if (!sub) return marked;
  const below = text(sub, small, { size: 58, track: 140, color: ink });
  return scatter(marked, [[below, (marked.width - below.width) / 2, marked.height + 62]]);
}

export const slanted = look(drawSlanted, [
  [
    'Marker Free',
    ['free', 'shop'],
    { main: 'Free hugs', sub: 'MONDAY TO FRIDAY', fonts: ['caveat-700', 'oswald-400'], ground: YELLOW },
  ],
  [
    'Marker Congrats',
    ['graduation', 'congratulations'],
    {
      main: 'You did it!',
      sub: 'NOW SLEEP',
      fonts: ['kaushan-script', 'league-spartan-800'],
      ground: '#9fe0c4',
    },
  ],
]);
