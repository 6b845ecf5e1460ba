import { expect, test } from 'vitest';
import { fileNameOf } from './file-names.ts';

test.each([
  ['Schöne Grüße', 'Schöne Grüße'],
  ['IŞIK FIRIN', 'IŞIK FIRIN'],
  ['دعوة زفاف', 'دعوة زفاف'],
  ['結婚式招待状', '結婚式招待状'],
  ['Cafe\u0301', 'Café'],
  ['Mum/Dad: "2026"', 'Mum-Dad- -2026-'],
  ['Card\u202Efdp.exe', 'Card-fdp.exe'],
  [' ...hidden. ', 'hidden'],
  ['con', '_con'],
  ['Aux.final', '_Aux.final'],
  ['..', 'design'],
])('%o is the file %o', (name, file) => {
  expect(fileNameOf(name)).toBe(file);
});

test('a long name ends with a whole sign, and leaves room for an ending in every system', () => {
  const family = '👨‍👩‍👧';
  expect(fileNameOf(family.repeat(60))).toBe(family.repeat(10));
  const long = fileNameOf('招'.repeat(100));
  expect([long.length, new TextEncoder().encode(long).length]).toEqual([60, 180]);
  expect(fileNameOf('a'.repeat(100))).toHaveLength(80);
});
