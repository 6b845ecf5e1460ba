import { type Block, circle, hstack, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK } from './colours.ts';

interface Facts {
  name: string;
  rows: string[];
  fonts: [name: string, small: string];
  accent?: string;
}

/** A name and what there is to know, point by point. */
function draw({ name, rows, fonts: [face, small], accent = CLAY }: Facts): Block {
  const points = rows.map((row) =>
    hstack([circle(18, { fill: accent }), text(row, small, { size: 46, color: INK })], { gap: 24 }),
  );
  const head = text(name, face, { size: 108, color: accent });
  return vstack([head, vstack(points, { gap: 28, align: 'left' })], { gap: 48, align: 'left' });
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
]);
