export interface GlyphGroup {
  title: string;
  /** Code points, ascending. */
  chars: readonly number[];
}

type Range = readonly [from: number, to: number];

/** The first group that a character fits is its own, whatever the order in which they are shown. */
const GROUPS: readonly { title: string; ranges: readonly Range[] }[] = [
  { title: 'Swashes, ornaments & alternates', ranges: [[0xe000, 0xf8ff]] },
  {
    title: 'Punctuation & symbols',
    ranges: [
      [0x2000, 0x2bff],
      [0xa1, 0xbf],
      [0xd7, 0xd7],
      [0xf7, 0xf7],
    ],
  },
  { title: 'Accented letters', ranges: [[0xc0, 0x24f]] },
  { title: 'Ligatures', ranges: [[0xfb00, 0xfb4f]] },
  { title: 'Other', ranges: [[0x250, 0x10ffff]] },
  { title: 'Keyboard', ranges: [[0x21, 0x7e]] },
];

const HEX = /^(?:u\+)?([\da-f]{2,6})$/;

/** A character's number, as it can be typed into the search too. */
export const codeLabel = (code: number): string => `U+${code.toString(16).toUpperCase().padStart(4, '0')}`;

/** What the characters of a font are looked through for. */
function searchFor(query: string): (group: string, code: number) => boolean {
  const typed = query.trim();
  const words = typed.toLowerCase();
  const digits = HEX.exec(words)?.[1];
  return (group, code) =>
    group.toLowerCase().includes(words) ||
    String.fromCodePoint(code) === typed ||
    (digits !== undefined && (code === parseInt(digits, 16) || code.toString(16).includes(digits)));
}

/** The characters of a font in groups: all that can be seen, or those that a search finds. */
export function glyphGroups(chars: readonly number[], query: string): GlyphGroup[] {
  const isFound = query.trim() ? searchFor(query) : () => true;
  const byGroup = Map.groupBy(chars, (code) =>
    GROUPS.findIndex(({ ranges }) => ranges.some(([from, to]) => code >= from && code <= to)),
  );
  return GROUPS.map(({ title }, index) => ({
    title,
    chars: (byGroup.get(index) ?? []).filter((code) => isFound(title, code)),
  })).filter((group) => group.chars.length > 0);
}
