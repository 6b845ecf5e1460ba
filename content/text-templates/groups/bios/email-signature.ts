import { type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREY, INK } from './colours.ts';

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
  const width = Math.max(who.width, details.width);
  return vstack([who, rule(width, 4, accent), details], { gap: 34, align: 'left' });
}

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
