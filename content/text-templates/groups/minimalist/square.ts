/*
 * Lays two stacked texts over an outlined square and exports four samples. The square has a fixed
 * side and the main text is fitted to a share of it, while the lower text keeps a fixed size.
 */
import { type Block, line, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SAGE, SOFT } from './colours.ts';

interface Square {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  accent?: string;
  /**
   * Passed to the rectangle as it is, undefined included; one sample sets it to round the corners.
   */
  radius?: number;
}

/**
 * Sets the square and, through it, the main text: 560 * 0.68 gives a fitting width of 380.8.
 */
const SIDE = 560;

/** Words in a thin square. */
function draw({ main, sub, fonts: [face, small], accent = INK, radius }: Square): Block {
  const words = [
    text(main, face, { fit: SIDE * 0.68, color: INK }),
    text(sub, small, { size: 34, track: 160, color: SOFT }),
  ];
  // The square comes first and the words lie over it. Its fill is null, so it is an outline
  // without a ground of its own.
  return over(rect(SIDE, SIDE, { fill: null, stroke: line(accent, 3), radius }), vstack(words, { gap: 34 }));
}

export const square = look(draw, [
  ['Square Brand', ['shop', 'beauty'], { main: 'Maré', sub: 'SKIN CARE', fonts: ['italiana', 'tenor-sans'] }],
  [
    'Square Soft',
    ['baby', 'welcome'],
    {
      main: 'little one',
      sub: 'WELCOME',
      fonts: ['quicksand-500', 'quicksand-500'],
      accent: SAGE,
      radius: 80,
    },
  ],
  [
    'Square Serif',
    ['wedding', 'thank you'],
    { main: 'Thank you', sub: 'FOR COMING', fonts: ['cormorant-500', 'josefin-sans-300'] },
  ],
  [
    'Square Plain',
    ['coffee', 'shop'],
    { main: 'coffee', sub: 'AND NOT MUCH ELSE', fonts: ['poppins-500', 'poppins-300'], accent: CLAY },
  ],
]);
