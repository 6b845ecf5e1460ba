/*
 * Draws two kinds of retro lettering: a word tucked beneath an arch of letters, and a pair of wide
 * words with a small joining word between. Both end in a vstack(), but the arch look first
 * measures its arch and derives the word's width and the first gap from it, whereas the other uses
 * fixed numbers. Optional colours fall back to defaults in the parameter lists, so a row states
 * only what differs.
 */
import { arcBox, type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { AVOCADO, BROWN, ORANGE, PINK, PURPLE, RUST, TEAL } from './colours.ts';

interface Rainbow {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
}

/** A word under an arch of letters. */
function drawRainbow({ top, main, sub, fonts: [face, small], ink = RUST, accent = TEAL }: Rainbow): Block {
  // Has to be built before the word, which depends on its width, inner and height.
  const arch = arcBox(top, small, 460, { size: 84, color: accent, spacing: 10 });
  // Taking 0.74 of the arch's width leaves room for the letters at both sides: an arch 900 wide
  // allows a word of 666.
  const word = text(main, face, { fit: arch.width * 0.74, maxSize: 260, color: ink });
  // The first gap is usually negative and lifts the word into the arch. Its height cancels out,
  // leaving the word 50 below inner: with height 400 and inner 250 the gap is -100, so the word
  // starts at 300.
  return vstack([arch, word, text(sub, small, { size: 62, track: 60, color: accent })], {
    gap: [arch.inner - arch.height + 50, 38],
  });
}

export const rainbow = look(drawRainbow, [
  [
    'Welcome Home Arch',
    ['welcome', 'home'],
    {
      top: 'OUR MERRY',
      main: 'Madhouse',
      sub: 'WIPE YOUR PAWS',
      fonts: ['lobster', 'league-spartan-800'],
      accent: BROWN,
    },
  ],
  [
    'Flea Market',
    ['shop', 'sale'],
    {
      top: 'SUNDAY FLEA',
      main: 'Market',
      sub: 'OLD IS GOLD',
      fonts: ['caprasimo', 'barlow-condensed-600'],
      ink: AVOCADO,
      accent: RUST,
    },
  ],
  [
    'Best Dad',
    ['family', 'thank you'],
    {
      top: 'CHIEF COOK',
      main: 'Dad',
      sub: 'EST. WITH ME',
      fonts: ['rammetto-one', 'oswald-700'],
      ink: '#8c2a16',
      accent: BROWN,
    },
  ],
  [
    'Fourth Picnic',
    ['independence day', 'food'],
    {
      top: 'THE FOURTH OF JULY',
      main: 'Picnic',
      sub: 'BRING A BLANKET',
      fonts: ['shrikhand', 'bebas-neue'],
      ink: '#c8102e',
      accent: '#0a3161',
    },
  ],
  [
    'Yard Sale Rainbow',
    ['yard sale', 'home'],
    {
      top: 'BIG YARD',
      main: 'Sale',
      sub: 'BRING A TRUCK',
      fonts: ['caprasimo', 'league-spartan-800'],
      ink: '#1f6a5c',
      accent: '#c8501f',
    },
  ],
  [
    'Housewarming Rainbow',
    ['housewarming', 'party'],
    {
      top: 'NEW HOUSE',
      main: 'Party',
      sub: 'FRIDAY AT SEVEN',
      fonts: ['shrikhand', 'fredoka-600'],
      ink: '#b8432a',
      accent: '#34618c',
    },
  ],
]);

/**
 * Both main words are fitted to 700 with no cap, so they match in width and the shorter one is
 * taller; join keeps a size of 110 whatever its font.
 */
interface Peace {
  first: string;
  join: string;
  second: string;
  fonts: [main: string, join: string];
  /**
   * Given in reading order: first, join, second. A row replaces all three or none, because the
   * default stands in for the whole tuple.
   */
  colors?: [string, string, string];
}

/** Two fat words with a small one between them. */
const drawPeace = ({
  first,
  join,
  second,
  fonts: [face, small],
  colors = [PURPLE, ORANGE, PINK],
}: Peace): Block =>
  vstack(
    [
      text(first, face, { fit: 700, color: colors[0] }),
      text(join, small, { size: 110, color: colors[1] }),
      text(second, face, { fit: 700, color: colors[2] }),
    ],
    { gap: 28 },
  );

export const peace = look(drawPeace, [
  [
    'Sun And Moon',
    ['love', 'baby'],
    { first: 'Sunshine', join: 'and', second: 'Moonlight', fonts: ['caprasimo', 'caveat-700'] },
  ],
  [
    'Coffee And Vinyl',
    ['coffee', 'music'],
    {
      first: 'Coffee',
      join: '&',
      second: 'Vinyl',
      fonts: ['rammetto-one', 'lobster'],
      colors: [BROWN, '#b8860b', RUST],
    },
  ],
  [
    'Plants And Pots',
    ['garden', 'shop'],
    {
      first: 'Plants',
      join: 'plus',
      second: 'Pots',
      fonts: ['baloo-800', 'pacifico'],
      colors: [AVOCADO, ORANGE, RUST],
    },
  ],
]);
