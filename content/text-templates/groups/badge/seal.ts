/*
 * Draws a filled burst shape with a thin ring inside it and three centred lines of text on top.
 * The shape, the ring and the main word's width limit all scale from ACROSS, while the small lines
 * keep fixed sizes. Each entry in the exported list supplies the texts and fonts, and may replace
 * the default gold ground, white ink and 24 points.
 */
import { type Block, burstShape, circle, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, NAVY, RED, WHITE } from './colours.ts';

interface Seal {
  top: string;
  main: string;
  bottom: string;
  /**
   * Both members are plain strings, so the compiler will not notice if they are swapped: the first
   * sets the main word, the second sets both small lines.
   */
  fonts: [main: string, small: string];
  /**
   * Fills the burst only. The ring and the words take ink, so a new ground needs an ink that
   * stands out against it.
   */
  ground?: string;
  ink?: string;
  /**
   * Passed straight to burstShape, so it changes the edge and nothing else; the ring and the text
   * keep their places.
   */
  points?: number;
}

/**
 * Overall size that the ring and the main word are measured from. The text sizes, tracking and gap
 * below are absolute, so a change here also alters how they sit in proportion to the shape.
 */
const ACROSS = 800;

/** A seal with a scalloped edge. */
function draw({
  top,
  main,
  bottom,
  fonts: [face, small],
  ground = GOLD,
  ink = WHITE,
  points = 24,
}: Seal): Block {
  // The ring is 800 * 0.78 = 624 across. It has no fill, so the ground colour shows through and
  // the ring reads as a line drawn on the seal.
  const ring = circle(ACROSS * 0.78, { fill: null, stroke: line(ink, 4) });
  // The main word is fitted to 800 * 0.64 = 512, inside the 624 ring. A line that wide clears the
  // ring up to about 178 above or below the centre, since the square root of 312² - 256² is about
  // 178. The small lines are not fitted, so a long one is not shrunk and comes nearest to the
  // ring, which is narrower at their height.
  const words = vstack(
    [
      text(top, small, { size: 48, track: 160, color: ink }),
      text(main, face, { fit: ACROSS * 0.64, color: ink, maxSize: 200 }),
      text(bottom, small, { size: 42, track: 140, color: ink }),
    ],
    { gap: 30 },
  );
  // The order matters: the opaque burst has to lie at the bottom, because it would cover the ring
  // and the words if it came later.
  return over(over(burstShape(ACROSS, ground, points, 0.9), ring), words);
}

/**
 * Every entry is a title, a list of tags and the object handed to draw. Fields left out fall back
 * to the defaults in its signature, so Seal Gold, which names only its texts and fonts, comes out
 * gold with white ink and 24 points.
 */
