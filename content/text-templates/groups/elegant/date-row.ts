/*
 * Places three figures in a row with upright bars between them, then stacks a script heading above
 * and a small line below. The figures are made first because the bars take their height from them.
 * `draw` goes to `look` as it is, and no design sets a ground.
 */
import { type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, NAVY } from './colours.ts';

interface DateRow {
  head: string;
  /**
   * Strings keep the leading zero of '09', and the parts appear in the order given.
   */
  date: [string, string, string];
  sub: string;
  fonts: [figures: string, head: string, sub: string];
  ink?: string;
  accent?: string;
}

/** A date in three figures with lines between them. */
function draw({ head, date, sub, fonts: [face, script, small], ink = INK, accent = GOLD }: DateRow): Block {
  const figures = date.map((figure) => text(figure, face, { size: 150, color: ink }));
  // All figures share one font and size, so the middle one can stand for the row: 150 high gives a
  // bar of 165. The same bar is then used twice.
  const bar = vrule(figures[1]!.height * 1.1, 3, accent);
  const row = hstack([figures[0], bar, figures[1], bar, figures[2]], { gap: 44 });
  const words = [
    text(head, script, { size: 92, color: accent }),
    row,
    text(sub, small, { size: 40, track: 220, color: ink }),
  ];
  return vstack(words, { gap: 52 });
}

export const dateRow = look(draw, [
  [
    'Date Wedding',
    ['wedding', 'invitation'],
    {
      head: 'Save the date',
      date: ['12', '09', '27'],
      sub: 'CLAIRE & THOMAS',
      fonts: ['playfair-400', 'parisienne', 'tenor-sans'],
    },
  ],
  [
    'Date Opening',
    ['open', 'shop'],
    {
      head: 'We open',
      date: ['01', '03', '27'],
      sub: 'COME FOR A GLASS',
      fonts: ['bodoni-500', 'dancing-script', 'jost-300'],
      ink: EMERALD,
    },
  ],
  [
    'Date Gala',
    ['party', 'new year'],
    {
      head: 'Winter gala',
      date: ['31', '12', '27'],
      sub: 'DANCING UNTIL NEXT YEAR',
      fonts: ['cinzel-500', 'alex-brush', 'montserrat-400'],
      ink: NAVY,
    },
  ],
]);
