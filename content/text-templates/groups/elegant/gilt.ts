/*
 * Stacks a fitted word between two horizontal rules, with a small spaced line underneath, and
 * offers it in four designs. `ink` reaches the main word alone, while `accent` colours both rules
 * and the small line.
 */
import { type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, INK, NAVY, WINE } from './colours.ts';

interface Gilt {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
}

/**
 * The rules take the full 680 and the word 0.92 of it, 625.6, so they reach about 27 past it on
 * both sides. The gaps in `draw` are listed one by one: three for four rows.
 */
const WIDTH = 680;

/** A word between two golden lines. */
const draw = ({ main, sub, fonts: [face, small], ink = INK, accent = GOLD }: Gilt): Block =>
  vstack(
    [
      rule(WIDTH, 4, accent),
      text(main, face, { fit: WIDTH * 0.92, color: ink }),
      rule(WIDTH, 4, accent),
      text(sub, small, { size: 42, track: 220, color: accent }),
    ],
    { gap: [46, 46, 38] },
  );

export const gilt = look(draw, [
  [
    'Gilt Heritage',
    ['quality', 'shop'],
    { main: 'Heritage', sub: 'SINCE OUR GRANDPARENTS', fonts: ['playfair-900', 'montserrat-400'] },
  ],
  [
    'Gilt Reserve',
    ['drinks', 'label'],
    { main: 'RESERVE', sub: 'AGED IN OAK', fonts: ['cinzel-decorative-700', 'tenor-sans'], ink: WINE },
  ],
  [
    'Gilt Prestige',
    ['congratulations', 'business'],
    {
      main: 'With honours',
      sub: 'AWARD OF THE YEAR',
      fonts: ['cormorant-500', 'josefin-sans-300'],
      ink: NAVY,
    },
  ],
  [
    'Gilt Sterling',
    ['birthday', 'family'],
    { main: 'Sixty & shining', sub: 'A SURPRISE DINNER', fonts: ['abril-fatface', 'raleway-300'] },
  ],
]);
