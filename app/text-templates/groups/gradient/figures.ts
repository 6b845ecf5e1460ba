import { type Block, circle, grad, hstack, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BERRY, CORAL, FIRE, INK, MINT, OCEAN, WHITE } from './colours.ts';

interface Stat {
  number: string;
  label: string;
  fonts: [number: string, small: string];
  colors: string[];
}

/** A large coloured figure and what it counts. */
const drawStat = ({ number, label, fonts: [face, small], colors }: Stat): Block =>
  vstack(
    [
      text(number, face, { fit: 620, maxSize: 420, gradient: grad(270, ...colors) }),
      text(label, small, { size: 54, track: 100, color: INK }),
    ],
    { gap: 46 },
  );

export const stat = look(drawStat, [
  [
    'Stat Percent',
    ['number', 'quality'],
    { number: '98%', label: 'COME BACK FOR MORE', fonts: ['archivo-black', 'inter-400'], colors: CORAL },
  ],
  [
    'Stat Years',
    ['number', 'congratulations'],
    { number: '25', label: 'YEARS, NO REGRETS', fonts: ['abril-fatface', 'montserrat-400'], colors: BERRY },
  ],
  [
    'Stat Million',
    ['number', 'business'],
    { number: '1M', label: 'CUPS OF COFFEE', fonts: ['dm-sans-700', 'dm-sans-400'], colors: FIRE },
  ],
]);

interface Initial {
  letter: string;
  name: string;
  fonts: [letter: string, name: string];
  colors: string[];
}

/** A letter on a coloured disc, with a name beside it. */
function drawInitial({ letter, name, fonts, colors }: Initial): Block {
  const initial = text(letter, fonts[0], { size: 160, color: WHITE });
  const disc = over(circle(270, { gradient: grad(225, ...colors) }), initial);
  return hstack([disc, text(name, fonts[1], { size: 120, color: INK })], { gap: 46 });
}

export const initial = look(drawInitial, [
  [
    'Initial Anna',
    ['about', 'social'],
    { letter: 'A', name: 'Anna', fonts: ['playfair-italic', 'playfair-500'], colors: ['#e0304a', '#904e95'] },
  ],
  [
    'Initial Studio',
    ['art', 'shop'],
    { letter: 'S', name: 'Studio', fonts: ['righteous', 'jost-600'], colors: OCEAN },
  ],
  [
    'Initial Mark',
    ['about', 'business'],
    { letter: 'M', name: 'Mark', fonts: ['league-spartan-800', 'league-spartan-800'], colors: MINT },
  ],
]);
