/*
 * Draws a big word with a thick outline and a hard shadow, and an optional smaller line below. Two
 * colours do all the work: ink fills the letters, and shade serves the outline, the shadow and the
 * small line. Changing shade therefore recolours three things at once.
 */
import { type Block, line, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, LIME, ORANGE, PINK, YELLOW } from './colours.ts';

interface Blast {
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ink?: string;
  /** Of the outline and the hard shadow. */
  shade?: string;
  /**
   * Width of the stroke around the letters. The look in a pixel face lowers it to 10.
   */
  outline?: number;
}

/** Fat letters with an outline and a hard shadow, as in a comic. */
function draw({ main, sub, fonts: [face, small], ink = YELLOW, shade = BLACK, outline = 14 }: Blast): Block {
  // No blur keeps the edge sharp. A distance of 20 at 45 degrees shifts the shadow by about 14
  // both across and down.
  const shadow = { color: shade, angle: 45, distance: 20, blur: 0 };
  // A line break in main makes two rows of letters; a line height of 1.1 spreads them, since
  // outline and shadow also take up room between the rows.
  const word = text(main, face, {
    fit: 760,
    color: ink,
    stroke: line(shade, outline),
    shadow,
    lineHeight: 1.1,
  });
  return vstack([word, sub && text(sub, small, { size: 62, track: 80, color: shade })], { gap: 52 });
}

export const blast = look(draw, [
  [
    'Blast Pow',
    ['funny', 'kids'],
    { main: 'POW!', sub: 'RIGHT IN THE FEELINGS', fonts: ['bangers', 'barlow-condensed-600'] },
  ],
  [
    'Blast Winner',
    ['congratulations', 'sport'],
    { main: 'WINNER', sub: 'AND STILL HUMBLE', fonts: ['luckiest-guy', 'poppins-800'], ink: ORANGE },
  ],
  [
    'Blast Boom',
    ['party', 'new year'],
    { main: 'BOOM!', sub: 'HAPPY NEW YEAR', fonts: ['titan-one', 'montserrat-900'], ink: PINK },
  ],
  [
    'Blast Game',
    ['kids', 'birthday'],
    {
      main: 'LEVEL\n10',
      sub: 'BIRTHDAY UNLOCKED',
      fonts: ['press-start-2p', 'space-mono'],
      ink: LIME,
      shade: '#1b1464',
      outline: 10,
    },
  ],
  [
    'Blast Bungee',
    ['sport', 'school'],
    { main: 'GO\nTEAM!', sub: 'AND SO DO WE', fonts: ['bungee', 'montserrat-900'], ink: LIME, shade: BLUE },
  ],
  [
    'Blast Spooky',
    ['halloween', 'party'],
    {
      main: 'SPOOKY',
      sub: 'BUT MOSTLY HUNGRY',
      fonts: ['creepster', 'barlow-condensed-600'],
      ink: '#ff8a1f',
      shade: '#2a1240',
    },
  ],
  [
    'Blast Birthday',
    ['birthday', 'kids'],
    {
      main: 'HAPPY\nBIRTHDAY',
      sub: 'YOU ARE OFFICIALLY EIGHT',
      fonts: ['luckiest-guy', 'baloo-800'],
      ink: '#37d0c4',
      shade: '#42207c',
    },
  ],
]);
