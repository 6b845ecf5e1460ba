/*
 * Sets a heading above a list in which each row is a dot followed by its text. The accent paints
 * heading and dots alike, so the two can't differ within a look. A ground, when given, puts a
 * filled frame around the whole.
 */
import { type Block, circle, framed, hstack, lineOf, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, TEAL, WHITE } from './colours.ts';

interface Facts {
  name: string;
  rows: string[];
  fonts: [name: string, small: string];
  accent?: string;
  /**
   * Used for the row texts only. It doesn't follow the ground, so a look on a dark ground has to
   * pass a light ink itself.
   */
  ink?: string;
  ground?: string;
}

/** A name and what there is to know, point by point. */
function draw({ name, rows, fonts: [face, small], accent = CLAY, ink = INK, ground }: Facts): Block {
  // Each dot is joined to its own text before the rows are stacked, so it stays with that row
  // whatever the spacing.
  const points = rows.map((row) =>
    hstack([circle(22, { fill: accent }), lineOf(row, small, 56, ink)], { gap: 28 }),
  );
  const head = text(name, face, { size: 116, align: 'left', color: accent });
  const all = vstack([head, vstack(points, { gap: 50, align: 'left' })], { gap: 64, align: 'left' });
  return ground ? framed(all, [80, 90], { fill: ground, radius: 36 }) : all;
}

export const facts = look(draw, [
  [
    'Facts Mom',
    ['family', 'about'],
    {
      name: 'Mum of three',
      rows: ['drinks her coffee cold', 'finds every lost sock', 'sings in the car'],
      fonts: ['pacifico', 'nunito-700'],
    },
  ],
  [
    'Facts Traveller',
    ['travel', 'about', 'social'],
    {
      name: 'On the road',
      rows: ['31 countries', '1 backpack', '0 plans'],
      fonts: ['amatic-700', 'patrick-hand'],
      accent: TEAL,
      ground: '#e3f1ee',
    },
  ],
  [
    'Facts Dev',
    ['business', 'funny', 'about'],
    {
      name: 'It works here',
      rows: ['turns tea into code', 'fixes it on Friday', 'breaks it on Monday'],
      fonts: ['space-mono', 'inter-400'],
      accent: '#86d99f',
      ink: WHITE,
      ground: '#1d232b',
    },
  ],
]);
