import bidiFactory, { type Bidi } from 'bidi-js';
import type { FabricText, Textbox } from '../scene.ts';
import { LIST_MARK } from './list-mark.ts';

/** How the characters of a line stand: those of Hebrew and Arabic run from right to left. */
export interface LineOrder {
  /** The characters by their place in the text, from left to right. */
  drawn: readonly number[];
  /** How deep each character lies in passages that change the direction; in odd depths it runs from right to left. */
  depths: readonly number[];
}

/** Letters and marks that change the order of a line. */
const LEFTWARD =
  /[\u0590-\u08ff\u200f\u202b\u202e\u2067\ufb1d-\ufdff\ufe70-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u;

/** Whether any of these characters runs from right to left. */
export const hasLeftward = (characters: readonly string[]): boolean =>
  characters.some((character) => character.charCodeAt(0) >= 0x590 && LEFTWARD.test(character));

let bidi: Bidi | undefined;

/** A character as one unit that stands in a line as it does; those beyond the first plane are two. */
function standIn(character: string): string {
  if (character.codePointAt(0)! < 0x10000) return character[0]!;
  return LEFTWARD.test(character) ? 'א' : /^\p{L}/u.test(character) ? 'a' : '*';
}

type Direction = 'ltr' | 'rtl';

/** Characters whose order was worked out, and how deep each of them lies. */
interface Levels {
  units: string;
  direction: Direction;
  own: ReturnType<Bidi['getEmbeddingLevels']>;
}

function levelsOf(characters: readonly string[], direction: Direction): Levels {
  bidi ??= bidiFactory();
  const units = characters.map(standIn).join('');
  return { units, direction, own: bidi.getEmbeddingLevels(units, direction) };
}

/** The order of some characters that stand in one line. */
function orderWithin({ units, direction, own }: Levels, start: number, end: number): LineOrder {
  const drawn = bidi!.getReorderedIndices(units, own, start, end - 1).slice(start, end);
  // Blanks at the end of a line run as the paragraph does.
  const filled = start + units.slice(start, end).trimEnd().length;
  const depths = [...own.levels.slice(start, end)].map((depth, at) =>
    start + at < filled ? depth : Number(direction === 'rtl'),
  );
  return { drawn: drawn.map((at) => at - start), depths };
}

/** The order of a line's characters; nothing for one that runs from left to right all the way. */
export function lineOrder(
  characters: readonly string[],
  direction: Direction = 'ltr',
): LineOrder | undefined {
  if (direction !== 'rtl' && !hasLeftward(characters)) return undefined;
  return orderWithin(levelsOf(characters, direction), 0, characters.length);
}

/** What a character looks like where letters run from right to left: brackets turn round. */
export const mirrored = (character: string): string =>
  (bidi ??= bidiFactory()).getMirroredCharacter(character) ?? character;

export const isLeftward = ({ depths }: LineOrder, at: number): boolean => (depths[at] ?? 0) % 2 === 1;

/** The first of these characters that has a direction of its own, which figures and signs lack. */
const firstDirected = (characters: readonly string[]): string | undefined =>
  characters.find((character) => /^[\p{L}\u200e\u200f]/u.test(character));

/** The direction of a paragraph: its first letter tells. */
export const directionBy = (characters: readonly string[]): 'ltr' | 'rtl' =>
  LEFTWARD.test(firstDirected(characters) ?? '') ? 'rtl' : 'ltr';

interface Known {
  direction: Direction;
  order: LineOrder | undefined;
  isWhole: boolean;
}

type Text = Pick<FabricText, '_textLines' | 'direction'> &
  Partial<Pick<Textbox, '_styleMap' | '_unwrappedTextLines'>>;

const known = new WeakMap<readonly string[], Known & { own: string }>();
const paragraphs = new WeakMap<readonly string[], Levels>();

/** The lines that run as one: those that a text box breaks a paragraph into, and all items of a list. */
function linesAlike({ _textLines: lines, _styleMap: map }: Text, line: number): readonly string[][] {
  const goesOn = (at: number) => !!map?.[at] && map[at - 1]?.line === map[at].line;
  const isItem = (at: number) => LIST_MARK.test(lines[at]!.slice(0, 6).join(''));
  const beginOf = (at: number): number => (goesOn(at) ? beginOf(at - 1) : at);
  let begin = beginOf(line);
  const isList = isItem(begin);
  while (isList && begin > 0 && isItem(beginOf(begin - 1))) begin = beginOf(begin - 1);
  let end = line + 1;
  while (end < lines.length && (goesOn(end) || (isList && isItem(end)))) end++;
  return lines.slice(begin, end);
}

/** They run as the first letter among them does. */
function paragraphDirection(text: Text, line: number): Direction {
  const lines = linesAlike(text, line);
  return directionBy(lines.find(firstDirected) ?? []);
}

/** The order of a line that a text box has broken off: a sign at its end runs as the phrase does that goes on below. */
function orderInParagraph(text: Text, line: number, direction: Direction): LineOrder | undefined {
  const { line: number = -1, offset: start = 0 } = text._styleMap?.[line] ?? {};
  const characters = text._textLines[line]!;
  const paragraph = text._unwrappedTextLines?.[number];
  if (!paragraph || paragraph.length === characters.length) return undefined;
  const end = start + characters.length;
  if (!hasLeftward(paragraph) || paragraph.slice(start, end).join('') !== characters.join(''))
    return undefined;
  const before = paragraphs.get(paragraph);
  const levels = before?.direction === direction ? before : levelsOf(paragraph, direction);
  paragraphs.set(paragraph, levels);
  return orderWithin(levels, start, end);
}

const isSame = (one: LineOrder, other: LineOrder): boolean =>
  one.drawn.every((at, place) => at === other.drawn[place]) &&
  one.depths.every((_depth, at) => isLeftward(one, at) === isLeftward(other, at));

function lookUp(text: Text, line: number): Known | undefined {
  const characters = text._textLines[line];
  if (!characters) return undefined;
  const own = text.direction;
  let found = known.get(characters);
  if (found?.own !== own) {
    const direction = own === 'rtl' ? own : paragraphDirection(text, line);
    const alone = lineOrder(characters, direction);
    const within = orderInParagraph(text, line, direction);
    const forward = { drawn: characters.map((_character, at) => at), depths: [] };
    const isWhole = !within || isSame(within, alone ?? forward);
    found = { own, direction, order: isWhole ? alone : within, isWhole };
    known.set(characters, found);
  }
  return found;
}

/** Whether a line that is drawn in one go has its letters in order: the browser doesn't know what stands around it. */
export const isOrderedAlone = (text: Text, line: number): boolean => lookUp(text, line)?.isWhole ?? true;

/** The order of one of a text's lines. */
export const orderOf = (text: Text, line: number): LineOrder | undefined => lookUp(text, line)?.order;

/** Where a line begins: on the right in paragraphs that begin with Hebrew or Arabic letters. */
export const directionOf = (text: Text, line: number): 'ltr' | 'rtl' =>
  lookUp(text, line)?.direction ?? 'ltr';

/** Whether any line of a text has an order of its own. */
export const isReordered = (text: FabricText): boolean =>
  text._textLines.some((_line, index) => orderOf(text, index));
