/*
 * Stacks three lines flush left and stands an upright rule beside them. The stack has to exist
 * before the row, because the rule takes its length from the finished height. `look` gets `draw`
 * through `carded`, which is also where the `ground` of the Cellar design goes, as `draw` has no
 * such field.
 */
import { type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { GOLD, GREY, INK, NAVY, WINE } from './colours.ts';

interface Column {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string, sub: string];
  /**
   * Colours the main line alone; the top line and the rule take the accent, and the last line
   * stays grey in every design.
   */
  ink?: string;
  accent?: string;
}

/** Lines that lean on an upright rule. */
function draw({ top, main, sub, fonts: [face, small, last], ink = INK, accent = GOLD }: Column): Block {
  // The main text needs its own left alignment because it breaks over two lines; the one on the
  // stack lines up the three texts with each other.
  const words = [
    text(top, small, { size: 38, track: 240, color: accent }),
    text(main, face, { size: 128, align: 'left', lineHeight: 0.95, color: ink }),
    text(sub, last, { size: 50, color: GREY }),
  ];
  const column = vstack(words, { gap: 42, align: 'left' });
  // A column 300 high gets a rule of 320, slightly longer than the text.
  return hstack([vrule(column.height + 20, 4, accent), column], { gap: 50 });
}

export const column = look(carded(draw), [
  [
    'Column Journal',
    ['title', 'text'],
    {
      top: 'VOLUME ONE',
      main: 'The Slow\nJournal',
      sub: 'letters, walks and recipes',
      fonts: ['playfair-500', 'montserrat-400', 'cormorant-italic'],
    },
  ],
  [
    'Column Estate',
    ['real estate', 'home', 'business'],
    {
      top: 'FOR SALE',
      main: 'Orchard\nHouse',
      sub: 'four rooms and forty trees',
      fonts: ['bodoni-500', 'tenor-sans', 'lora-italic'],
      ink: NAVY,
    },
  ],
  [
    'Column Cellar',
    ['drinks', 'list'],
    {
      top: 'TASTING',
      main: 'From the\nCellar',
      sub: 'six wines, one long evening',
      fonts: ['dm-serif-display', 'jost-300', 'lora-italic'],
      ground: '#f7f1e3',
      ink: WINE,
    },
  ],
  [
    'Column Atelier',
    ['art', 'invitation'],
    {
      top: 'OPEN HOUSE',
      main: 'Paint &\nProsecco',
      sub: 'no talent needed',
      fonts: ['abril-fatface', 'raleway-300', 'cormorant-italic'],
    },
  ],
]);
