/*
 * Sets a big number beside a column of words, with a black bar below. Sizes flow from the number
 * outwards: its height decides how tall the words may be, and the finished row decides how wide
 * the bar is.
 */
import { type Block, framed, hstack, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, GREEN, PINK, RED, WHITE } from './colours.ts';

interface Deal {
  number: string;
  /** The words beside the number, line by line. */
  unit: string[];
  sub: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** A big number with small words beside it. */
function draw({ number, unit, sub, fonts: [face, small], accent = RED }: Deal): Block {
  const big = text(number, face, { size: 420, color: accent });
  // Height for each word once the gaps are taken off: a number 400 high beside two words leaves
  // (400 - 24) / 2 = 188.
  const room = (big.height - (unit.length - 1) * 24) / unit.length;
  const words = unit.map((word) => {
    // A trial at size 100 gives a height to scale from: if it measures 75 and 188 is wanted, the
    // size becomes about 251.
    const { height } = text(word, face, { size: 100 });
    return text(word, face, { size: (100 * room) / height, color: BLACK, align: 'left' });
  });
  const row = hstack([big, vstack(words, { gap: 24, align: 'left' })], { gap: 30 });
  const foot = text(sub, small, { size: 52, track: 60, color: WHITE });
  // Side padding stretches the bar to the row: 700 against 500 gives 100 each side. A longer text
  // keeps at least 30 and makes the bar wider than the row.
  const bar = framed(foot, [26, Math.max(30, (row.width - foot.width) / 2)], { fill: BLACK });
  return vstack([row, bar], { gap: 34 });
}

export const deal = look(draw, [
  [
    'Half Off',
    ['sale', 'price', '50% off'],
    { number: '50', unit: ['%', 'OFF'], sub: 'THIS WEEKEND ONLY', fonts: ['anton', 'oswald-700'] },
  ],
  [
    'Two For One',
    ['sale', 'food'],
    {
      number: '2',
      unit: ['FOR', 'ONE'],
      sub: 'BRING A FRIEND',
      fonts: ['archivo-black', 'montserrat-900'],
      accent: BLUE,
    },
  ],
  [
    'Ten Dollars',
    ['price', 'shop'],
    {
      number: '$10',
      unit: ['ANY', 'TEE'],
      sub: 'WHILE THEY LAST',
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      accent: GREEN,
    },
  ],
  [
    'Seventy Off',
    ['sale', 'closed'],
    {
      number: '70',
      unit: ['%', 'OFF'],
      sub: 'CLOSING DOWN SALE',
      fonts: ['passion-one-900', 'poppins-800'],
      accent: PINK,
    },
  ],
]);
