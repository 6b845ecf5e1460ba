/*
 * Sets a closing phrase in a large accented face above a smaller, widely spaced name. The phrase
 * is fitted to a width, while the name keeps one size in every look.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREEN, INK, PLUM } from './colours.ts';

interface SignOff {
  closing: string;
  name: string;
  /**
   * The first font belongs to the closing and the second to the name; swapping them swaps the two
   * styles.
   */
  fonts: [closing: string, name: string];
  accent?: string;
}

/** How a letter ends. */
const draw = ({ closing, name, fonts: [face, second], accent = CLAY }: SignOff): Block =>
  vstack(
    [
      text(closing, face, { fit: 560, color: accent }),
      text(name, second, { size: 58, track: 120, color: INK }),
    ],
    {
      gap: 50,
    },
  );

/**
 * This call runs as the module loads and draw is a const, so draw has to be defined above it.
 */
export const signOff = look(draw, [
  [
    'Sign Off Love',
    ['love', 'family'],
    { closing: 'With love', name: 'GRANDMA', fonts: ['alex-brush', 'josefin-sans-300'] },
  ],
  [
    'Sign Off Thanks',
    ['thank you'],
    { closing: 'Many thanks', name: 'THE NEWLYWEDS', fonts: ['allura', 'cormorant-500'], accent: PLUM },
  ],
  [
    'Sign Off Cheers',
    ['party', 'congratulations'],
    { closing: 'Cheers!', name: 'YOUR TEAM', fonts: ['caveat-700', 'league-spartan-800'], accent: BLUE },
  ],
  [
    'Sign Off Warmly',
    ['contact', 'christmas'],
    { closing: 'Warmly', name: 'THE PARKERS', fonts: ['dancing-script', 'montserrat-400'], accent: GREEN },
  ],
]);
