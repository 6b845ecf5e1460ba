/*
 * Checks that spellings which a search should treat alike fold to one text, and that words which
 * differ by a meaningful mark don't.
 */
import { expect, test } from 'vitest';
import { foldText, smallLetters, splitAtCommas } from './fold-text.ts';

test.each([
  ['STRASSE', 'Straße', 'strasse', 'STRAẞE'],
  ['IŞIK FIRIN', 'ışık fırın', 'isik firin', 'İşik Firin'],
  ['Łódź', 'lodz', 'ŁÓDŹ'],
  ['Thiệp cưới', 'thiep cuoi', 'Thiệp cưới'.normalize('NFD')],
  ['Æblegrød', 'aeblegrod'],
  ['ΟΔΟΣ', 'οδός'],
  ['أحمد', 'احمد', 'أَحْمَد', 'احـمد'],
  ['٢٠٢٧', '۲۰۲۷', '2027'],
  ['שָׁלוֹם', 'שלום'],
  ['ｶﾞﾗｽ', 'ガラス', 'がらす'],
  ['mother’s', "Mother's"],
])('%s is found however it is written', (text, ...others) => {
  expect(new Set([text, ...others].map(foldText)).size).toBe(1);
});

test.each([
  ['か', 'が'],
  ['कल', 'कली'],
  ['ที่', 'ทา'],
  ['한', '하'],
])('%s and %s stay two words', (one, other) => expect(foldText(one)).not.toBe(foldText(other)));

test('tags keep their letters and are separated as their language does', () => {
  expect(['IŞIK', 'WEDDING', 'İlk'].map(smallLetters)).toEqual(['ışık', 'wedding', 'ilk']);
  // The doubled and the trailing comma leave empty parts, which drop out.
  expect(splitAtCommas('a b ,, عرس، دعوة, 結婚、招待，春 ,')).toEqual([
    'a b',
    'عرس',
    'دعوة',
    '結婚',
    '招待',
    '春',
  ]);
});
