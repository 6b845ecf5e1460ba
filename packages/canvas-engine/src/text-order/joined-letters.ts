/** Letters of the Arabic script that join the letter before them: all but the hamza. */
const JOINS_BACK = /^(?![ءٴ])(?=\p{Script_Extensions=Arabic})\p{L}/u;

/** Those that join no letter after them. */
const ENDS = /^[ءآأؤإاةدذرزوٱٲٳٴٵٶٷڈ-ڙۀۃ-ۋۍۏےۓەۮۯ]|\u200c/u;

const JOINER = '\u200d';

const areJoined = (letter = '', next = ''): boolean =>
  JOINS_BACK.test(next) && JOINS_BACK.test(letter) && !ENDS.test(letter);

/**
 * The letters from `start` to `end` as a text that shows them in the forms that they have among their neighbours: Arabic
 * letters change when they are written apart. `around` are the letters before and after the line.
 */
export function joinedLetters(
  line: readonly string[],
  start: number,
  end: number,
  [before, after]: readonly (string | undefined)[] = [],
): string {
  const letters = line.slice(start, end).join('');
  const joinsBefore = areJoined(line[start - 1] ?? before, line[start]);
  const joinsAfter = areJoined(line[end - 1], line[end] ?? after);
  return `${joinsBefore ? JOINER : ''}${letters}${joinsAfter ? JOINER : ''}`;
}
