/*
 * Draws round badges with a ribbon across the middle, and lists the looks made from that drawing.
 * Each row gives a name, its tags and the fields that the drawing takes. The ribbon is built
 * first, because its height decides how far apart the upper and lower words stand.
 */
import { type Block, circle, framed, gap, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, NAVY, ORANGE, RED, WHITE } from './colours.ts';

/**
 * The first font sets the words on the ribbon, the second both small lines. Without colours of its
 * own, a look gets navy ink and a red ribbon, as Banner Team does.
 */
interface Banner {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  ribbon?: string;
}

/**
 * The ribbon may be 200 wider than the ring, so its ends can stick out on both sides.
 */
const [ACROSS, WIDTH] = [640, 840];

/** A ribbon across a ring. */
function draw({ top, main, bottom, fonts: [face, small], ink = NAVY, ribbon = RED }: Banner): Block {
  // The text is fitted to 710, and 65 of padding on either side brings the ribbon to 840. A short
  // word stops at size 190 and may leave it narrower.
  const band = framed(text(main, face, { fit: WIDTH - 130, color: WHITE, maxSize: 190 }), [32, 65], {
    fill: ribbon,
  });
  // The gap holds the place of the ribbon, with 60 to spare between the two small lines.
  const words = [
    text(top, small, { size: 60, track: 140, color: ink }),
    gap(1, band.height + 60),
    text(bottom, small, { size: 54, track: 140, color: ink }),
  ];
  const rings = over(
    circle(ACROSS, { fill: null, stroke: line(ink, 10) }),
    circle(ACROSS - 40, { fill: null, stroke: line(ink, 3) }),
  );
  // The ribbon goes on last, so that its fill covers the rings where it crosses them.
  return over(over(rings, vstack(words)), band);
}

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
]);
