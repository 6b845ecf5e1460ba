import { expect, test } from 'vitest';
import { codeLabel, glyphGroups } from './glyph-groups.ts';

const CHARS = [0x20, 0x41, 0x7e, 0xa0, 0xa1, 0xd7, 0xe9, 0x3e9, 0x1e9e, 0x2014, 0xe000, 0xfb01];
const found = (query: string) =>
  glyphGroups(CHARS, query).map(({ title, chars }) => [title, chars.map(codeLabel).join(' ')]);

test('each character that can be seen stands in one group', () => {
  expect(found(' ')).toEqual([
    ['Swashes, ornaments & alternates', 'U+E000'],
    ['Punctuation & symbols', 'U+00A1 U+00D7 U+2014'],
    ['Accented letters', 'U+00E9'],
    ['Ligatures', 'U+FB01'],
    ['Other', 'U+03E9 U+1E9E'],
    ['Keyboard', 'U+0041 U+007E'],
  ]);
});

test.each([
  ['ornament', ['U+E000']],
  ['U+00E9', ['U+00E9']],
  ['e9', ['U+00E9', 'U+03E9 U+1E9E']],
  ['é ', ['U+00E9']],
  ['nothing', []],
])('“%s” finds %j', (query, codes) => {
  expect(found(query).map(([, chars]) => chars)).toEqual(codes);
});
