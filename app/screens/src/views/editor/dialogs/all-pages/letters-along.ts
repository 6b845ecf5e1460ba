import type { ElementRecord } from '@vantelle/canvas-engine';
import { wholeStyles } from '@vantelle/canvas-engine/hooks/text-styles-hook';
import { util, type TextStyle, type TextStyleDeclaration as Look } from '@vantelle/canvas-engine/scene';
import { keptLooks } from '../../page/letters/kept-looks.ts';

const { graphemeSplit } = util.string;

/** Words as a text of this kind counts them: a bent one has all in one line. */
const counted = (words: unknown, { type }: ElementRecord): string =>
  type === 'curvedText' || type === 'textPath' ? String(words).replaceAll('\n', ' ') : String(words);

function textOf(element: ElementRecord) {
  const text = counted(element.text, element);
  return { text, styles: util.stylesFromArray(wholeStyles(element['styles']), text), graphemeSplit };
}

/** The look of each letter; a line break has none. */
const looksIn = ({ text, styles }: ReturnType<typeof textOf>): (Look | null)[] =>
  text
    .split('\n')
    .flatMap((line, row) => [
      ...(row ? [null] : []),
      ...graphemeSplit(line).map((_, place) => styles[row]?.[place] ?? {}),
    ]);

const keyOf = (look: Look): string => JSON.stringify(look, Object.keys(look).toSorted());

/** What all letters have in common. */
function sharedBy(looks: readonly (Look | null)[]): Look {
  const [first = {}, ...others] = looks.filter((look) => look !== null);
  const isShared = ([key, value]: [string, unknown]) =>
    others.every((look) => look[key as keyof Look] === value);
  return Object.fromEntries(Object.entries(first).filter(isShared));
}

/**
 * The looks of single letters for a text that says something else than the marked one, where the same places would cut
 * through words. Letters become what those that looked like them have become; where only some of those have changed, the same
 * words change, or those that stand for them. What all letters were given goes to every letter.
 */
export function lettersAlong(element: ElementRecord, before: ElementRecord, now: ElementRecord): TextStyle {
  const became = new Map<string, Map<string, Look>>();
  const looksNow = looksIn(textOf(now));
  const looksBefore = looksIn(textOf(before));
  const had = sharedBy(looksBefore);
  const given = Object.entries(sharedBy(looksNow)).filter(([key, value]) => had[key as keyof Look] !== value);
  for (const [at, was] of looksBefore.entries()) {
    const is = looksNow[at];
    if (was && is)
      became.set(keyOf(was), (became.get(keyOf(was)) ?? new Map<string, Look>()).set(keyOf(is), is));
  }
  const own = looksIn(textOf(element));
  const words = counted(element.text, now);
  const byWords = keptLooks(textOf(now), words);
  const styles: TextStyle = {};
  let at = 0;
  for (const [row, line] of words.split('\n').entries()) {
    for (const place of graphemeSplit(line).keys()) {
      const was = own[at++] ?? {};
      const ways = became.get(keyOf(was));
      const way = ways?.size === 1 ? [...ways.values()][0] : ways?.get(keyOf(byWords[row]?.[place] ?? {}));
      const look = { ...(way ?? was), ...Object.fromEntries(given) };
      if (Object.keys(look).length) (styles[row] ??= {})[place] = look;
    }
    at++;
  }
  return styles;
}
