/*
 * Draws a greeting in a script font with three stars above and a remark below, spaced evenly in
 * one stack. The greeting is scaled to a width within limits, while stars and remark keep fixed
 * sizes. One accent colour serves both the stars and the remark, which ties top and bottom
 * together. The table lists the occasions, from holidays to sympathy cards.
 */
import { type Block, hstack, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, NAVY, ROSE } from './colours.ts';

interface Wish {
  /**
   * Fitted to a width of 680 but never set larger than 300. A long wish such as 'Happy
   * Thanksgiving' is made smaller to fit, and a short one stops at 300 instead of filling the
   * width.
   */
  word: string;
  /**
   * Drawn at size 58 whatever its length, so a long remark isn't shrunk and can become wider than
   * the wish above it.
   */
  sub: string;
  /**
   * The script font for the wish comes first, then the one for the remark.
   */
  fonts: [script: string, small: string];
  /**
   * Colours the wish alone and is NAVY when left out.
   */
  ink?: string;
  /**
   * Colours the remark as well as the stars, GOLD when left out. A shade that suits the stars must
   * therefore also be readable as small text.
   */
  accent?: string;
}

/** A wish under three stars. */
const draw = ({ word, sub, fonts: [face, small], ink = NAVY, accent = GOLD }: Wish): Block =>
  vstack(
    [
      hstack([star(44, accent), star(68, accent), star(44, accent)], { gap: 26 }),
      text(word, face, { fit: 680, maxSize: 300, color: ink }),
      text(sub, small, { size: 58, color: accent }),
    ],
    { gap: 44 },
  );

/**
 * A row may set both colours, one or neither: 'Wish Night' takes both defaults, 'Wish Baby'
 * changes the ink and keeps the gold. The three stars measure 44, 68 and 44, the largest in the
 * middle, and are the same for all occasions, so only words, fonts and colours tell the rows
 * apart.
 */
export const wish = look(draw, [
  [
    'Wish Holiday',
    ['christmas'],
    {
      word: 'Merry Christmas',
      sub: 'and a very long nap',
      fonts: ['great-vibes', 'lora-italic'],
      ink: GREEN,
    },
  ],
  [
    'Wish Night',
    ['baby', 'kids'],
    { word: 'Good night', sub: 'little bear', fonts: ['sacramento', 'quicksand-500'] },
  ],
  [
    'Wish Baby',
    ['baby', 'congratulations'],
    { word: 'It’s a girl', sub: 'ten tiny toes', fonts: ['parisienne', 'nunito-700'], ink: ROSE },
  ],
  [
    'Wish Halloween',
    ['halloween'],
    {
      word: 'Happy Halloween',
      sub: 'sweets are by the door',
      fonts: ['satisfy', 'patrick-hand'],
      ink: '#b4500f',
      accent: '#5a2d82',
    },
  ],
  [
    'Wish Thanksgiving',
    ['thanksgiving', 'family'],
    {
      word: 'Happy Thanksgiving',
      sub: 'to everyone at this table',
      fonts: ['alex-brush', 'lora-italic'],
      ink: '#9a4218',
      accent: '#8a6a24',
    },
  ],
  [
    'Wish Easter',
    ['easter', 'family'],
    {
      word: 'Happy Easter',
      sub: 'look behind the sofa',
      fonts: ['pacifico', 'quicksand-500'],
      ink: '#7a55b8',
      accent: '#3f8f66',
    },
  ],
  [
    'Wish Graduate',
    ['graduation', 'congratulations'],
    {
      word: 'Congrats, grad!',
      sub: 'the naps are yours now',
      fonts: ['kaushan-script', 'nunito-700'],
      ink: '#1f3b70',
      accent: '#b07d1e',
    },
  ],
  [
    'Wish Retirement',
    ['retirement', 'congratulations'],
    {
      word: 'Happy retirement',
      sub: 'Monday is cancelled',
      fonts: ['dancing-script', 'josefin-sans-300'],
      ink: '#14707a',
      accent: '#b5542a',
    },
  ],
  [
    'Wish Get Well',
    ['get well', 'mail'],
    {
      word: 'Get well soon',
      sub: 'soup is on its way',
      fonts: ['caveat-700', 'patrick-hand'],
      ink: '#2f7d56',
      accent: '#c0552d',
    },
  ],
  [
    'Wish Sympathy',
    ['sympathy', 'mail'],
    {
      word: 'With sympathy',
      sub: 'we are thinking of you',
      fonts: ['allura', 'cormorant-italic'],
      ink: '#46525e',
      accent: '#6d7a86',
    },
  ],
  [
    'Wish Hanukkah',
    ['hanukkah', 'family'],
    {
      word: 'Happy Hanukkah',
      sub: 'eight nights of doughnuts',
      fonts: ['parisienne', 'lato'],
      ink: '#1c4a9a',
      accent: '#9a7420',
    },
  ],
  [
    'Wish Ramadan',
    ['ramadan', 'family'],
    {
      word: 'Ramadan Kareem',
      sub: 'the dates are on the table',
      fonts: ['great-vibes', 'tenor-sans'],
      ink: '#0f5a4a',
      accent: '#a07a24',
    },
  ],
  [
    'Wish Bridal Shower',
    ['wedding', 'party', 'bridal shower'],
    {
      word: 'Bridal shower',
      sub: 'for Nina, with bubbles',
      fonts: ['sacramento', 'raleway-300'],
      ink: '#a8486a',
      accent: '#9a7a3a',
    },
  ],
  [
    'Wish Birthday',
    ['birthday', 'mail'],
    {
      word: 'Happy birthday',
      sub: 'and many happy cakes',
      fonts: ['caveat-700', 'quicksand-500'],
      ink: '#2456a8',
      accent: '#d0436b',
    },
  ],
  [
    'Wish Patrick',
    ['st patrick’s day'],
    {
      word: 'Luck of the Irish',
      sub: 'and a coat for the rain',
      fonts: ['satisfy', 'nunito-700'],
      ink: '#1f7a45',
      accent: '#a07a24',
    },
  ],
]);
