import { faceOf, type Face, type Letter } from '../text-templates/dsl/fonts.ts';

/** A place for words in a font. */
export interface Place {
  font: string;
  width: number;
  height: number;
  /** The largest size that is tried. */
  max: number;
  lineHeight: number;
}

export interface Fitted {
  size: number;
  lines: number;
  /** The least width at which the words take as many lines: these are about as long as each other then. */
  width: number;
}

const SMALLEST = 18;
const STEP = 2;
/** More lines are a paragraph. */
const MOST_LINES = 4;
/** Browsers round the widths of letters, and a line that just fits would break. */
const ROOM = 0.99;

/** The width of a word at size 1, kerned. */
function widthOf(word: string, face: Face): number {
  let width = 0;
  let before: Letter | undefined;
  for (const character of word) {
    const letter = face.letter(character);
    width += letter.advance + (before ? face.kerning(before, letter) : 0);
    before = letter;
  }
  return width / face.unitsPerEm;
}

/** How many lines words of these widths take. */
function countLines(words: readonly number[], blank: number, width: number): number {
  let [lines, line] = [1, -blank];
  for (const word of words) {
    const isFull = line >= 0 && line + blank + word > width;
    if (isFull) lines += 1;
    line = isFull ? word : line + blank + word;
  }
  return lines;
}

/** The least room for as many lines, in steps of a fiftieth of the size. */
function leastRoom(words: readonly number[], blank: number, room: number, lines: number): number {
  const widest = Math.max(...words);
  let least = room;
  while (least - 0.02 >= widest && countLines(words, blank, least - 0.02) === lines) least -= 0.02;
  return least;
}

/** The largest size at which words stay within their place, and the lines that they take there. */
export function fitSize(text: string, { font, width, height, max, lineHeight }: Place): Fitted {
  const face = faceOf(font);
  const words = text.split(/\s+/).map((word) => widthOf(word, face));
  const blank = widthOf(' ', face);
  for (let size = max; size >= SMALLEST; size -= STEP) {
    const room = (width * ROOM) / size;
    const lines = countLines(words, blank, room);
    const isWithin = lines <= MOST_LINES && lines * size * lineHeight <= height;
    if (isWithin && Math.max(...words) <= room)
      return { size, lines, width: (leastRoom(words, blank, room, lines) * size) / ROOM };
  }
  throw new Error(`"${text}" doesn’t fit its place. Say it in fewer words.`);
}
