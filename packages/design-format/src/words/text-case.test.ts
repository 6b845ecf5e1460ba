/*
 * Checks changes of case and the guess of the language behind them, mostly with Turkish, its
 * neighbours and Greek, where the plain rules give wrong letters.
 */
import { expect, test } from 'vitest';
import { smallLetters } from './fold-text.ts';
import { caseOf, inCase, languageOf } from './text-case.ts';

test.each([
  ['IŞIK', 'ışık'],
  ['İLK IŞIK', 'ilk ışık'],
  ['DÜĞÜN SALONLARI', 'düğün salonları'],
  ['IAŞI ŞI CETĂŢI', 'iaşi şi cetăţi'],
  ['IAȘI ȘI CLUJ', 'iași și cluj'],
  ['ŞÎRÎN Û XECÊ BI HEV RE', 'şîrîn û xecê bi hev re'],
  ['WEDDING', 'wedding'],
  ['ΠΡΟΣΚΛΗΣΗ ΓΑΜΟΥ', 'προσκληση γαμου'],
])('%s in small letters is %s, as a text and as a tag', (capitals, small) => {
  expect([inCase(capitals, 'lower'), smallLetters(capitals)]).toEqual([small, small]);
  // The way back has to restore the capitals exactly, so each pair also shows that the small
  // letters still tell the same language.
  expect(inCase(small, 'upper')).toBe(capitals);
});

test('Greek capitals lose their accents, but for one that begins a word', () => {
  // The accent of ό goes, and ι gets two dots instead, so that ΟΪ isn't read as one sound.
  expect(inCase('Άνοιξη, ρολόι, μαΐου', 'upper')).toBe('ΑΝΟΙΞΗ, ΡΟΛΟΪ, ΜΑΪΟΥ');
  expect(inCase('άνοιξη στην αυλή', 'title')).toBe('Άνοιξη Στην Αυλή');
  expect(['ΑΝΟΙΞΗ', 'ΆΝΟΙΞΗ', 'Άνοιξη'].map(caseOf)).toEqual(['upper', 'upper', 'title']);
});

// Each key is a person's list of languages, parted by commas. Ğ settles it whatever they read, Ş
// asks for the first listed language that writes it, and KIRMIZI goes by the first language alone.
test.each([
  ['ŞTEFAN ŞI MARIA', { 'ro-RO': 'en', 'en-US': 'tr', 'en-US,tr-TR,ro': 'tr', 'en-US,ro': 'en' }],
  ['IŞIK', { 'en-US': 'tr', 'de,tr': 'tr' }],
  ['IĞDIR', { 'ro-RO': 'tr', ku: 'tr' }],
  ['KIRMIZI', { 'en-US': 'en', 'tr-TR,en': 'tr', 'en,tr': 'en' }],
  ['WEDDING', { 'tr-TR,en': 'en' }],
])('the letters of %s tell its language, or else those that a person reads', (text, languages) => {
  const found = Object.keys(languages).map((own) => [own, languageOf(text, own.split(','))]);
  expect(Object.fromEntries(found)).toEqual(languages);
});

test('titles have the capitals of their language, behind all its quotation marks', () => {
  const said = 'o’neill “tea” ‘at’ „zwei“ »drei« «quatre» (fünf) l’été';
  // The apostrophes in o’neill and l’été follow a letter, so no capital comes after them.
  expect(inCase(said, 'title')).toBe('O’neill “Tea” ‘At’ „Zwei“ »Drei« «Quatre» (Fünf) L’été');
  expect(inCase('ışık içinde', 'title')).toBe('Işık İçinde');
});
