/*
 * Draws a badge of two outlined rings with a filled band across them, and lists the wordings,
 * fonts and colours it comes in. Each row is only paired with the drawing function; nothing is
 * measured or drawn until a draft's layOut is called. Inside the drawing the band has to be made
 * first, because its height decides how far apart the two small lines stand. The layers then go
 * from back to front: rings, small lines, band.
 */
import { type Block, circle, framed, gap, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, NAVY, ORANGE, RED, WHITE } from './colours.ts';

/**
 * Only the main words are fitted to a width. The top and bottom lines keep their fixed sizes
 * however long they are, so they have to be short enough for the ring at their height.
 */
interface Banner {
  top: string;
  main: string;
  bottom: string;
  /**
   * The first font is for the words on the band, the second for both small lines.
   */
  fonts: [main: string, small: string];
  /**
   * Colours the rings and both small lines, but not the words on the band.
   */
  ink?: string;
  /**
   * Fills the band. The words on it are white in every case, so this has to be dark enough for
   * them to be read.
   */
  ribbon?: string;
}

/**
 * The outer ring's diameter. It is smaller than the band's full width, so that a long band sticks
 * out at both sides.
 */
const ACROSS = 640;
/**
 * The most the band is meant to measure, not a fixed width: short words stop at their largest size
 * and give a narrower band.
 */
const WIDTH = 840;

/** A ribbon across a ring. */
function draw({ top, main, bottom, fonts: [face, small], ink = NAVY, ribbon = RED }: Banner): Block {
  // The 130 taken off is twice the side padding of 65, so fitted words of 710 and their padding
  // make up 840. Words that are 300 wide at size 100 would need size 236 to fill 710; the cap
  // holds them at 190, where they are 570 wide.
  const band = framed(text(main, face, { fit: WIDTH - 130, color: WHITE, maxSize: 190 }), [32, 65], {
    fill: ribbon,
  });
  // The empty block keeps the band's place free between the small lines, with 60 to spare, about
  // 30 above and 30 below. It follows the band's own height, since that changes with font and
  // size. Its width of 1 does not widen the column, which is as wide as its widest block.
  const words = [
    text(top, small, { size: 60, track: 140, color: ink }),
    gap(1, band.height + 60),
    text(bottom, small, { size: 54, track: 140, color: ink }),
  ];
  // The second ring is 40 smaller and centred, so it runs 20 inside the first. Neither is filled,
  // which leaves whatever lies behind the badge visible through it.
  const rings = over(
    circle(ACROSS, { fill: null, stroke: line(ink, 10) }),
    circle(ACROSS - 40, { fill: null, stroke: line(ink, 3) }),
  );
  // The later block lies on top, so the band has to come last to cover the rings where it crosses
  // them. The result is as wide as the wider of the two: with a band of 840 the rings begin 100
  // from the left.
  return over(over(rings, vstack(words)), band);
}

/**
 * The order counts, as the library takes the first row of each look, then the second. A row
 * without ink or ribbon gets navy and red.
 */
