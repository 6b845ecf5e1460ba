/*
 * Draws a tall frame with two outlines, sets three lines of words in the middle and fills the
 * space left over with a pair of twigs. `draw` has to build the words first, because their height
 * decides how much room `twigs` gets and whether it returns anything at all. The frame paints its
 * own ground, so `draw` goes to `look` directly. The designs below differ just in their words,
 * fonts and colours, and everything they leave out falls back to the defaults in `draw`.
 */
import { centredAt } from '../../drawings/around.ts';
import { twig } from '../../drawings/plants.ts';
import { type Block, line, over, type Placed, rect, scatter, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, IVORY, ROSE } from './colours.ts';

interface Arch {
  top: string;
  /**
   * May hold a line break, as in 'Under\nthe trees'. Two lines make the words taller, which leaves
   * less room for the twigs.
   */
  main: string;
  bottom: string;
  /**
   * The second font serves both the top and the bottom line. Both entries are plain strings, so
   * swapped fonts still compile.
   */
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
  /**
   * Has no default: without it the frame is an outline with no fill, as in the designs for Bridal,
   * Chapel, Graduation and Sympathy.
   */
  ground?: string;
}

/**
 * The frame, the fitted main line and the place of the twigs are all worked out from these two
 * sizes. The ends stay round only while the height is larger than the width.
 */
const WIDTH = 540;
const HEIGHT = 780;

/** Twigs above and below the words, where these leave room. */
function twigs(room: number, accent: string): Placed[] {
  // Keeps 120 of the room free and stops growing at 170, which is reached once the room is 290.
  // Words 300 high leave a room of (780 - 300) / 2 = 240 and so a twig of 120.
  const length = Math.min(170, room - 120);
  // Below 90 there are no twigs at all, which happens when the room is under 210, that is, when
  // the words are higher than 360. This also catches words higher than the frame, where the room
  // and the length turn negative.
  if (length < 90) return [];
  const one = twig(length, [accent], 3);
  // The centre sits 14 further in than the middle of the room, away from the round end and closer
  // to the words. A room of 240 puts it at 134.
  const top = room / 2 + 14;
  const middle = WIDTH / 2;
  // The lower twig is the same block turned half round and measured from the bottom edge, so the
  // pair stays symmetrical: centres at 134 and 780 - 134 = 646, both at 270 across.
  return [centredAt(one, middle, top), centredAt(turn(one, 180), middle, HEIGHT - top)];
}

/** Words in a tall frame with round ends. */
function draw({ top, main, bottom, fonts: [face, small], ink = INK, accent = GOLD, ground }: Arch): Block {
  // A radius of half the width turns each end into a half circle. The inner outline is 36 smaller
  // both ways, 504 by 744, and its radius drops by 18 to 252, again half its own width. Change one
  // of these numbers without the other and the two curves no longer run parallel.
  const frame = over(
    rect(WIDTH, HEIGHT, { fill: ground ?? null, radius: WIDTH / 2, stroke: line(accent, 5) }),
    rect(WIDTH - 36, HEIGHT - 36, { fill: null, radius: WIDTH / 2 - 18, stroke: line(accent, 2) }),
  );
  // Only the main line is fitted, to 540 * 0.78 = 421.2, which leaves about 59 on either side. The
  // other two have fixed sizes, so their length is up to the design.
  const words = vstack(
    [
      text(top, small, { size: 40, track: 180, color: accent }),
      text(main, face, { fit: WIDTH * 0.78, color: ink, lineHeight: 0.95 }),
      text(bottom, small, { size: 38, track: 140, color: accent }),
    ],
    { gap: 44 },
  );
  // The words come last in `over`, on top of frame and twigs. The room is half of what the words
  // leave, since they sit centred with one share above and one below.
  return over(scatter(frame, twigs((HEIGHT - words.height) / 2, accent)), words);
}

/**
 * The default ink is nearly black, so each design with a dark ground, such as Eid or Diwali,
 * brings a light ink of its own.
 */
