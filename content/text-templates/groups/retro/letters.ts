/*
 * Draws retro lettering that stands without a frame: a hard shadow, a thick outline, stripes
 * beneath the word, or a tilt. The sign and fat drawings style their main word and leave the small
 * line to a shared helper, while the striped and tilted ones build their own stacks. As with the
 * framed looks, each draw function is passed to look with its presets.
 */
import { type Block, line, rect, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { AVOCADO, BROWN, MUSTARD, ORANGE, PINK, PURPLE, RUST, TEAL } from './colours.ts';

/**
 * The shade is read by drawSign and drawFat only; the other two drawings take extra colours
 * through their own wider types.
 */
interface Letters {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink?: string;
  shade?: string;
}

/**
 * Puts the small line below a finished main block. The callers pass their shade as the colour, so
 * the line matches the shadow or the outline above it.
 */
const under = (main: Block, sub: string, font: string, color: string): Block =>
  vstack([main, text(sub, font, { size: 58, track: 80, color })], { gap: 46 });

/** Fat letters with a hard shadow. */
function drawSign({ main, sub, fonts: [face, small], ink = RUST, shade = BROWN }: Letters): Block {
  // Zero blur gives the shadow a hard edge. At 45 degrees a distance of 14 moves it about 9.9 both
  // sideways and up or down.
  const shadow = { color: shade, angle: 45, distance: 14, blur: 0 };
  return under(text(main, face, { fit: 740, maxSize: 330, color: ink, shadow }), sub, small, shade);
}

export const sign = look(drawSign, [
  [
    'Groovy Baby',
    ['party', 'funny'],
    { main: 'Groovy', sub: 'AND SLIGHTLY LATE', fonts: ['shrikhand', 'righteous'] },
  ],
  [
    'Road Trip',
    ['travel', 'summer'],
    { main: 'Road Trip', sub: 'SNACKS INCLUDED', fonts: ['lobster', 'bebas-neue'], ink: TEAL },
  ],
  [
    'Sunny Side Up',
    ['food', 'coffee'],
    { main: 'Sunny Side', sub: 'UP ALL MORNING', fonts: ['pacifico', 'lilita-one'], ink: MUSTARD },
  ],
]);

/** Letters with a thick outline in a second colour. */
const drawFat = ({ main, sub, fonts: [face, small], ink = MUSTARD, shade = BROWN }: Letters): Block =>
  under(text(main, face, { fit: 740, maxSize: 340, color: ink, stroke: line(shade, 18) }), sub, small, shade);

export const fat = look(drawFat, [
  [
    'Funky Town',
    ['music', 'party'],
    { main: 'Funky', sub: 'SINCE BREAKFAST', fonts: ['titan-one', 'poppins-800'] },
  ],
]);

/** A word over three stripes. */
function drawStripes({
  main,
  sub,
  fonts: [face, small],
  ink = BROWN,
  colors = [RUST, ORANGE, MUSTARD],
}: Letters & { colors?: string[] }): Block {
  // One bar is made per colour, so three colours give 72 of stripes and a fourth would add 24.
  // Their width equals the word's fit of 740.
  const bars = vstack(colors.map((fill) => rect(740, 24, { fill })));
  const word = text(main, face, { fit: 740, maxSize: 330, color: ink });
  // The two gaps run from top to bottom: 28 from word to bars, then 40 from bars to small line.
  return vstack([word, bars, text(sub, small, { size: 56, track: 100, color: ink })], { gap: [28, 40] });
}

export const stripes = look(drawStripes, [
  [
    'Golden Coast',
    ['summer', 'travel'],
    { main: 'Coastline', sub: 'SURF & SAND', fonts: ['righteous', 'righteous'] },
  ],
  [
    'Record Store',
    ['music', 'shop'],
    { main: 'RECORDS', sub: 'BOUGHT, SOLD, HUMMED', fonts: ['bowlby-one', 'barlow-condensed-600'] },
  ],
  [
    'Campsite',
    ['outdoors', 'family'],
    {
      main: 'Campers',
      sub: 'PITCHED WITH A VIEW',
      fonts: ['shrikhand', 'oswald-700'],
      ink: '#24504c',
      colors: [TEAL, MUSTARD, ORANGE],
    },
  ],
  [
    'Tennis Club',
    ['sport'],
    {
      main: 'Tennis',
      sub: 'SUNDAYS AT TEN',
      fonts: ['lobster', 'poppins-800'],
      ink: AVOCADO,
      colors: ['#a8b85a', MUSTARD, RUST],
    },
  ],
]);

interface Tilted extends Letters {
  accent?: string;
}

/** Written uphill, with a shadow in another colour. */
function drawTilted({ main, sub, fonts: [face, small], ink = TEAL, accent = RUST }: Tilted): Block {
  // The shadow and the small line both take accent, so 'Diner' gets rust letters with a blue-green
  // shadow and a blue-green line below.
  const shadow = { color: accent, angle: 45, distance: 10, blur: 0 };
  const word = text(main, face, { fit: 720, maxSize: 320, color: ink, shadow });
  // Aligning to the right happens before the turn, so the small line ends level with the word
  // along the slope and both climb at the same angle.
  return turn(vstack([word, text(sub, small, { size: 66, color: accent })], { gap: 40, align: 'right' }), -8);
}

export const tilted = look(drawTilted, [
  [
    'Stay Cool',
    ['summer', 'quote'],
    { main: 'Stay cool', sub: 'eat ice cream', fonts: ['pacifico', 'patrick-hand'] },
  ],
  [
    'Diner',
    ['food', 'open'],
    {
      main: 'Diner',
      sub: 'pancakes all day',
      fonts: ['lobster', 'oswald-400'],
      ink: RUST,
      accent: '#2d6f73',
    },
  ],
  [
    'Thanks A Bunch',
    ['thank you'],
    { main: 'Thanks!', sub: 'a whole bunch', fonts: ['caprasimo', 'caveat-700'], ink: PINK, accent: PURPLE },
  ],
]);
