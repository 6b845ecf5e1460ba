/*
 * Stacks short lines of text at widths set line by line, so that one saying mixes large and small
 * words in two fonts. draw turns each row into one text block, carded wraps draw, and look joins
 * the result to the named examples below.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { CHALK, INK, NAVY, ROSE, TEAL } from './colours.ts';

interface Scatter {
  /** Words, their share of the width, and which font they are in; all but the first font take the accent. */
  rows: [words: string, share: number, font?: number][];
  /**
   * A row picks its font by its index in this list, and a row that names none gets index 0, so the
   * plain font has to come first.
   */
  fonts: string[];
  ink?: string;
  accent?: string;
}

/** A saying whose words change size and hand. */
const draw = ({ rows, fonts, ink = INK, accent = ROSE }: Scatter): Block =>
  vstack(
    rows.map(([words, share, font = 0]) =>
      text(words, fonts[font]!, { fit: 720 * share, color: font ? accent : ink }),
    ),
    { gap: 30 },
  );

/**
 * Shares are taken of 720: in the first example 'best' is fitted to 0.34 of it, 244.8, while 'Mum'
 * gets 648 and, with font 1, pacifico in the accent.
 */
export const scatter = look(carded(draw), [
  [
    'Scatter Mama',
    ['family', 'love'],
    {
      rows: [
        ['best', 0.34],
        ['Mum', 0.9, 1],
        ['IN THE WHOLE KITCHEN', 1],
      ],
      fonts: ['amatic-700', 'pacifico'],
    },
  ],
  [
    'Scatter Coffee',
    ['coffee', 'funny'],
    {
      rows: [
        ['BUT FIRST', 0.62],
        ['second coffee', 1, 1],
        ['THEN THE WORLD', 0.8],
      ],
      fonts: ['josefin-sans-300', 'kaushan-script'],
      accent: '#8a4f28',
    },
  ],
  [
    'Scatter Live',
    ['quote', 'motivation'],
    {
      rows: [
        ['laugh', 0.7, 1],
        ['LOUDER THAN', 0.8],
        ['yesterday', 1, 1],
      ],
      fonts: ['league-spartan-800', 'dancing-script'],
      accent: TEAL,
    },
  ],
  [
    'Scatter Stars',
    ['baby', 'kids'],
    {
      rows: [
        ['COUNT', 0.4],
        ['the stars', 1, 1],
        ['NOT THE SHEEP', 0.7],
      ],
      fonts: ['quicksand-500', 'great-vibes'],
      ground: NAVY,
      ink: CHALK,
      accent: '#f0cd74',
    },
  ],
]);
