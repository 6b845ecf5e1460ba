import type { FabricText } from '@vantelle/canvas-engine/scene';

type Look = FabricText['styles'][number][number];

type Text = Pick<FabricText, 'text' | 'styles' | 'graphemeSplit'>;

interface Letter {
  sign: string;
  look?: Look;
}

/** More words than these are compared only at both ends. */
const MOST_COMPARED = 1000;

const lettersOf = (text: Text): Letter[] =>
  text.text
    .split('\n')
    .flatMap((line, row) => [
      ...(row ? [{ sign: '\n' }] : []),
      ...text.graphemeSplit(line).map((sign, place) => ({ sign, look: text.styles[row]?.[place] })),
    ]);

const isOfWord = ({ sign }: Letter): boolean => /[\p{L}\p{N}\p{M}’']/u.test(sign);

/** Letters by words; whatever stands between those is by itself. */
function wordsOf(letters: readonly Letter[]): Letter[][] {
  const words: Letter[][] = [];
  for (const letter of letters) {
    const last = words.at(-1);
    if (last && isOfWord(last[0]!) && isOfWord(letter)) last.push(letter);
    else words.push([letter]);
  }
  return words;
}

const said = (word: readonly Letter[]): string => word.map(({ sign }) => sign).join('');

/** The place of each new word among the old ones, or −1: the longest row of words that both have. */
function matches(old: readonly Letter[][], next: readonly Letter[][]): number[] {
  const [was, is] = [old, next].map((words) => words.map(said)) as [string[], string[]];
  const found = is.map(() => -1);
  let start = 0;
  while (start < Math.min(was.length, is.length) && was[start] === is[start]) found[start] = start++;
  let end = 0;
  const room = Math.min(was.length, is.length) - start;
  while (end < room && was.at(-1 - end) === is.at(-1 - end))
    found[is.length - 1 - end] = was.length - 1 - end++;
  const [rows, columns] = [was.length - end - start, is.length - end - start];
  if (Math.max(rows, columns) > MOST_COMPARED) return found;
  const most = Array.from({ length: rows + 1 }, () => new Uint16Array(columns + 1));
  for (let row = rows - 1; row >= 0; row--)
    for (let column = columns - 1; column >= 0; column--)
      most[row]![column] =
        was[start + row] === is[start + column]
          ? most[row + 1]![column + 1]! + 1
          : Math.max(most[row + 1]![column]!, most[row]![column + 1]!);
  for (let row = 0, column = 0; row < rows && column < columns;)
    if (was[start + row] === is[start + column]) found[start + column++] = start + row++;
    else if (most[row + 1]![column]! >= most[row]![column + 1]!) row++;
    else column++;
  return found;
}

const isSame = (one: Look | undefined, other: Look | undefined): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

/**
 * How many letters stay at both ends of a change, and the former place of each letter. What comes in between stands in the
 * places of what has gone, and a letter more is like the one before it.
 */
function acrossChange(was: readonly string[], is: readonly string[]) {
  const room = Math.min(was.length, is.length);
  let [start, end] = [0, 0];
  while (start < room && was[start] === is[start]) start++;
  while (start + end < room && was.at(-1 - end) === is.at(-1 - end)) end++;
  const last = Math.max(0, was.length - end - 1);
  const places = is.map((_, at) => (at < is.length - end ? Math.min(at, last) : at - is.length + was.length));
  return { start, end, places };
}

/** A word of which most stays keeps the looks of its letters: in Japanese it is a whole sentence. Others look like the first. */
function dressLike(word: readonly Letter[], model: readonly Letter[]): void {
  const signs = (letters: readonly Letter[]) => letters.map(({ sign }) => sign);
  const { start, end, places } = acrossChange(signs(model), signs(word));
  const isCorrected = start + end > model.length / 2;
  word.forEach((letter, at) => (letter.look = model[isCorrected ? places[at]! : 0]?.look));
}

/** Gives new words the looks of those that they replace, and what comes in between two letters that look alike their look. */
function dress(next: readonly Letter[][], old: readonly Letter[][], places: readonly number[]): void {
  let [replaced, count]: [Letter[][], number] = [[], 0];
  next.forEach((word, index) => {
    const from = places[index]!;
    if (from >= 0) return word.forEach((letter, place) => (letter.look = old[from]![place]!.look));
    if (index === 0 || places[index - 1]! >= 0) {
      const until = places.slice(index).find((place) => place >= 0) ?? old.length;
      replaced = old.slice((places[index - 1] ?? -1) + 1, until).filter(([first]) => isOfWord(first!));
      count = 0;
    }
    if (!isOfWord(word[0]!)) return;
    dressLike(word, replaced[Math.min(count++, replaced.length - 1)] ?? []);
  });
  const letters = next.flat();
  const isNew = new Set(next.filter((_, index) => places[index]! < 0).flat());
  letters.forEach((letter, at) => {
    if (letter.look || !isNew.has(letter)) return;
    const before = letters[at - 1]?.look;
    const after = letters.slice(at).find((one) => one.look || !isNew.has(one))?.look;
    if (isSame(before, after)) letter.look = before;
  });
}

/** The looks of a text's letters for other words: those that stay keep theirs. */
export function keptLooks(text: Text, words: string): FabricText['styles'] {
  if (!Object.keys(text.styles ?? {}).length || text.text === words) return text.styles;
  const lines = words.split('\n').map((line) => text.graphemeSplit(line).map((sign): Letter => ({ sign })));
  const letters = lines.flatMap((line, row) => (row ? [{ sign: '\n' }, ...line] : line));
  const [old, next] = [wordsOf(lettersOf(text)), wordsOf(letters)];
  dress(next, old, matches(old, next));
  const styles: FabricText['styles'] = {};
  lines.forEach((line, row) =>
    line.forEach(({ look }, place) => {
      if (look && Object.keys(look).length) (styles[row] ??= {})[place] = { ...look };
    }),
  );
  return styles;
}

/** Whether each word looks alike in all its letters: then looks belong to words, and not to places. */
const isByWords = (text: Text): boolean =>
  wordsOf(lettersOf(text)).every((word) => word.every(({ look }) => isSame(look, word[0]!.look)));

/** What texts said before their end was typed anew, and what they have got since. */
const retyped = new WeakMap<object, { before: Text; now: Pick<Text, 'text' | 'styles'> }>();

function beforeRetyping(owner: object, text: Text): Text {
  const known = retyped.get(owner);
  const isGoingOn =
    known?.now.text === text.text && JSON.stringify(known.now.styles) === JSON.stringify(text.styles);
  return isGoingOn ? known.before : text;
}

/**
 * The same for a curved text, whose words are changed key by key in a field: the letters behind the change take their looks
 * along. Where its end is typed anew, the new words look like those that stood there. With a colour for each letter, the looks
 * wait in their places.
 */
export function movedLooks(owner: object, text: Text, words: string): FabricText['styles'] {
  if (text.text === words) return text.styles;
  const was = text.graphemeSplit(text.text);
  const { end, places } = acrossChange(was, text.graphemeSplit(words));
  const line = text.styles?.[0] ?? {};
  if (!end && Object.keys(line).some((place) => Number(place) >= was.length)) return text.styles;
  const before = beforeRetyping(owner, text);
  if (!end && isByWords(before)) {
    const styles = keptLooks(before, words);
    retyped.set(owner, { before, now: { text: words, styles: structuredClone(styles) } });
    return styles;
  }
  if (!Object.keys(line).length) return text.styles;
  const moved = places.flatMap((from, at) => (line[from] ? [[at, { ...line[from] }] as const] : []));
  return { ...text.styles, 0: { ...Object.fromEntries(moved), ...(!end && line) } };
}
