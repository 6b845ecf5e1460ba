/*
 * Stacks two short texts in different fonts and colours, the first fitted to 720 and the second to
 * 540. Neither has a size cap, so the number of letters largely decides how tall each line gets.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { GREEN, NAVY, PLUM, ROSE, TEAL } from './colours.ts';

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

/**
 * The ground that two of the looks pass is meant for carded; Duet has no such field and draw never
 * reads it. Duet Tea leaves it out.
 */
export const duet = look(carded(draw), [
  [
    'Duet Tea',
    ['drinks', 'home'],
    { first: 'Tea time', second: 'is any time', fonts: ['pacifico', 'amatic-700'], ink: GREEN, accent: ROSE },
  ],
  [
    'Duet Sea',
    ['summer', 'travel'],
    {
      first: 'Salty hair',
      second: 'sandy sandwiches',
      fonts: ['satisfy', 'permanent-marker'],
      ground: '#e2eff4',
      ink: NAVY,
    },
  ],
  [
    'Duet Rose',
    ['love', 'garden'],
    {
      first: 'Wild roses',
      second: 'picked for you',
      fonts: ['great-vibes', 'shadows-into-light'],
      ground: '#fdeff1',
      ink: ROSE,
      accent: GREEN,
    },
  ],
]);
