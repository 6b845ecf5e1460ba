/*
 * Stacks lines of equal width so closely that they read as one block, in black with one coloured
 * line. Each line picks its font by its position, going round the list again when the fonts run
 * out. There is no ground behind the words.
 */
import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, GREEN, ORANGE, PINK, RED } from './colours.ts';

interface Wall {
  lines: string[];
  /** One for each line; the first follows the last. */
  fonts: string[];
  /** The colour of one line. */
  accent?: string;
  /**
   * Counted from 0. Left out it is 1, the second line.
   */
  at?: number;
}

/**
 * Shared by all lines. Equal widths are what make the stack look like a block.
 */
const WIDTH = 780;

/** Lines packed into one solid block. */
const draw = ({ lines, fonts, accent = BLACK, at = 1 }: Wall): Block =>
  vstack(
    lines.map((line, index) =>
      text(line, fonts[index % fonts.length]!, { fit: WIDTH, color: index === at ? accent : BLACK }),
    ),
    { gap: 16 },
  );

/**
 * Most entries name one font, which then serves each line, since any index % 1 is 0. 'Wall Mixed'
 * has four fonts for four lines: 'we eat' has index 1 and gets both lobster and the red accent.
 * The font list must not be empty, or there is nothing to pick from.
 */
export const wall = look(draw, [
  [
    'Wall Anton',
    ['motivation', 'quote'],
    { lines: ['DO IT', 'SCARED', 'DO IT ANYWAY'], fonts: ['anton'], accent: RED },
  ],
  [
    'Wall Bowlby',
    ['birthday', 'party'],
    { lines: ['HAPPY', 'BIRTHDAY', 'YOU LEGEND'], fonts: ['bowlby-one'], accent: PINK },
  ],
  [
    'Wall Passion',
    ['summer', 'music'],
    { lines: ['LOUD', 'SUMMER', 'NIGHTS'], fonts: ['passion-one-900'], accent: ORANGE },
  ],
  [
    'Wall Mixed',
    ['food', 'funny'],
    {
      lines: ['FIRST', 'we eat', 'THEN WE DO', 'EVERYTHING ELSE'],
      fonts: ['archivo-black', 'lobster', 'archivo-black', 'archivo-black'],
      accent: RED,
    },
  ],
  [
    'Wall Teko',
    ['sport', 'motivation'],
    { lines: ['ONE MORE', 'LAP', 'THEN CAKE'], fonts: ['teko'], accent: BLUE },
  ],
  [
    'Wall Archivo',
    ['closed', 'funny'],
    { lines: ['OUT OF', 'OFFICE', 'OUT OF REACH'], fonts: ['archivo-black'], accent: GREEN },
  ],
  [
    'Wall Rubik',
    ['school', 'kids'],
    { lines: ['NO', 'HOMEWORK', 'TODAY'], fonts: ['rubik-mono-one'], accent: BLUE },
  ],
]);
