/*
 * Stacks a star, a widely spaced name, a short rule and a small line, and puts them on a coloured
 * panel when the design names a ground. `draw` handles that panel itself, which is why `ground` is
 * one of its fields and `look` gets it without a wrapper.
 */
import { type Block, framed, rule, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, IVORY, NIGHT, PALE_GOLD, WINE } from './colours.ts';

interface Maison {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground?: string;
  ink?: string;
  /**
   * Shared by the star, the rule and the small line; the name takes `ink`.
   */
  accent?: string;
}

/** The name of a house under a small star. */
function draw({ main, sub, fonts: [face, small], ground, ink = INK, accent = GOLD }: Maison): Block {
  // Only the name is fitted, to 640. The star, the rule and the small line keep their sizes, so a
  // longer name gets smaller letters under the same star.
  const words = [
    star(46, accent),
    text(main, face, { fit: 640, track: 360, color: ink }),
    rule(140, 3, accent),
    text(sub, small, { size: 38, track: 260, color: accent }),
  ];
  const name = vstack(words, { gap: 44 });
  // Without a ground the bare stack is returned, with neither fill nor padding, so the block is
  // smaller than a framed one.
  return ground ? framed(name, [96, 100], { fill: ground }) : name;
}

export const maison = look(draw, [
  [
    'Maison Dark',
    ['shop', 'quality'],
    {
      main: 'AURELIE',
      sub: 'FINE JEWELLERY',
      fonts: ['italiana', 'montserrat-400'],
      ground: NIGHT,
      ink: IVORY,
      accent: PALE_GOLD,
    },
  ],
  [
    'Maison Green',
    ['home', 'travel'],
    {
      main: 'VILLA MIRA',
      sub: 'ROOMS BY THE LAKE',
      fonts: ['cormorant-500', 'raleway-300'],
      ground: EMERALD,
      ink: IVORY,
      accent: '#e3c98b',
    },
  ],
  [
    'Maison Plain',
    ['beauty', 'wellness'],
    {
      main: 'SOLENNE',
      sub: 'SKIN & REST',
      fonts: ['prata', 'josefin-sans-300'],
      ground: IVORY,
      accent: '#8a6820',
    },
  ],
  [
    'Maison Wine',
    ['drinks', 'food'],
    {
      main: 'BACCARA',
      sub: 'WINE BAR',
      fonts: ['cinzel-500', 'jost-300'],
      ground: WINE,
      ink: IVORY,
      accent: '#e0b9a0',
    },
  ],
]);
