import { expect, test } from 'vitest';
import { lackedByInstalled, lackedLetters, rareLetters } from './font-letters.ts';

/** A font file that tells only which letters it draws: those from one to another. */
function fontOf(first: string, last: string): string {
  const from = first.charCodeAt(0);
  const to = last.charCodeAt(0);
  const tables = [0, 1, 1, 0, 0, 0, 0x636d, 0x6170, 0, 0, 0, 28, 0, 40];
  const letters = [0, 1, 3, 10, 0, 12, 12, 0, 0, 28, 0, 0, 0, 1, 0, from, 0, to, 0, 1];
  const bytes = new DataView(new ArrayBuffer(2 * (tables.length + letters.length)));
  [...tables, ...letters].forEach((value, at) => bytes.setUint16(2 * at, value));
  return URL.createObjectURL(new Blob([bytes]));
}

test('a font tells which letters of a text it lacks; one that can’t be read is not accused', async () => {
  const letters = rareLetters('Thiê\u0323p cưới, 100 % ❤️ ư');
  expect(letters).toEqual(['ệ', 'ư', 'ớ']);
  expect(await lackedLetters(fontOf('!', 'ƿ'), letters)).toEqual(['ệ', 'ớ']);
  expect(await lackedLetters(fontOf('!', '\u1fff'), letters)).toEqual([]);
  expect(await lackedLetters('data:,no font', letters)).toEqual([]);
});

test('a font of the computer lacks what only other fonts draw', () => {
  const lacked = ['DejaVu Sans', 'Arial', 'Verdana'].map((family) => lackedByInstalled(family, ['m', 'ư']));
  expect(lacked).toContainEqual([]);
  expect(lackedByInstalled('No such font', ['m', 'ư'])).toEqual(['m', 'ư']);
});
