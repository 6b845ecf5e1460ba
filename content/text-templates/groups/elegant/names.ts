/*
 * Stacks two names with a joining word between them, then a flourish and a date line. Both names
 * share one font, size and colour, so neither outranks the other. `draw` goes straight to `look`,
 * and the four designs change words, fonts and colours.
 */
import { type Block, diamond, flourish, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, NAVY, ROSE, WINE } from './colours.ts';

interface Names {
  first: string;
  second: string;
  /**
   * Left out, it becomes '&'. One design passes 'and' instead, set in its own script font.
   */
  and?: string;
  date: string;
  fonts: [names: string, and: string, date: string];
  ink?: string;
  accent?: string;
}

/**
 * A fixed size, not a fitted width: names of different length keep equal letters and the block
 * grows as wide as the longer one. The joining word is half of it, 80.
 */
const SIZE = 160;

/** Two names and their day. */
function draw({ first, second, and = '&', date, fonts, ink = INK, accent = GOLD }: Names): Block {
  const [face, joining, small] = fonts;
  const words = [
    text(first, face, { size: SIZE, color: ink }),
    text(and, joining, { size: SIZE * 0.5, color: accent }),
    text(second, face, { size: SIZE, color: ink }),
    flourish(460, diamond(20, accent), 2.5, accent),
    text(date, small, { size: 42, track: 220, color: ink }),
  ];
  // Four gaps for five rows. The names sit close to their joining word, and the wider 46 sets the
  // flourish apart from them.
  return vstack(words, { gap: [26, 26, 46, 36] });
}

export const names = look(draw, [
  [
    'Wedding Script',
    ['wedding', 'invitation'],
    {
      first: 'Juliette',
      second: 'Samuel',
      date: '21 JUNE 2027',
      fonts: ['great-vibes', 'cormorant-italic', 'josefin-sans-300'],
    },
  ],
  [
    'Wedding Serif',
    ['wedding', 'invitation'],
    {
      first: 'Helena',
      and: 'and',
      second: 'Marcus',
      date: 'THE FIFTH OF MAY',
      fonts: ['cormorant-500', 'sacramento', 'tenor-sans'],
      ink: NAVY,
    },
  ],
  [
    'Wedding Allura',
    ['wedding', 'love'],
    {
      first: 'Isabel',
      second: 'Florence',
      date: 'SAVE THE DATE',
      fonts: ['allura', 'playfair-italic', 'montserrat-400'],
      ink: WINE,
      accent: ROSE,
    },
  ],
  [
    'Wedding Pinyon',
    ['wedding', 'invitation'],
    {
      first: 'Beatrice',
      second: 'Julian',
      date: 'AT FOUR O’CLOCK',
      fonts: ['pinyon-script', 'bodoni-500', 'cinzel-500'],
      ink: EMERALD,
    },
  ],
]);
