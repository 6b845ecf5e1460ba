/*
 * Draws one large script word over a line of spaced small print. The table at the end supplies
 * words, fonts and colours, and the same draw function serves each entry. A look may name two
 * colours, one or none, and the defaults fill in the rest.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CORAL, GREEN, INK, NAVY, PLUM, ROSE, TEAL } from './colours.ts';

interface Headline {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  ink?: string;
  /**
   * Falls back to the resolved ink, not to INK itself: Great Vibes Thanks sets only NAVY and gets
   * both lines in it, while Alex Brush Hello sets neither and gets INK twice. In the parameter
   * list ink must stay before accent, since defaults are evaluated from left to right and reading
   * ink too early would throw.
   */
  accent?: string;
}

/** One large word by hand, with small print below. */
const draw = ({ word, sub, fonts: [face, small], ink = INK, accent = ink }: Headline): Block =>
  vstack(
    [
      text(word, face, { fit: 760, maxSize: 420, color: ink }),
      text(sub, small, { size: 48, track: 180, color: accent }),
    ],
    { gap: 50 },
  );

export const headline = look(draw, [
  [
    'Great Vibes Thanks',
    ['thank you'],
    { word: 'Thank you', sub: 'FOR ALL OF IT', fonts: ['great-vibes', 'montserrat-400'], ink: NAVY },
  ],
  [
    'Alex Brush Hello',
    ['welcome'],
    { word: 'Hello', sub: 'COME RIGHT IN', fonts: ['alex-brush', 'josefin-sans-300'] },
  ],
  [
    'Kaushan Adventure',
    ['outdoors', 'travel'],
    {
      word: 'Adventure',
      sub: 'STARTS AT THE DOOR',
      fonts: ['kaushan-script', 'barlow-condensed-600'],
      ink: GREEN,
    },
  ],
  [
    'Dancing Happy',
    ['birthday'],
    { word: 'Happy Birthday', sub: 'MAKE A WISH', fonts: ['dancing-script', 'quicksand-500'], ink: ROSE },
  ],
  [
    'Sacramento Love',
    ['love', 'wedding'],
    { word: 'Love you', sub: 'STILL & ALWAYS', fonts: ['sacramento', 'tenor-sans'], ink: CORAL },
  ],
  [
    'Parisienne Bonjour',
    ['coffee', 'travel'],
    { word: 'Bonjour', sub: 'COFFEE FIRST', fonts: ['parisienne', 'raleway-300'], ink: TEAL },
  ],
  [
    'Allura Dream',
    ['motivation', 'kids'],
    { word: 'Dream big', sub: 'LITTLE ONE', fonts: ['allura', 'jost-300'], ink: PLUM },
  ],
  [
    'Pinyon Forever',
    ['wedding', 'love'],
    { word: 'Forever', sub: 'STARTS ON SATURDAY', fonts: ['pinyon-script', 'montserrat-400'] },
  ],
  [
    'Reserved For Grandma',
    ['reserved', 'family'],
    {
      word: 'Reserved',
      sub: 'FOR GRANDMA, ALWAYS',
      fonts: ['alex-brush', 'tenor-sans'],
      ink: '#4a5a48',
      accent: '#8c6a35',
    },
  ],
]);
