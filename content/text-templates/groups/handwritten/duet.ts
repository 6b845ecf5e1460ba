import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, PLUM, ROSE, TEAL } from './colours.ts';

interface Duet {
  first: string;
  second: string;
  fonts: [first: string, second: string];
  ink?: string;
  accent?: string;
}

/** Two hands, two colours, one thought. */
const draw = ({ first, second, fonts, ink = PLUM, accent = TEAL }: Duet): Block =>
  vstack(
    [text(first, fonts[0], { fit: 720, color: ink }), text(second, fonts[1], { fit: 540, color: accent })],
    {
      gap: 40,
    },
  );

export const duet = look(draw, [
  [
    'Duet Tea',
    ['drinks', 'home'],
    { first: 'Tea time', second: 'is any time', fonts: ['pacifico', 'amatic-700'], ink: GREEN, accent: ROSE },
  ],
]);
