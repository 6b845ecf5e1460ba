import { type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SOFT } from './colours.ts';

interface Hairline {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** Words that hang from a thin line. */
const draw = ({ main, sub, fonts: [face, small], accent = INK }: Hairline): Block =>
  vstack(
    [
      rule(640, 3, accent),
      text(main, face, { size: 84, color: INK }),
      text(sub, small, { size: 40, color: SOFT }),
    ],
    { gap: [36, 30], align: 'left' },
  );

export const hairline = look(draw, [
  [
    'Hairline Title',
    ['title', 'text'],
    { main: 'Chapter two', sub: 'in which it rains', fonts: ['playfair-400', 'lora-italic'] },
  ],
  [
    'Hairline Plain',
    ['title', 'business'],
    { main: 'Next steps', sub: 'and who takes them', fonts: ['inter-700', 'inter-400'] },
  ],
  [
    'Hairline Clay',
    ['home', 'shop'],
    { main: 'Earthenware', sub: 'cups, bowls and plates', fonts: ['jost-600', 'jost-300'], accent: CLAY },
  ],
  [
    'Hairline Serif',
    ['food', 'list'],
    { main: 'To begin with', sub: 'soup, bread, good butter', fonts: ['prata', 'open-sans'] },
  ],
]);
