/*
 * Stacks a small line, a large fitted line and another small line, then frames them with a double
 * border in the accent colour. `draw` builds the words first and hands the finished stack to
 * `framed`, which adds the padding, the ground and both lines. It paints its own ground and so
 * goes to `look` without a wrapper. The designs that follow hold nothing but a name, tags and the
 * fields of `Plate`.
 */
import { type Block, framed, line, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, INK, IVORY, NAVY, WINE } from './colours.ts';

interface Plate {
  top: string;
  /**
   * The one line that adapts to its length. The top and bottom lines have fixed sizes of 40 and 38
   * with wide spacing, so long wording there widens the whole plate.
   */
  main: string;
  bottom: string;
  /**
   * The second font is used for the top and the bottom line alike. Both entries are plain strings,
   * so the compiler does not notice when they are swapped.
   */
  fonts: [main: string, small: string];
  /**
   * Reaches the main line alone. It falls back to a nearly black tone, so a design with a dark
   * ground has to pass a light ink, as Iftar, Black Friday, Diwali, Open House and Save The Date
   * do.
   */
  ink?: string;
  /**
   * Colours both small lines and both lines of the border, so it has to be readable as text on the
   * ground and not merely visible as a line.
   */
  accent?: string;
  /**
   * Optional and without a default. Gallery and Perfume leave it out, and `framed` then receives
   * an undefined fill.
   */
  ground?: string;
}

/** An engraved plate, as beside a door. */
function draw({ top, main, bottom, fonts: [face, small], ink = INK, accent = GOLD, ground }: Plate): Block {
  // The main line aims for a width of 620 but stops at size 190. A long text such as 'Collina
  // Rossa' is held by the width, while a very short one such as 'Dad' meets the cap first and
  // stays narrower. Without the cap, three letters would be blown up to the full width and make
  // the plate much taller than the others.
  const words = [
    text(top, small, { size: 40, track: 260, color: accent }),
    text(main, face, { fit: 620, color: ink, maxSize: 190 }),
    text(bottom, small, { size: 38, track: 200, color: accent }),
  ];
  // The outer line is 4 thick and the inner one 2, set 16 further in. Both stay well inside the
  // padding of 84, so the border never touches the words. Raising the inset eats into that
  // padding, as the words do not move with it.
  const frame = { stroke: line(accent, 4), double: { inset: 16, stroke: line(accent, 2) } };
  // The spread comes after `fill`, so a `fill` added to `frame` later would win over the ground of
  // the design. As it stands, `frame` holds just `stroke` and `double`, and the two do not clash.
  return framed(vstack(words, { gap: 42 }), [84, 84], { fill: ground, ...frame });
}

/**
 * Each row gives a name, its tags and the fields for `draw`, in that order. Hotel, Gallery and
 * Tailor rely on the default accent; the others pick one to suit their ground.
 */
