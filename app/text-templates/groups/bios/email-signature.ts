/*
 * Sets the lines that close an email: name and role, a rule, then the contact rows. The two text
 * blocks are built before the rule, because the wider of them decides its length. One accent
 * colour ties the role to the rule, while the name and rows keep the same colours in every look.
 */
import { type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREEN, GREY, INK, PLUM, TEAL } from './colours.ts';

/**
 * The first font is for the name alone; the second sets the role and all rows. A look may give the
 * same font twice, as the mono one does.
 */
interface EmailSignature {
  name: string;
  role: string;
  rows: string[];
  fonts: [name: string, small: string];
  accent: string;
}

/** The end of a letter: who wrote it and how to answer. */
function draw({ name, role, rows, fonts: [face, small], accent }: EmailSignature): Block {
  // Name and role are stacked on their own, so that they stand 24 apart while the rule keeps 34 to
  // its neighbours.
  const who = vstack(
    [text(name, face, { size: 92, color: INK }), text(role, small, { size: 42, track: 40, color: accent })],
    { gap: 24, align: 'left' },
  );
  const details = vstack(
    rows.map((row) => text(row, small, { size: 38, color: GREY })),
    { gap: 20, align: 'left' },
  );
  // With a name block 500 wide and rows 640 wide, the rule becomes 640 and neither block reaches
  // past it.
  const width = Math.max(who.width, details.width);
  return vstack([who, rule(width, 4, accent), details], { gap: 34, align: 'left' });
}

/**
 * Shared by every look as its first row, so a longer address can widen the details, and with them
 * the rule, in all of them.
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
  [
    'Email Signature Green',
    ['contact', 'garden'],
    {
      name: 'Ida Moss',
      role: 'Garden design',
      rows: [MAIL, 'out in the mornings'],
      fonts: ['fraunces-900', 'quicksand-500'],
      accent: GREEN,
    },
  ],
  [
    'Email Signature Mono',
    ['contact', 'business'],
    {
      name: 'kai_tanaka',
      role: 'writes software',
      rows: [MAIL, 'replies after coffee'],
      fonts: ['space-mono', 'space-mono'],
      accent: TEAL,
    },
  ],
  [
    'Email Signature Warm',
    ['contact', 'handmade'],
    {
      name: 'Greta Sand',
      role: 'Knits & yarns',
      rows: [MAIL, 'made on rainy days'],
      fonts: ['baloo-800', 'nunito-700'],
      accent: '#c4672c',
    },
  ],
  [
    'Email Signature Teal',
    ['contact', 'wellness'],
    {
      name: 'Dr. Amal Reyes',
      role: 'Family doctor',
      rows: [MAIL, 'Monday to Thursday'],
      fonts: ['poppins-500', 'poppins-300'],
      accent: TEAL,
    },
  ],
  [
    'Email Signature Bar',
    ['contact', 'music'],
    {
      name: 'NICO VALE',
      role: 'Sound engineer',
      rows: [MAIL, 'please speak up'],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      accent: PLUM,
    },
  ],
]);
