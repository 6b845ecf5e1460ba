import { expect, test } from 'vitest';
import { smallLetters } from './fold-text.ts';
import { inCase, turkishOf } from './text-case.ts';

test.each([
  ['IŞIK', 'ışık'],
  ['İLK IŞIK', 'ilk ışık'],
  ['DÜĞÜN SALONLARI', 'düğün salonları'],
  ['IAŞI ŞI CETĂŢI', 'iaşi şi cetăţi'],
  ['IAȘI ȘI CLUJ', 'iași și cluj'],
  ['ŞÎRÎN Û XECÊ BI HEV RE', 'şîrîn û xecê bi hev re'],
  ['WEDDING', 'wedding'],
])('%s in small letters is %s, as a text and as a tag', (capitals, small) => {
  expect([inCase(capitals, 'lower'), smallLetters(capitals)]).toEqual([small, small]);
  expect(inCase(small, 'upper')).toBe(capitals);
});

test('titles have the capitals of their language, and a Romanian’s ş says nothing of Turkish', () => {
  expect(inCase('ışık içinde', 'title')).toBe('Işık İçinde');
  expect(['ro-RO', 'en-US'].map((system) => turkishOf('ŞTEFAN ŞI MARIA', system))).toEqual([undefined, 'tr']);
});