export const arch = look(draw, [
  [
    'Arch Bridal',
    ['wedding', 'party'],
    {
      top: 'BRIDAL',
      main: 'Shower',
      bottom: 'FOR NINA',
      fonts: ['great-vibes', 'josefin-sans-300'],
      accent: ROSE,
    },
  ],
  [
    'Arch Fill',
    ['invitation', 'food'],
    {
      top: 'SUPPER',
      main: 'Under\nthe trees',
      bottom: 'AT DUSK',
      fonts: ['cormorant-500', 'jost-300'],
      ink: IVORY,
      accent: '#e3c98b',
      ground: EMERALD,
    },
  ],
  [
    'Arch Spa',
    ['wellness', 'beauty'],
    { top: 'THE', main: 'Bath\nHouse', bottom: 'STEAM & OIL', fonts: ['prata', 'tenor-sans'], ground: IVORY },
  ],
  [
    'Arch Chapel',
    ['baby', 'invitation'],
    {
      top: 'BAPTISM',
      main: 'Elias',
      bottom: '2 MAY, 11 AM',
      fonts: ['dancing-script', 'raleway-300'],
      accent: '#5f7f97',
    },
  ],
  [
    'Arch Thanksgiving',
    ['thanksgiving', 'invitation'],
    {
      top: 'THANKSGIVING',
      main: 'Dinner',
      bottom: 'AT FOUR, HUNGRY',
      fonts: ['parisienne', 'tenor-sans'],
      ink: '#7a3a18',
      accent: '#b9842f',
      ground: '#fbf1de',
    },
  ],
  [
    'Arch Graduation',
    ['graduation', 'invitation'],
    {
      top: 'GRADUATION',
      main: 'Emily',
      bottom: 'CLASS OF 2027',
      fonts: ['playfair-italic', 'jost-600'],
      ink: '#1f3354',
      accent: '#b9842f',
    },
  ],
  [
    'Arch Sympathy',
    ['sympathy', 'mail'],
    {
      top: 'WITH DEEPEST',
      main: 'Sympathy',
      bottom: 'FROM ALL OF US',
      fonts: ['cormorant-italic', 'josefin-sans-300'],
      ink: '#3f4a55',
      accent: '#5f6d79',
    },
  ],
  [
    'Arch Eid',
    ['ramadan', 'family'],
    {
      top: 'EID',
      main: 'Mubarak',
      bottom: 'FROM OUR FAMILY',
      fonts: ['alex-brush', 'cinzel-500'],
      ink: '#f3e3b5',
      accent: '#d9b45c',
      ground: '#0f4a3c',
    },
  ],
  [
    'Arch Birthday',
    ['birthday', 'invitation'],
    {
      top: 'HAPPY BIRTHDAY',
      main: 'Clara',
      bottom: 'TODAY IS YOURS',
      fonts: ['great-vibes', 'josefin-sans-300'],
      ink: '#8a3d55',
      accent: '#97632f',
      ground: '#fbeeee',
    },
  ],
  [
    'Arch Ramadan',
    ['ramadan', 'food'],
    {
      top: 'RAMADAN',
      main: 'Kareem',
      bottom: 'IFTAR AT SUNSET',
      fonts: ['cormorant-500', 'tenor-sans'],
      ink: '#1d2f57',
      accent: '#a9824a',
      ground: '#f6f1e4',
    },
  ],
  [
    'Arch Hanukkah',
    ['hanukkah', 'family'],
    {
      top: 'HAPPY',
      main: 'Hanukkah',
      bottom: 'LOVE AND LIGHT',
      fonts: ['playfair-italic', 'jost-600'],
      ink: '#f2f5ff',
      accent: '#d9bb6a',
      ground: '#1b3568',
    },
  ],
  [
    'Arch Retirement',
    ['retirement', 'party'],
    {
      top: 'CHEERS TO',
      main: 'Robert',
      bottom: 'RETIRED AT LAST',
      fonts: ['dm-serif-display', 'lato'],
      ink: '#2d4a43',
      accent: '#a0702c',
      ground: '#f3f5ec',
    },
  ],
  [
    'Arch Black Friday',
    ['sale', 'black friday'],
    {
      top: 'BLACK',
      main: 'Friday',
      bottom: '30% OFF ALL',
      fonts: ['bodoni-500', 'raleway-800'],
      ink: '#ffffff',
      accent: '#d9b45c',
      ground: '#141414',
    },
  ],
  [
    'Arch Mother',
    ['mother’s day', 'love'],
    {
      top: 'FOR THE BEST',
      main: 'Mum',
      bottom: 'IN ANY WEATHER',
      fonts: ['parisienne', 'jost-600'],
      ink: '#a03e5c',
      accent: '#98703a',
      ground: '#fdf3f1',
    },
  ],
  [
    'Arch Father',
    ['father’s day', 'invitation'],
    {
      top: 'FATHER’S DAY',
      main: 'Lunch',
      bottom: 'DAD DOESN’T COOK',
      fonts: ['prata', 'lato'],
      ink: '#24405e',
      accent: '#98703a',
      ground: '#eef2f4',
    },
  ],
  [
    'Arch Get Well',
    ['get well', 'garden'],
    {
      top: 'GET WELL',
      main: 'Soon',
      bottom: 'THE GARDEN ASKS',
      fonts: ['dancing-script', 'raleway-800'],
      ink: '#2f6b4f',
      accent: '#94703a',
      ground: '#f1f6ee',
    },
  ],
  [
    'Arch Remember',
    ['sympathy', 'family'],
    {
      top: 'FOREVER',
      main: 'Loved',
      bottom: 'NEVER FAR AWAY',
      fonts: ['cormorant-500', 'lato'],
      ink: '#3c4658',
      accent: '#7a7f91',
      ground: '#f3f3f6',
    },
  ],
  [
    'Arch Diwali',
    ['diwali', 'family'],
    {
      top: 'JOY & LIGHT',
      main: 'Diwali',
      bottom: 'AND A FULL TABLE',
      fonts: ['playfair-italic', 'jost-600'],
      ink: '#ffe6a6',
      accent: '#e3ab4a',
      ground: '#5a1036',
    },
  ],
  [
    'Arch Bachelorette',
    ['bachelorette', 'travel'],
    {
      top: 'BACHELORETTE',
      main: 'Ella’s\nweekend',
      bottom: 'SEA & SPRITZ',
      fonts: ['dm-serif-display', 'jost-600'],
      ink: '#b0446b',
      accent: '#9a5a35',
      ground: '#fdeee6',
    },
  ],
  [
    'Arch Housewarming',
    ['housewarming', 'invitation'],
    {
      top: 'HOUSEWARMING',
      main: 'Nina\n& Paul',
      bottom: 'THE TOP BELL',
      fonts: ['prata', 'lato'],
      ink: '#2f4a3c',
      accent: '#8c6a35',
      ground: '#eef2e6',
    },
  ],
  [
    'Arch Marry Me',
    ['proposal', 'love'],
    {
      top: 'WILL YOU',
      main: 'Marry\nme?',
      bottom: 'TICK YES',
      fonts: ['parisienne', 'raleway-800'],
      ink: '#8f2f4c',
      accent: '#a06a3a',
      ground: '#fff4ef',
    },
  ],
  [
    'Arch Anniversary',
    ['anniversary', 'love'],
    {
      top: 'ANNIVERSARY',
      main: 'Always',
      bottom: 'TEN YEARS IN',
      fonts: ['cormorant-italic', 'jost-600'],
      ink: '#fff4e2',
      accent: '#e9c98a',
      ground: '#5c1f33',
    },
  ],
  [
    'Arch Engagement',
    ['engagement', 'invitation'],
    {
      top: 'ENGAGED',
      main: 'Mia\n& Theo',
      bottom: 'DRINKS AT SEVEN',
      fonts: ['alex-brush', 'jost-600'],
      ink: '#2f4a44',
      accent: '#8a6a2f',
      ground: '#eef3ea',
    },
  ],
  [
    'Arch RSVP',
    ['reply', 'wedding'],
    {
      top: 'PLEASE REPLY',
      main: 'RSVP',
      bottom: 'BY 1 MAY',
      fonts: ['prata', 'raleway-800'],
      ink: '#3c3a52',
      accent: '#7c6a9a',
      ground: '#f5f2fa',
    },
  ],
]);
