/*
 * Stacks a coloured disc, a word and a small line under it, and exports three samples. It has no
 * paper setting: the words are in INK and SOFT with nothing drawn behind them.
 */
import { type Block, circle, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SAGE, SKY, SOFT } from './colours.ts';

interface Spot {
  word: string;
  sub: string;
  fonts: [main: string, small: string];
  /**
   * Required, unlike in the other looks here that take an accent, because there is no default for
   * the disc.
   */
  accent: string;
}

/** A disc of colour above a word. */
const draw = ({ word, sub, fonts: [face, small], accent }: Spot): Block =>
  vstack(
    [
      circle(150, { fill: accent }),
      text(word, face, { size: 96, track: 20, color: INK }),
      text(sub, small, { size: 34, track: 200, color: SOFT }),
    ],
    { gap: [48, 32] },
  );

/**
 * The samples differ in words, fonts and accent; disc size and the gaps of 48 and 32 are the same
 * for all.
 */
export const spot = look(draw, [
  [
    'Spot Clay',
    ['art', 'handmade'],
    { word: 'Terra', sub: 'POTTERY', fonts: ['prata', 'josefin-sans-300'], accent: CLAY },
  ],
  [
    'Spot Blue',
    ['travel', 'summer'],
    { word: 'Lagoon', sub: 'SWIM CLUB', fonts: ['dm-sans-700', 'dm-sans-400'], accent: SKY },
  ],
  [
    'Spot Sage',
    ['beauty', 'wellness'],
    { word: 'Olive', sub: 'SOAP & OIL', fonts: ['italiana', 'tenor-sans'], accent: SAGE },
  ],
]);
