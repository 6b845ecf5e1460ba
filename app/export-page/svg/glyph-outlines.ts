import { lineOrder, mirrored } from '@vantelle/canvas-engine/text-order/line-order';
import type { Font, GlyphRun, PathCommand as FontCommand } from 'fontkit';
import { thickerOutlines } from './thicker-outlines.ts';

/** A step of an outline: where it leads to, and the handles of its curve. */
export interface PathCommand {
  type: 'M' | 'L' | 'Q' | 'C' | 'Z';
  x?: number;
  y?: number;
  x1?: number;
  y1?: number;
  x2?: number;
  y2?: number;
}

export interface Outline {
  commands: PathCommand[];
}

/** The outlines of a run of text, and how far it moves the pen. */
export interface Run extends Outline {
  advance: number;
}

type Glyphs = Pick<GlyphRun, 'glyphs' | 'positions'>;

/** Sets a word by all rules of its font, as browsers do. They leave out rules that can't be read, too. */
function glyphsOf(font: Font, word: string, isLeftward = false): Glyphs {
  try {
    return font.layout(word, [], null, null, isLeftward ? 'rtl' : 'ltr');
  } catch {
    const glyphs = font.glyphsForString(word);
    if (isLeftward) glyphs.reverse();
    const still = { yAdvance: 0, xOffset: 0, yOffset: 0 };
    return { glyphs, positions: glyphs.map(({ advanceWidth }) => ({ xAdvance: advanceWidth, ...still })) };
  }
}

const hasLetter = (font: Font, character: string): boolean =>
  font.hasGlyphForCodePoint(character.codePointAt(0)!);

/** Blanks, and signs that only say how their neighbours are set. */
const UNSEEN = /[\s\p{Default_Ignorable_Code_Point}]/gu;

/** Asks for the sign before it in colours, which another font may have. */
export const COLOURED = '\ufe0f';

/** Whether a font lacks some letter of a text. Browsers take it from another font of the computer. */
export function lacksLetters(font: Font, text: string): boolean {
  const seen = text.replace(UNSEEN, '');
  // A letter and its accent may be one glyph, or two.
  return (
    !Array.from(seen).every((letter) => hasLetter(font, letter)) &&
    glyphsOf(font, seen).glyphs.some(({ id }) => id === 0)
  );
}

/** Letters that a font sets together. */
export interface Word {
  letters: string;
  isLeftward: boolean;
  isBlank: boolean;
}

const JOINER = '\u200d';

/** Ends a part of a line that runs in a direction of its own. */
const PART_END = '\u2069';

/** The words of a text and the blanks between them, from left to right as they are drawn: browsers kern no word with a blank. */
export function wordsOf(font: Font | null | undefined, text: string, direction: 'ltr' | 'rtl'): Word[] {
  const characters = Array.from(text);
  // A sign that joins a letter to one outside of this text stands as the letter does.
  const letters = characters.map((each, at) =>
    each === JOINER ? (characters[at - 1] ?? characters[at + 1] ?? each) : each,
  );
  // A blank at the end of a part stays in it; at the end of a line it would go to the line's other end.
  if (text.endsWith(PART_END)) letters.push('a');
  const { drawn, depths } = lineOrder(letters, direction) ?? { drawn: characters.keys(), depths: [] };
  const words: Word[] = [];
  let before = NaN;
  for (const at of drawn) {
    const character = characters[at];
    if (!character) continue;
    const isLeftward = depths[at]! % 2 === 1;
    const isBlank =
      /[ \t\n\v\f\r]/.test(character) || (/\s/.test(character) && !(font && hasLetter(font, character)));
    const word = words.at(-1);
    const follows = at - before === (isLeftward ? -1 : 1);
    before = at;
    if (!word || !follows || isBlank || word.isBlank || word.isLeftward !== isLeftward)
      words.push({ letters: isLeftward ? mirrored(character) : character, isLeftward, isBlank });
    else word.letters = isLeftward ? mirrored(character) + word.letters : word.letters + character;
  }
  return words;
}

const TYPES = {
  moveTo: 'M',
  lineTo: 'L',
  quadraticCurveTo: 'Q',
  bezierCurveTo: 'C',
  closePath: 'Z',
} as const;

function commandOf({ command, args }: FontCommand): PathCommand {
  const [x1, y1, x2, y2] = args;
  const [x, y] = args.slice(-2);
  return { type: TYPES[command], x, y, x1, y1, x2, y2 };
}

/** How a word is set: its size in pixels, and how much further out its outlines lie than the font has them. */
export interface Setting {
  size: number;
  isLeftward?: boolean;
  thicker?: number;
  unite?: (letter: PathCommand[]) => PathCommand[];
}

/** The outlines of a word from its left edge `x` on the baseline `y`. */
export function layoutRun(
  font: Font,
  text: string,
  x: number,
  y: number,
  { size, isLeftward = false, thicker = 0, unite = (letter) => letter }: Setting,
): Run {
  const scale = size / font.unitsPerEm;
  const { glyphs, positions } = glyphsOf(font, text, isLeftward);
  const commands: PathCommand[] = [];
  let pen = x;
  glyphs.forEach((glyph, index) => {
    const { xAdvance, xOffset, yOffset } = positions[index]!;
    const left = pen + xOffset * scale;
    const baseline = y - yOffset * scale;
    const { commands: drawn } = glyph.path.transform(scale, 0, 0, -scale, left, baseline);
    const outline = unite(drawn.map(commandOf));
    commands.push(...(thicker ? thickerOutlines(outline, thicker) : outline));
    pen += xAdvance * scale;
  });
  return { commands, advance: pen - x };
}

/** The same outlines in another place. */
export function movedOutline({ commands }: Outline, matrix: DOMMatrix): Outline {
  const move = (x: number | undefined, y: number | undefined): DOMPoint => matrix.transformPoint({ x, y });
  const moved = commands.map((command): PathCommand => {
    const end = move(command.x, command.y);
    const first = move(command.x1, command.y1);
    const second = move(command.x2, command.y2);
    return {
      type: command.type,
      x: end.x,
      y: end.y,
      x1: first.x,
      y1: first.y,
      x2: second.x,
      y2: second.y,
    };
  });
  return { commands: moved };
}

/** Rounded as a number, never through its text, which is "1e-14" where a subtraction leaves a crumb. */
const coordinate = (value: number | undefined): number => Math.round((value ?? NaN) * 1000) / 1000 || 0;

const POINTS: Readonly<Record<string, (command: PathCommand) => (number | undefined)[]>> = {
  M: ({ x, y }) => [x, y],
  L: ({ x, y }) => [x, y],
  Q: ({ x1, y1, x, y }) => [x1, y1, x, y],
  C: ({ x1, y1, x2, y2, x, y }) => [x1, y1, x2, y2, x, y],
  Z: () => [],
};

/** Outlines as SVG path data. */
export const pathData = ({ commands }: Outline): string =>
  commands
    .filter(({ type }) => type in POINTS)
    .map((command) => command.type + POINTS[command.type]!(command).map(coordinate).join(' '))
    .join('');
