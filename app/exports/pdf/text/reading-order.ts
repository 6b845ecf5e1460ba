import type { Letter } from './pen.ts';
import { lettersOf, linesOf, type TextBlock } from './text-blocks.ts';

/** Letters of scripts that run from right to left, and those of others. */
export const LEFTWARD = /[\u0590-\u065f\u066a-\u06ef\u06fa-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const RIGHTWARD = /(?![\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc])\p{L}/u;

/** Numbers stand among the words of both, and always run from left to right. */
const NUMBER = /\p{Nd}/u;
const FROM_RIGHT = new RegExp(`${LEFTWARD.source}|${NUMBER.source}`, 'u');

/** One or more letters, with the marks that say what they stand for. */
interface Sign {
  parts: TextBlock['parts'];
  text: string;
}

const MEANING = /^\/Span\s*<<\s*\/ActualText <FEFF([\dA-F]*)>\s*>> BDC\n$/;
const REVERSED = '/ReversedChars BMC\n';
const END = 'EMC\n';

const fromHex = (digits: string): string => Buffer.from(digits, 'hex').swap16().toString('utf16le');

/** A sign's parts at its end: without marks, where its letters say the same. Browsers search letters with marks as they are written. */
function closed({ parts, text }: Sign): Sign['parts'] {
  const letters = parts.filter((part) => typeof part !== 'string');
  const said = letters.map((letter) => letter.text).join('');
  return said.normalize('NFKC') === text ? letters : [...parts, END];
}

/** The signs of a line from left to right; undefined where its marks say something else. */
function signsOf(parts: TextBlock['parts']): Sign[] | undefined {
  const signs: Sign[] = [];
  let open: Sign | undefined;
  for (const part of parts) {
    if (typeof part !== 'string') {
      if (open) open.parts.push(part);
      else signs.push({ parts: [part], text: part.text });
      continue;
    }
    const [, digits] = MEANING.exec(part) ?? [];
    if (digits !== undefined && !open) signs.push((open = { parts: [part], text: fromHex(digits) }));
    else if (part.trim() === END.trim()) {
      if (open) open.parts = closed(open);
      open = undefined;
    } else if (part !== REVERSED) return undefined;
  }
  return signs;
}

/** Turns each passage round that begins and ends with such signs, and has none of the others in it. */
function turned(signs: readonly Sign[], isIn: RegExp, endsAt: RegExp): Sign[] {
  const ordered: Sign[] = [];
  let passage: Sign[] = [];
  const finish = (): void => {
    const last = passage.findLastIndex(({ text }) => isIn.test(text));
    ordered.push(...passage.slice(0, last + 1).toReversed(), ...passage.slice(last + 1));
    passage = [];
  };
  for (const sign of signs) {
    if (endsAt.test(sign.text)) finish();
    if (passage.length || isIn.test(sign.text)) passage.push(sign);
    else ordered.push(sign);
  }
  finish();
  return ordered;
}

const isLeftward = ({ text }: Letter): boolean => LEFTWARD.test(text);

/** Whether some Hebrew or Arabic letter is written before the one to its right, which is read first. */
const isWrittenRightward = (letters: readonly Letter[]): boolean =>
  letters.some((letter, at) => {
    const before = letters[at - 1];
    if (!before || !isLeftward(before) || !isLeftward(letter)) return false;
    const [a = 1, b = 0, , , x = 0, y = 0] = before.frame;
    return a * (letter.frame[4]! - x) + b * (letter.frame[5]! - y) > 0;
  });

/**
 * Puts Hebrew and Arabic letters into the order in which they are read: the browser writes them from left to right, and
 * many programs copy and search them so. Answers the texts that change.
 */
export function orderForReading(blocks: readonly TextBlock[]): Map<TextBlock, TextBlock> {
  const changed = new Map<TextBlock, TextBlock>();
  for (const line of linesOf(blocks)) {
    const letters = line.flatMap(lettersOf);
    const signs = letters.some(isLeftward) && signsOf(line.flatMap(({ parts }) => parts));
    if (!signs) continue;
    const ordered = isWrittenRightward(letters)
      ? turned(turned(signs, FROM_RIGHT, RIGHTWARD), NUMBER, LEFTWARD)
      : signs;
    const read = ordered.flatMap(({ parts }) => parts);
    line.forEach((block, index) => changed.set(block, { ...block, parts: index ? [] : read }));
  }
  return changed;
}