export const plate = look(draw, [
  [
    'Plate Hotel',
    ['travel', 'sign'],
    {
      top: 'GRAND',
      main: 'Belvedere',
      bottom: 'HOTEL & GARDENS',
      fonts: ['playfair-500', 'tenor-sans'],
      ground: IVORY,
    },
  ],
  [
    'Plate Gallery',
    ['art', 'invitation'],
    {
      top: 'PRIVATE VIEW',
      main: 'Galerie Noor',
      bottom: 'THURSDAY AT SEVEN',
      fonts: ['bodoni-500', 'jost-300'],
    },
  ],
  [
    'Plate Perfume',
    ['label', 'beauty'],
    {
      top: 'EAU DE PARFUM',
      main: 'Fleur d’Hiver',
      bottom: '50 ML',
      fonts: ['italiana', 'josefin-sans-300'],
      accent: '#8f6b70',
    },
  ],
  [
    'Plate Tailor',
    ['shop', 'business'],
    {
      top: 'MADE TO MEASURE',
      main: 'Whitcombe',
      bottom: 'TAILORS & SONS',
      fonts: ['im-fell-english', 'libre-baskerville'],
      ink: NAVY,
      ground: '#f2f0ea',
    },
  ],
  [
    'Plate Vineyard',
    ['drinks', 'label'],
    {
      top: 'ESTATE BOTTLED',
      main: 'Collina Rossa',
      bottom: 'RED WINE',
      fonts: ['cinzel-500', 'lora'],
      ink: WINE,
      accent: '#8c6a2b',
      ground: IVORY,
    },
  ],
  [
    'Plate Easter',
    ['easter', 'food'],
    {
      top: 'EASTER SUNDAY',
      main: 'Brunch',
      bottom: 'EGGS & CHAMPAGNE',
      fonts: ['bodoni-500', 'josefin-sans-300'],
      ink: '#4a6b4e',
      accent: '#8f6a22',
      ground: '#f7f6ea',
    },
  ],
  [
    'Plate Closed',
    ['closed', 'sign'],
    {
      top: 'WE ARE',
      main: 'Closed',
      bottom: 'FOR A PRIVATE DINNER',
      fonts: ['playfair-italic', 'lato'],
      ink: '#5b1f33',
      accent: '#a9824a',
      ground: '#fbf3ee',
    },
  ],
  [
    'Plate Retirement',
    ['retirement', 'invitation'],
    {
      top: 'AFTER FORTY YEARS',
      main: 'Farewell',
      bottom: 'RETIREMENT DINNER',
      fonts: ['cormorant-500', 'jost-600'],
      ink: '#1f3354',
      accent: '#a9824a',
      ground: '#f3f1ea',
    },
  ],
  [
    'Plate Memory',
    ['sympathy', 'family'],
    {
      top: 'IN LOVING MEMORY',
      main: 'Margaret',
      bottom: '1941 – 2027',
      fonts: ['prata', 'cormorant-500'],
      ink: '#37413c',
      accent: '#7d8a80',
      ground: '#f4f5f1',
    },
  ],
  [
    'Plate Hanukkah',
    ['hanukkah', 'invitation'],
    {
      top: 'EIGHT NIGHTS OF',
      main: 'Hanukkah',
      bottom: 'LIGHT & LATKES',
      fonts: ['dm-serif-display', 'raleway-800'],
      ink: '#1c3a75',
      accent: '#b08a35',
      ground: '#f0f4fb',
    },
  ],
  [
    'Plate Iftar',
    ['ramadan', 'invitation'],
    {
      top: 'RAMADAN KAREEM',
      main: 'Iftar',
      bottom: 'DINNER AT SUNSET',
      fonts: ['cinzel-500', 'raleway-300'],
      ink: '#f3e3b5',
      accent: '#d9b45c',
      ground: '#173b45',
    },
  ],
  [
    'Plate Black Friday',
    ['sale', 'black friday'],
    {
      top: 'ONE DAY ONLY',
      main: 'Black Friday',
      bottom: 'HALF PRICE AFTER SIX',
      fonts: ['libre-baskerville', 'raleway-800'],
      ink: '#f4efe4',
      accent: '#d2ad5f',
      ground: '#191919',
    },
  ],
  [
    'Plate Mother',
    ['mother’s day', 'food'],
    {
      top: 'MOTHER’S DAY',
      main: 'Brunch',
      bottom: 'SHE STAYS SEATED',
      fonts: ['playfair-500', 'jost-600'],
      ink: '#7a3550',
      accent: '#a3683f',
      ground: '#fcf1ee',
    },
  ],
  [
    'Plate Father',
    ['father’s day', 'drinks'],
    {
      top: 'FINEST VINTAGE',
      main: 'Dad',
      bottom: 'BETTER EVERY YEAR',
      fonts: ['im-fell-english', 'cormorant-500'],
      ink: '#4a2c1a',
      accent: '#8c6228',
      ground: '#f5ecdc',
    },
  ],
  [
    'Plate Life',
    ['sympathy', 'invitation'],
    {
      top: 'A CELEBRATION OF',
      main: 'Her Life',
      bottom: 'FRIDAY AT NOON',
      fonts: ['bodoni-500', 'lato'],
      ink: '#4a3f52',
      accent: '#85738f',
      ground: '#f6f3f7',
    },
  ],
  [
    'Plate Bridal',
    ['wedding', 'bridal shower'],
    {
      top: 'BRIDAL SHOWER',
      main: 'Amelia',
      bottom: 'TEA AT THREE',
      fonts: ['playfair-italic', 'raleway-800'],
      ink: '#7b4a5c',
      accent: '#a3683f',
      ground: '#fdf5f2',
    },
  ],
  [
    'Plate Fourth',
    ['independence day', 'food'],
    {
      top: 'JULY FOURTH',
      main: 'Clambake',
      bottom: 'BY THE HARBOUR',
      fonts: ['cormorant-500', 'jost-600'],
      ink: '#1f3354',
      accent: '#a8323c',
      ground: '#f6f5f0',
    },
  ],
  [
    'Plate Diwali',
    ['diwali', 'invitation'],
    {
      top: 'FESTIVAL OF LIGHTS',
      main: 'Diwali Dinner',
      bottom: 'SATURDAY AT EIGHT',
      fonts: ['cormorant-500', 'jost-600'],
      ink: '#fff0cf',
      accent: '#e0ad4f',
      ground: '#2a174d',
    },
  ],
  [
    'Plate Reserved',
    ['reserved', 'wedding'],
    {
      top: 'KINDLY LEAVE FREE',
      main: 'Reserved',
      bottom: 'ROW A, SEATS 1 TO 4',
      fonts: ['bodoni-500', 'lato'],
      ink: '#22303c',
      accent: '#8c6a35',
      ground: '#f7f3ea',
    },
  ],
  [
    'Plate Open House',
    ['real estate', 'invitation'],
    {
      top: 'OPEN HOUSE',
      main: '24 Park Lane',
      bottom: 'SUNDAY, TWO TO FOUR',
      fonts: ['playfair-500', 'jost-600'],
      ink: '#f5efe2',
      accent: '#d0b078',
      ground: '#22403a',
    },
  ],
  [
    'Plate Anniversary',
    ['anniversary', 'invitation'],
    {
      top: 'HAPPY ANNIVERSARY',
      main: 'Rose & Henry',
      bottom: 'FIFTY YEARS, ONE KITCHEN',
      fonts: ['playfair-italic', 'jost-600'],
      ink: '#6b4a12',
      accent: '#94701f',
      ground: '#fdf6e0',
    },
  ],
  [
    'Plate Reply Card',
    ['reply', 'invitation'],
    {
      top: 'REPLY CARD',
      main: 'With pleasure',
      bottom: 'OR WITH REGRET',
      fonts: ['dancing-script', 'jost-600'],
      ink: '#2f4f6b',
      accent: '#7a6a45',
      ground: '#f3f7fa',
    },
  ],
  [
    'Plate Save The Date',
    ['save the date', 'wedding'],
    {
      top: 'SAVE THE DATE',
      main: '14 August',
      bottom: 'EVA AND MAX SAY YES',
      fonts: ['bodoni-500', 'raleway-800'],
      ink: '#fff8ea',
      accent: '#ecd9a6',
      ground: '#3b4a35',
    },
  ],
]);
