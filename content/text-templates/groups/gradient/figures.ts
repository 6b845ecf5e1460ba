import { type Block, circle, framed, grad, hstack, lineOf, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BERRY, CORAL, FIRE, GREY, INK, MINT, OCEAN, WHITE } from './colours.ts';

interface Stat {
  number: string;
  label: string;
  fonts: [number: string, small: string];
  colors: string[];
  ground: string;
}

/** A large coloured figure and what it counts, on a card. */
function drawStat({ number, label, fonts: [face, small], colors, ground }: Stat): Block {
  const words = [
    text(number, face, { fit: 620, maxSize: 420, gradient: grad(270, ...colors) }),
    text(label, small, { size: 54, track: 80, color: INK }),
  ];
  return framed(vstack(words, { gap: 56 }), 90, { fill: ground, radius: 60 });
}

export const stat = look(drawStat, [
  [
    'Stat Percent',
    ['number', 'quality'],
    {
      number: '98%',
      label: 'COME BACK FOR MORE',
      fonts: ['archivo-black', 'inter-400'],
      colors: CORAL,
      ground: '#fff0eb',
    },
  ],
  [
    'Stat Years',
    ['number', 'congratulations'],
    {
      number: '25',
      label: 'YEARS, NO REGRETS',
      fonts: ['abril-fatface', 'montserrat-400'],
      colors: BERRY,
      ground: '#f8edfb',
    },
  ],
  [
    'Stat Million',
    ['number', 'business'],
    {
      number: '1M',
      label: 'CUPS OF COFFEE',
      fonts: ['dm-sans-700', 'dm-sans-400'],
      colors: FIRE,
      ground: '#fdf1e2',
    },
  ],
]);

interface Initial {
  letter: string;
  name: string;
  sub: string;
  fonts: [letter: string, name: string, small: string];
  colors: string[];
}

/** A letter on a coloured disc, with a name beside it. */
function drawInitial({ letter, name, sub, fonts: [face, main, small], colors }: Initial): Block {
  const initial = text(letter, face, { size: 210, color: WHITE });
  const disc = over(circle(350, { gradient: grad(225, ...colors) }), initial);
  const words = vstack([lineOf(name, main, 140, INK), lineOf(sub, small, 58, GREY)], {
    gap: 56,
    align: 'left',
  });
  return hstack([disc, words], { gap: 56 });
}

export const initial = look(drawInitial, [
  [
    'Initial Anna',
    ['about', 'social'],
    {
      letter: 'A',
      name: 'Anna',
      sub: 'paints slow dogs',
      fonts: ['playfair-italic', 'playfair-500', 'lora-italic'],
      colors: ['#e0304a', '#904e95'],
    },
  ],
  [
    'Initial Studio',
    ['art', 'shop'],
    {
      letter: 'S',
      name: 'Studio',
      sub: 'second door left',
      fonts: ['righteous', 'jost-600', 'jost-300'],
      colors: OCEAN,
    },
  ],
  [
    'Initial Mark',
    ['about', 'business'],
    {
      letter: 'M',
      name: 'Mark',
      sub: 'fixes bicycles',
      fonts: ['league-spartan-800', 'league-spartan-800', 'work-sans-500'],
      colors: MINT,
    },
  ],
]);