export const seal = look(draw, [
  [
    'Seal Gold',
    ['quality', 'handmade'],
    { top: 'TRULY', main: 'Finest', bottom: 'QUALITY', fonts: ['playfair-900', 'montserrat-600'] },
  ],
  [
    'Seal New',
    ['new', 'shop'],
    {
      top: 'JUST IN',
      main: 'NEW',
      bottom: 'TRY IT FIRST',
      fonts: ['bowlby-one', 'oswald-400'],
      ground: RED,
      points: 16,
    },
  ],
  [
    'Seal Handmade',
    ['handmade', 'shop'],
    {
      top: 'ONE OF A KIND',
      main: 'Handmade',
      bottom: 'WITH CARE',
      fonts: ['satisfy', 'josefin-sans-300'],
      ground: '#8c5a6b',
      points: 32,
    },
  ],
  [
    'Seal Approved',
    ['quality', 'school'],
    {
      top: 'CHECKED AND',
      main: 'APPROVED',
      bottom: 'BY YOUR TEACHER',
      fonts: ['archivo-black', 'dm-sans-700'],
      ground: GREEN,
    },
  ],
  [
    'Seal Winner',
    ['congratulations', 'sport'],
    {
      top: 'FIRST PLACE',
      main: 'Winner',
      bottom: 'WELL DONE',
      fonts: ['lobster', 'jost-600'],
      ground: NAVY,
      ink: '#f2cf73',
      points: 20,
    },
  ],
  [
    'Seal Graduate',
    ['graduation', 'congratulations'],
    {
      top: 'CLASS OF 2027',
      main: 'Graduate',
      bottom: 'RUNS ON COFFEE',
      fonts: ['abril-fatface', 'josefin-sans-300'],
      ground: '#1a2f52',
      ink: '#f2cf73',
      points: 28,
    },
  ],
  [
    'Seal Half Off',
    ['sale', 'price'],
    {
      top: 'UP TO',
      main: '50% off',
      bottom: 'ALL SHOES',
      fonts: ['titan-one', 'montserrat-600'],
      ground: '#b5261e',
      points: 18,
    },
  ],
  [
    'Seal Hiring',
    ['hiring', 'business'],
    {
      top: 'WE ARE',
      main: 'Hiring',
      bottom: 'CAKE ON FRIDAYS',
      fonts: ['fraunces-900', 'work-sans-500'],
      ground: '#14707a',
      points: 22,
    },
  ],
  [
    'Seal Eid',
    ['ramadan', 'food'],
    {
      top: 'HAPPY',
      main: 'Eid',
      bottom: 'SWEETS FOR ALL',
      fonts: ['playfair-900', 'jost-600'],
      ground: '#0f5a4a',
      ink: '#f2d98c',
      points: 30,
    },
  ],
  [
    'Seal Hanukkah',
    ['hanukkah', 'party'],
    {
      top: 'EIGHT NIGHTS',
      main: 'Hanukkah',
      bottom: 'ONE BIG FAMILY',
      fonts: ['abril-fatface', 'jost-600'],
      ground: '#2450a0',
      points: 16,
    },
  ],
  [
    'Seal Retired',
    ['retirement', 'funny'],
    {
      top: 'OFFICIALLY',
      main: 'Retired',
      bottom: 'ASK ME TOMORROW',
      fonts: ['lobster', 'oswald-400'],
      ground: '#b5542a',
      points: 22,
    },
  ],
  [
    'Seal Black Friday',
    ['sale', 'black friday'],
    {
      top: 'BLACK FRIDAY',
      main: '–40%',
      bottom: 'UNTIL MIDNIGHT',
      fonts: ['archivo-black', 'montserrat-600'],
      ground: '#161616',
      ink: '#ffd23f',
      points: 20,
    },
  ],
  [
    'Seal Mother',
    ['mother’s day', 'congratulations'],
    {
      top: 'FIRST PRIZE',
      main: 'Best Mum',
      bottom: 'EVERY YEAR',
      fonts: ['satisfy', 'dm-sans-700'],
      ground: '#c2416b',
      points: 26,
    },
  ],
  [
    'Seal Father',
    ['father’s day', 'congratulations'],
    {
      top: 'WORLD CLASS',
      main: 'Dad',
      bottom: 'AND GRILL MASTER',
      fonts: ['bowlby-one', 'work-sans-500'],
      ground: '#1f4f6e',
      ink: '#ffe3a3',
      points: 18,
    },
  ],
  [
    'Seal Get Well',
    ['get well', 'kids'],
    {
      top: 'GET WELL SOON',
      main: 'Brave',
      bottom: 'PATIENT OF THE DAY',
      fonts: ['titan-one', 'dm-sans-700'],
      ground: '#2a8f86',
      points: 16,
    },
  ],
  [
    'Seal Irish',
    ['st patrick’s day', 'drinks'],
    {
      top: 'HAPPY',
      main: 'St Patrick’s',
      bottom: 'DAY TO YOU',
      fonts: ['bevan', 'oswald-400'],
      ground: '#1f7a45',
      ink: '#ffe08a',
      points: 24,
    },
  ],
  [
    'Seal Fourth',
    ['independence day', 'food'],
    {
      top: '4TH OF JULY',
      main: 'Cookout',
      bottom: 'BRING A FORK',
      fonts: ['alfa-slab-one', 'barlow-condensed-600'],
      ground: '#c2283a',
      points: 20,
    },
  ],
  [
    'Seal Bridal',
    ['wedding', 'bridal shower'],
    {
      top: 'BRIDAL SHOWER',
      main: 'Team Bride',
      bottom: 'NO CRYING YET',
      fonts: ['pacifico', 'jost-600'],
      ground: '#b8667f',
      points: 32,
    },
  ],
  [
    'Seal Diwali',
    ['diwali', 'food'],
    {
      top: 'HAPPY',
      main: 'Diwali',
      bottom: 'SWEETS INSIDE',
      fonts: ['caprasimo', 'jost-600'],
      ground: '#b83a17',
      ink: '#ffe9b0',
      points: 28,
    },
  ],
  [
    'Seal Bake Sale',
    ['bake sale', 'bakery'],
    {
      top: 'BAKE SALE',
      main: 'Yum!',
      bottom: 'ALL FOR THE LIBRARY',
      fonts: ['chango', 'dm-sans-700'],
      ground: '#a83c62',
      points: 20,
    },
  ],
]);
