/*
 * Builds two families of looks for the end of a letter. The first stacks name and role, a rule and
 * contact rows; the second takes the same data plus a drawing and sets that to the left of the
 * words. The small helpers compose those drawings while the list of looks is being built, so a
 * mark is already a finished Block when the layout receives it. They are const arrows and must
 * stay above the list that calls them.
 */
import {
  type Block,
  circle,
  drawing,
  framed,
  heart,
  hstack,
  leaf,
  lineOf,
  over,
  rect,
  rule,
  scatter,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREEN, GREY, INK, TEAL, WHITE } from './colours.ts';

interface EmailSignature {
  name: string;
  role: string;
  rows: string[];
  fonts: [name: string, small: string];
  accent: string;
}

/** The end of a letter: who wrote it and how to answer. */
function draw({ name, role, rows, fonts: [face, small], accent }: EmailSignature): Block {
  const who = vstack(
    [text(name, face, { size: 92, color: INK }), text(role, small, { size: 42, track: 40, color: accent })],
    { gap: 24, align: 'left' },
  );
  const details = vstack(
    rows.map((row) => text(row, small, { size: 38, color: GREY })),
    { gap: 20, align: 'left' },
  );
  // The rule runs as wide as the wider stack: 500 over 430 gives 500. Both stacks therefore have
  // to exist before the rule can be made.
  const width = Math.max(who.width, details.width);
  return vstack([who, rule(width, 4, accent), details], { gap: 34, align: 'left' });
}

/**
 * First contact row of every look in both lists, so a change here shows in all of them.
 */
const MAIL = 'hello@example.com';

export const emailSignature = look(draw, [
  [
    'Email Signature',
    ['contact', 'business'],
    {
      name: 'Lena Fischer',
      role: 'Customer care',
      rows: [MAIL, 'www.example.com'],
      fonts: ['dm-sans-700', 'dm-sans-400'],
      accent: BLUE,
    },
  ],
  [
    'Email Signature Serif',
    ['contact', 'business'],
    {
      name: 'Paul Whitmore',
      role: 'Antique books',
      rows: [MAIL, 'open by chance'],
      fonts: ['playfair-500', 'lora'],
      accent: CLAY,
    },
  ],
]);

interface MarkedSignature extends EmailSignature {
  mark: Block;
  ground?: string;
  /**
   * Colours the name only, while pale colours the contact rows. A dark ground needs both set to
   * light values, as the bar look does.
   */
  ink?: string;
  pale?: string;
}

/**
 * Shared size of the round and square grounds behind the signs, so those marks match. The row of
 * bars doesn't use it.
 */
const MARK = 300;

/** The same beside a drawing of what the writer does. */
function drawMarked(signature: MarkedSignature): Block {
  const { name, role, rows, fonts, accent, mark, ground, ink = INK, pale = GREY } = signature;
  const [face, small] = fonts;
  const who = vstack([lineOf(name, face, 96, ink), lineOf(role, small, 54, accent)], {
    gap: 44,
    align: 'left',
  });
  const details = vstack(
    rows.map((row) => lineOf(row, small, 50, pale)),
    { gap: 36, align: 'left' },
  );
  // The rule has a fixed length of 90 here, so unlike in the plain layout nothing needs measuring.
  const words = vstack([who, rule(90, 7, accent), details], { gap: 44, align: 'left' });
  const row = hstack([drawing(mark), words], { gap: 64 });
  return ground ? framed(row, 70, { fill: ground, radius: 36 }) : row;
}

/**
 * The circle goes first and the sign second, which puts the sign on top.
 */
const disc = (fill: string, sign: Block): Block => over(circle(MARK, { fill }), sign);

/**
 * Two pairs of leaves at opposite angles on a stem 8 wide. The offsets are fixed numbers tuned to
 * each leaf's size and angle: the larger left leaf starts at -106, the smaller at -92. Resizing or
 * turning a leaf means finding its offsets again.
 */
const sprig = (fill: string): Block =>
  scatter(rect(8, 190, { fill, radius: 4 }), [
    [turn(leaf(56, 110, { fill }), 52), 2, 62],
    [turn(leaf(56, 110, { fill }), -52), -106, 62],
    [turn(leaf(48, 92, { fill }), 48), 2, -6],
    [turn(leaf(48, 92, { fill }), -48), -92, -6],
  ]);

/**
 * Two equal bars, one lying and one standing, share a fill so that they read as a single cross.
 */
const bandage = (fill: string): Block =>
  over(rect(150, 52, { fill, radius: 12 }), rect(52, 150, { fill, radius: 12 }));

/**
 * Six bars of 20 with five gaps of 14 make 190 across, the same as the tallest bar, so the mark
 * fits a square. The radius is half a bar's width, which rounds the ends.
 */
const volume = (fill: string): Block =>
  hstack(
    [70, 130, 190, 110, 160, 60].map((height) => rect(20, height, { fill, radius: 10 })),
    { gap: 14 },
  );

export const markedSignature = look(drawMarked, [
  [
    'Email Signature Green',
    ['contact', 'garden', 'email signature'],
    {
      name: 'Ida Moss',
      role: 'Garden design',
      rows: [MAIL, 'out in the mornings'],
      fonts: ['fraunces-900', 'quicksand-500'],
      accent: GREEN,
      mark: disc(GREEN, sprig(WHITE)),
    },
  ],
  [
    'Email Signature Warm',
    ['contact', 'handmade', 'email signature'],
    {
      name: 'Greta Sand',
      role: 'Knits & yarns',
      rows: [MAIL, 'made on rainy days'],
      fonts: ['baloo-800', 'nunito-700'],
      accent: '#b0561d',
      mark: disc('#f0a35c', heart(150, { fill: WHITE })),
      ground: '#fdf0e0',
    },
  ],
  [
    'Email Signature Teal',
    ['contact', 'wellness', 'email signature'],
    {
      name: 'Dr. Amal Reyes',
      role: 'Family doctor',
      rows: [MAIL, 'Monday to Thursday'],
      fonts: ['poppins-500', 'poppins-300'],
      accent: TEAL,
      mark: over(rect(MARK, MARK, { fill: TEAL, radius: 60 }), bandage(WHITE)),
    },
  ],
  [
    'Email Signature Bar',
    ['contact', 'music', 'email signature'],
    {
      name: 'NICO VALE',
      role: 'Sound engineer',
      rows: [MAIL, 'please speak up'],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      accent: '#ff9fd8',
      mark: volume('#ff9fd8'),
      ground: '#2c1a36',
      ink: WHITE,
      pale: '#e3d6ea',
    },
  ],
  [
    'Email Signature Mono',
    ['contact', 'business', 'email signature'],
    {
      name: 'kai_tanaka',
      role: 'writes software',
      rows: [MAIL, 'replies after coffee'],
      fonts: ['space-mono', 'space-mono'],
      accent: TEAL,
      mark: over(
        rect(MARK, MARK, { fill: INK, radius: 24 }),
        text('>_', 'space-mono', { size: 150, color: '#7fe3c4' }),
      ),
    },
  ],
]);