export const banner = look(draw, [
  [
    'Banner Camp',
    ['outdoors', 'kids', 'summer'],
    {
      top: 'SUMMER',
      main: 'Camp Pine',
      bottom: 'JULY',
      fonts: ['lobster', 'oswald-400'],
      ink: GREEN,
      ribbon: ORANGE,
    },
  ],
  [
    'Banner Team',
    ['sport'],
    { top: 'HOME', main: 'WILDCATS', bottom: 'TEAM', fonts: ['alfa-slab-one', 'bebas-neue'] },
  ],
  [
    'Banner College',
    ['school', 'graduation'],
    {
      top: 'CLASS',
      main: 'GRADUATE',
      bottom: 'OF 2027',
      fonts: ['bevan', 'jost-600'],
      ink: INK,
      ribbon: NAVY,
    },
  ],
  [
    'Banner Crew',
    ['party', 'funny'],
    {
      top: 'THE',
      main: 'Birthday Crew',
      bottom: 'IS HERE',
      fonts: ['pacifico', 'poppins-500'],
      ink: '#5a3a86',
      ribbon: '#e0487e',
    },
  ],
  [
    'Banner Thankful',
    ['thanksgiving', 'family'],
    {
      top: 'SO VERY',
      main: 'Thankful',
      bottom: 'FOR PIE',
      fonts: ['kaushan-script', 'josefin-sans-300'],
      ink: '#6b3a1f',
      ribbon: '#b8551f',
    },
  ],
  [
    'Banner Fourth',
    ['independence day', 'party'],
    {
      top: 'HAPPY',
      main: '4th of July',
      bottom: 'AT NINE',
      fonts: ['abril-fatface', 'oswald-400'],
      ink: '#0a3161',
      ribbon: '#c8102e',
    },
  ],
  [
    'Banner Get Well',
    ['get well'],
    {
      top: 'PLEASE',
      main: 'Get well',
      bottom: 'SOON',
      fonts: ['satisfy', 'quicksand-500'],
      ink: '#22563c',
      ribbon: '#3d8f68',
    },
  ],
  [
    'Banner Birthday',
    ['birthday'],
    {
      top: 'HAPPY',
      main: 'Birthday',
      bottom: 'TO YOU',
      fonts: ['pacifico', 'montserrat-600'],
      ink: '#6a3a9a',
      ribbon: '#e4457f',
    },
  ],
  [
    'Banner Eid',
    ['ramadan', 'party'],
    {
      top: 'OPEN HOUSE',
      main: 'Eid Mubarak',
      bottom: 'SWEETS & TEA',
      fonts: ['lobster', 'poppins-500'],
      ink: '#0f5a4a',
      ribbon: '#b07d1e',
    },
  ],
  [
    'Banner Hanukkah',
    ['hanukkah', 'family'],
    {
      top: 'HAPPY',
      main: 'Hanukkah',
      bottom: 'TO ALL',
      fonts: ['fraunces-900', 'poppins-500'],
      ink: '#1c3a75',
      ribbon: '#2f6fc4',
    },
  ],
  [
    'Banner Retired',
    ['retirement', 'travel'],
    {
      top: 'GONE',
      main: 'Retired',
      bottom: 'FISHING',
      fonts: ['bevan', 'oswald-400'],
      ink: '#24524a',
      ribbon: '#2f7d6e',
    },
  ],
  [
    'Banner Mother',
    ['mother’s day', 'family'],
    {
      top: 'QUEEN',
      main: 'Super Mum',
      bottom: 'OF ALL',
      fonts: ['kaushan-script', 'montserrat-600'],
      ink: '#8a2f56',
      ribbon: '#d0436b',
    },
  ],
  [
    'Banner Father',
    ['father’s day', 'family'],
    {
      top: 'KING',
      main: 'Super Dad',
      bottom: 'OF NAPS',
      fonts: ['alfa-slab-one', 'montserrat-600'],
      ink: '#26384d',
      ribbon: '#2b6aa0',
    },
  ],
  [
    'Banner Doctor',
    ['get well', 'funny'],
    {
      top: 'REST',
      main: 'Doctor’s orders',
      bottom: 'GET WELL',
      fonts: ['lobster', 'dm-sans-700'],
      ink: '#2a5f7a',
      ribbon: '#2f8f86',
    },
  ],
  [
    'Banner Irish',
    ['st patrick’s day', 'drinks'],
    {
      top: 'IRISH',
      main: 'Lucky Pint',
      bottom: 'FOR A DAY',
      fonts: ['abril-fatface', 'oswald-400'],
      ink: '#1b5a34',
      ribbon: '#2b8a4b',
    },
  ],
  [
    'Banner Bridal',
    ['wedding', 'bridal shower'],
    {
      top: 'BRIDAL',
      main: 'Miss to Mrs',
      bottom: 'SHOWER',
      fonts: ['satisfy', 'montserrat-600'],
      ink: '#7b4a5c',
      ribbon: '#c46a86',
    },
  ],
  [
    'Banner Hiring',
    ['hiring', 'food'],
    {
      top: 'NOW HIRING',
      main: 'Cooks wanted',
      bottom: 'ASK INSIDE',
      fonts: ['bowlby-one', 'barlow-condensed-600'],
      ink: '#2b2b2b',
      ribbon: '#d9482b',
    },
  ],
  [
    'Banner Black Friday',
    ['sale', 'black friday'],
    {
      top: 'BLACK FRIDAY',
      main: 'Early birds',
      bottom: 'GET 30% OFF',
      fonts: ['pacifico', 'barlow-condensed-600'],
      ink: '#111111',
      ribbon: '#111111',
    },
  ],
  [
    'Banner Bachelorette',
    ['bachelorette', 'travel'],
    {
      top: 'TEAM BRIDE',
      main: 'Bachelorette',
      bottom: 'ON TOUR',
      fonts: ['satisfy', 'montserrat-600'],
      ink: '#5d2b63',
      ribbon: '#c43c86',
    },
  ],
  [
    'Banner Housewarming',
    ['housewarming', 'party'],
    {
      top: 'NEW KEYS',
      main: 'Housewarming',
      bottom: 'OLD FRIENDS',
      fonts: ['lobster', 'poppins-500'],
      ink: '#24505c',
      ribbon: '#c9572f',
    },
  ],
  [
    'Banner For Sale',
    ['real estate', 'home'],
    {
      top: 'THIS HOUSE',
      main: 'For Sale',
      bottom: 'BY OWNER',
      fonts: ['bevan', 'oswald-400'],
      ink: '#1f3b56',
      ribbon: '#a8322a',
    },
  ],
  [
    'Banner Welcome Home',
    ['welcome home', 'family'],
    {
      top: 'AT LAST',
      main: 'Welcome Home',
      bottom: 'WE MADE SOUP',
      fonts: ['pacifico', 'dm-sans-700'],
      ink: '#2b4a6b',
      ribbon: '#2f7fb0',
    },
  ],
  [
    'Banner Grand Opening',
    ['open', 'shop'],
    {
      top: 'GRAND',
      main: 'Opening',
      bottom: 'THIS FRIDAY',
      fonts: ['lobster', 'jost-600'],
      ink: '#7c2430',
      ribbon: '#c8323f',
    },
  ],
  [
    'Banner Engaged',
    ['engagement', 'congratulations'],
    {
      top: 'NEWLY',
      main: 'Engaged',
      bottom: 'AT LAST',
      fonts: ['kaushan-script', 'montserrat-600'],
      ink: '#2f5f6b',
      ribbon: '#2a8f9c',
    },
  ],
]);
