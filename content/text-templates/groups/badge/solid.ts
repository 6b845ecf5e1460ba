/*
 * Draws a filled disc with text running round its edge and one or more large lines in the middle.
 * The letter size fixes the depth of the edge band, and what remains inside it limits the width of
 * the main lines. The disc goes through lettersRound first and the main text is laid over the
 * result. A line break in main splits it into separately fitted lines and also selects a narrower
 * width limit.
 */
import { type Block, circle, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, NAVY, ORANGE, RED, TEAL, WHITE } from './colours.ts';
import { lettersRound } from './letters-round.ts';

interface Solid {
  top: string;
  bottom: string;
  /**
   * A line break starts a new line. A trailing break counts too: it adds an empty line and
   * switches to the narrower limit.
   */
  main: string;
  fonts: [main: string, small: string];
  /**
   * Required, unlike ink, because the disc is what the light default ink is read against.
   */
  ground: string;
  ink?: string;
  /**
   * Letter size of the edge text. A smaller value leaves more room for a long phrase round the
   * edge and also enlarges the middle: size 50 gives an inner radius of 284, against 269.6 at the
   * default 58.
   */
  size?: number;
}

/**
 * Diameter of the disc. Both radii in draw derive from it, but the letter size, the text cap and
 * the line gap do not.
 */
const ACROSS = 800;

/** A disc of colour with letters round its edge. */
function draw({ top, bottom, main, fonts: [face, small], ground, ink = WHITE, size = 58 }: Solid): Block {
  // Outer limit of the letters, 400 - 26 = 374. The thin ring below has a radius of 386, so the
  // letters keep 12 clear of it.
  const outer = ACROSS / 2 - 26;
  // Inner limit of the letters. The band is 1.8 letter sizes deep, so at size 58 this is 374 -
  // 104.4 = 269.6, and at size 64 it is 258.8. No circle is drawn here; the value only places the
  // letters and limits the main text.
  const inner = outer - size * 1.8;
  // The first circle has the fill and no stroke, the second a stroke and no fill. Reversing them
  // would hide the thin ring under the disc.
  const disc = over(
    circle(ACROSS, { fill: ground }),
    circle(ACROSS - 28, { fill: null, stroke: line(ink, 3) }),
  );
  // Takes the same size, outer and inner that were worked out above. Changing one of them only in
  // this call would let the edge letters drift from the space kept free for them.
  const badge = lettersRound(disc, { top, bottom, font: small, size, ink, outer, inner });
  // Without a line break this gives an array of one, so single and split texts share the same path
  // below.
  const lines = main.split('\n');
  // Two lines reach farther up and down, where the disc is narrower.
  const fit = inner * (lines.length > 1 ? 1.42 : 1.84);
  // At size 58 a single line may be about 496 wide and each of two lines about 383. At those
  // widths the corners stay within the inner radius up to about 106 and 190 from the centre. Each
  // line is fitted by itself, so a short word beside a long one comes out larger, until maxSize
  // stops it at 230. Three or more lines would get the same limit as two.
  const words = lines.map((each) => text(each, face, { fit, color: ink, maxSize: 230 }));
  return over(badge, vstack(words, { gap: 30 }));
}

/**
 * Entries hold a title, tags and draw's argument. Those with edge phrases of unusual length set
 * size as well, as Solid Mother does with 50 for its long top phrase, while Solid Red uses 64 for
 * shorter ones.
 */
