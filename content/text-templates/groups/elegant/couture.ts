/*
 * Sets a widely spaced main word to a fixed width, puts a script line of fixed size below it and
 * offers the pair in five designs. `draw` deals with words, fonts and two colours; `look` receives
 * it wrapped in `carded`, and a design's `ground` is meant for that wrapper.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { EMERALD, GOLD, INK, IVORY, NIGHT, PALE_GOLD, ROSE, WINE } from './colours.ts';

interface Couture {
  /**
   * Fitted to 760 whatever its length, so the four letters of MUSE come out larger than the seven
   * of ATELIER.
   */
  main: string;
  /**
   * Stays at size 88 and is not fitted, so a long line here can grow wider than the word above.
   */
  sub: string;
  fonts: [main: string, script: string];
  ink?: string;
  accent?: string;
}

/** Wide capitals with a script below, like the name over a shop. */
const draw = ({ main, sub, fonts: [face, script], ink = INK, accent = GOLD }: Couture): Block =>
  vstack(
    [text(main, face, { fit: 760, track: 300, color: ink }), text(sub, script, { size: 88, color: accent })],
    { gap: 44 },
  );

/**
 * The three designs with a dark ground also pass a light ink, since the default is nearly black.
 */
export const couture = look(carded(draw), [
  [
    'Couture Belle',
    ['beauty', 'shop'],
    { main: 'BELLE', sub: 'the evening salon', fonts: ['bodoni-500', 'allura'], accent: ROSE },
  ],
  [
    'Couture Atelier',
    ['wedding', 'shop'],
    { main: 'ATELIER', sub: 'gowns & veils', fonts: ['cinzel-500', 'great-vibes'] },
  ],
  [
    'Couture Noir',
    ['party', 'invitation'],
    {
      main: 'SOIRÉE',
      sub: 'dressed in black',
      fonts: ['italiana', 'alex-brush'],
      ink: IVORY,
      accent: PALE_GOLD,
      ground: NIGHT,
    },
  ],
  [
    'Couture Muse',
    ['art', 'beauty'],
    {
      main: 'MUSE',
      sub: 'portraits in oil',
      fonts: ['prata', 'parisienne'],
      ink: IVORY,
      accent: '#e8c9a0',
      ground: WINE,
    },
  ],
  [
    'Couture Opal',
    ['shop', 'handmade'],
    {
      main: 'OPAL',
      sub: 'rings made by hand',
      fonts: ['tenor-sans', 'sacramento'],
      ink: IVORY,
      accent: PALE_GOLD,
      ground: EMERALD,
    },
  ],
]);
