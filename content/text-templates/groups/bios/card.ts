/*
 * Draws a business card: name, role, short rule and a list of detail rows in a filled, outlined
 * frame. The accent colours the role, the rule and the outline, while ink colours the name and the
 * details.
 */
import { type Block, framed, line, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, WHITE } from './colours.ts';

interface Card {
  name: string;
  role: string;
  rows: string[];
  fonts: [name: string, small: string];
  ground: string;
  ink?: string;
  accent?: string;
}

const SIZE = 84;

/** A business card. */
function draw({ name, role, rows, fonts: [face, small], ground, ink = INK, accent = ink }: Card): Block {
  const details = rows.map((row) => text(row, small, { size: 36, color: ink }));
  const words = [
    text(name, face, { size: SIZE, color: ink }),
    text(role, small, { size: 36, track: 160, color: accent }),
    rule(120, 4, accent),
    vstack(details, { gap: 18 }),
  ];
  // The details are stacked on their own first, so they count as one block here. That keeps three
  // gaps for four blocks, however many rows a card has.
  return framed(vstack(words, { gap: [26, 38, 38] }), [80, 110], {
    fill: ground,
    stroke: line(accent, 4),
    radius: 10,
  });
}

export const card = look(draw, [
  [
    'Card Baker',
    ['business', 'bakery', 'contact'],
    {
      name: 'Rosa Bellini',
      role: 'BAKER',
      rows: ['12 Mill Lane', 'open from six'],
      fonts: ['playfair-900', 'josefin-sans-300'],
      ground: '#fbf1e3',
      accent: '#9a4f2b',
    },
  ],
  [
    'Card Lawyer',
    ['business', 'contact'],
    {
      name: 'Arthur Quill',
      role: 'ATTORNEY AT LAW',
      rows: ['Suite 9, Harbour Row', 'by appointment'],
      fonts: ['cinzel-500', 'tenor-sans'],
      ground: '#1c2636',
      ink: WHITE,
      accent: '#d6b676',
    },
  ],
  [
    'Card Plumber',
    ['business', 'contact', 'home'],
    {
      name: 'Bob Waters',
      role: 'PLUMBER',
      rows: ['Leaks, taps and boilers', 'day and night'],
      fonts: ['lilita-one', 'nunito-700'],
      ground: '#e2f0fa',
      accent: '#1c6ca8',
    },
  ],
]);