export const solid = look(draw, [
  [
    'Solid Red',
    ['sale', 'shop'],
    {
      top: 'THIS WEEK ONLY',
      main: '50%\nOFF',
      bottom: 'IN ALL DEPARTMENTS',
      fonts: ['anton', 'barlow-condensed-600'],
      ground: RED,
      size: 64,
    },
  ],
  [
    'Solid Green',
    ['quality', 'food'],
    {
      top: 'FROM OUR OWN FIELDS',
      main: 'Organic',
      bottom: 'NOTHING ADDED',
      fonts: ['pacifico', 'dm-sans-700'],
      ground: GREEN,
    },
  ],
  [
    'Solid Navy',
    ['quality', 'shop'],
    {
      top: 'MADE TO LAST',
      main: 'TEN\nYEARS',
      bottom: 'GUARANTEED',
      fonts: ['bevan', 'league-spartan-800'],
      ground: NAVY,
    },
  ],
  [
    'Solid Orange',
    ['summer', 'drinks'],
    {
      top: 'COLD & SWEET',
      main: 'Orange\nJuice',
      bottom: 'PRESSED TODAY',
      fonts: ['lilita-one', 'poppins-500'],
      ground: ORANGE,
    },
  ],
  [
    'Solid Black',
    ['music', 'party'],
    {
      top: 'DOORS AT NINE',
      main: 'LIVE',
      bottom: 'DANCE TILL LATE',
      fonts: ['rubik-mono-one', 'jost-600'],
      ground: INK,
    },
  ],
  [
    'Solid Teal',
    ['free', 'mail'],
    {
      top: 'ON EVERY ORDER',
      main: 'Free\nShipping',
      bottom: 'NO MINIMUM',
      fonts: ['fredoka-600', 'nunito-700'],
      ground: TEAL,
    },
  ],
  [
    'Solid Spooky',
    ['halloween', 'party'],
    {
      top: 'ENTER IF YOU DARE',
      main: 'Haunted\nHouse',
      bottom: 'OPEN TILL MIDNIGHT',
      fonts: ['creepster', 'special-elite'],
      ground: '#2b1840',
      ink: '#ffb14d',
    },
  ],
  [
    'Solid Easter',
    ['easter', 'kids'],
    {
      top: 'HOP INTO THE GARDEN',
      main: 'Easter',
      bottom: 'EGG HUNT AT TEN',
      fonts: ['pacifico', 'fredoka-600'],
      ground: '#3f8a63',
    },
  ],
  [
    'Solid Retired',
    ['retirement', 'funny'],
    {
      top: 'NO MORE ALARM CLOCKS',
      main: 'Retired',
      bottom: 'ASK ME SLOWLY',
      fonts: ['shrikhand', 'league-spartan-800'],
      ground: '#14707a',
    },
  ],
  [
    'Solid Lucky',
    ['st patrick’s day', 'party'],
    {
      top: 'HAPPY ST PATRICK’S DAY',
      main: 'Lucky',
      bottom: 'SINCE THIS MORNING',
      fonts: ['caprasimo', 'jost-600'],
      ground: '#22753f',
    },
  ],
  [
    'Solid Barbecue',
    ['food', 'summer', 'bbq'],
    {
      top: 'LOW, SLOW & SMOKY',
      main: 'BBQ',
      bottom: 'BRING AN APPETITE',
      fonts: ['bowlby-one', 'oswald-700'],
      ground: '#8c2a16',
      ink: '#ffe9c7',
    },
  ],
  [
    'Solid Pet Care',
    ['pets', 'business'],
    {
      top: 'FOR PAWS & WHISKERS',
      main: 'Pet Care',
      bottom: 'TREATS AT THE DOOR',
      fonts: ['lilita-one', 'nunito-700'],
      ground: '#1a2f52',
    },
  ],
  [
    'Solid Football',
    ['sport', 'football soccer'],
    {
      top: 'SATURDAY AT THREE',
      main: 'Football',
      bottom: 'ORANGES AT HALF TIME',
      fonts: ['alfa-slab-one', 'barlow-condensed-600'],
      ground: '#22563c',
    },
  ],
  [
    'Solid Fourth',
    ['independence day', 'party'],
    {
      top: 'FOURTH OF JULY',
      main: 'Party',
      bottom: 'STARS, STRIPES & CORN',
      fonts: ['rye', 'oswald-400'],
      ground: '#0a3161',
    },
  ],
  [
    'Solid Ramadan',
    ['ramadan', 'food'],
    {
      top: 'IFTAR BOXES TO GO',
      main: 'Ramadan\nKareem',
      bottom: 'READY BEFORE SUNSET',
      fonts: ['fraunces-900', 'jost-600'],
      ground: '#3a2a6b',
      ink: '#f5d98b',
    },
  ],
  [
    'Solid Hanukkah',
    ['hanukkah', 'bakery'],
    {
      top: 'FRESH FOR HANUKKAH',
      main: 'Jelly\ndoughnuts',
      bottom: 'EIGHT IN EVERY BOX',
      fonts: ['titan-one', 'dm-sans-700'],
      ground: '#1c6fb8',
    },
  ],
  [
    'Solid Black Friday',
    ['sale', 'black friday'],
    {
      top: 'DOORS OPEN AT SEVEN',
      main: 'BLACK\nFRIDAY',
      bottom: 'COFFEE IS ON US',
      fonts: ['anton', 'barlow-condensed-600'],
      ground: '#101010',
      ink: '#ff5a4d',
    },
  ],
  [
    'Solid Mother',
    ['mother’s day', 'garden'],
    {
      top: 'FLOWERS FOR MOTHER’S DAY',
      main: 'For\nMum',
      bottom: 'TIED WHILE YOU WAIT',
      fonts: ['pacifico', 'jost-600'],
      ground: '#d8577f',
      size: 50,
    },
  ],
  [
    'Solid Father',
    ['father’s day', 'food'],
    {
      top: 'FATHER’S DAY SPECIAL',
      main: 'Steak\n& chips',
      bottom: 'DADS EAT FREE',
      fonts: ['alfa-slab-one', 'oswald-400'],
      ground: '#5b2b1c',
      ink: '#ffd9a0',
    },
  ],
  [
    'Solid Get Well',
    ['get well', 'food'],
    {
      top: 'GET WELL SOON',
      main: 'Chicken\nsoup',
      bottom: 'DOCTOR GRANDMA',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#d9822b',
    },
  ],
  [
    'Solid Irish',
    ['st patrick’s day', 'party'],
    {
      top: 'ST PATRICK’S DAY',
      main: 'Go\nGreen',
      bottom: 'WEAR IT ALL DAY',
      fonts: ['bowlby-one', 'work-sans-500'],
      ground: '#0f6b3a',
      ink: '#f7f0c6',
    },
  ],
  [
    'Solid Bridal',
    ['wedding', 'bridal shower'],
    {
      top: 'BRIDAL SHOWER BRUNCH',
      main: 'She\nsaid yes',
      bottom: 'WE SAID CAKE',
      fonts: ['satisfy', 'jost-600'],
      ground: '#6f4a7f',
      ink: '#fde7d2',
      size: 52,
    },
  ],
  [
    'Solid Cyber Monday',
    ['cyber monday', 'sale'],
    {
      top: 'FREE SHIPPING ALL DAY',
      main: 'CYBER\nMONDAY',
      bottom: 'NO QUEUE, NO COAT',
      fonts: ['russo-one', 'jost-600'],
      ground: '#0b7285',
      ink: '#e9fff8',
    },
  ],
  [
    'Solid Car Wash',
    ['fundraiser', 'school'],
    {
      top: 'BAND FUNDRAISER',
      main: 'Car wash',
      bottom: 'TEN DOLLARS A CAR',
      fonts: ['lilita-one', 'dm-sans-700'],
      ground: '#2166c2',
    },
  ],
  [
    'Solid Back To School',
    ['school', 'kids'],
    {
      top: 'BACK TO SCHOOL',
      main: 'First\nday',
      bottom: 'SHOES ON THE RIGHT FEET',
      fonts: ['fredoka-600', 'dm-sans-700'],
      ground: '#f2b705',
      ink: '#1d3557',
    },
  ],
  [
    'Solid Anniversary',
    ['anniversary', 'shop'],
    {
      top: 'HAPPY ANNIVERSARY',
      main: '25\nyears',
      bottom: 'THANK YOU ALL',
      fonts: ['abril-fatface', 'montserrat-600'],
      ground: '#6b1f3a',
      ink: '#f5d9a0',
    },
  ],
  [
    'Solid Good Luck',
    ['good luck', 'sport'],
    {
      top: 'GOOD LUCK',
      main: 'Go\nget it',
      bottom: 'WE ARE WATCHING',
      fonts: ['shrikhand', 'league-spartan-800'],
      ground: '#2f7d4f',
      ink: '#fff6d8',
    },
  ],
  [
    'Solid Valentine',
    ['valentine', 'bakery'],
    {
      top: 'HAPPY VALENTINE’S DAY',
      main: 'Sweet\nheart',
      bottom: 'BAKED FOR TWO',
      fonts: ['pacifico', 'jost-600'],
      ground: '#d6336c',
      ink: '#fff0f3',
    },
  ],
]);
