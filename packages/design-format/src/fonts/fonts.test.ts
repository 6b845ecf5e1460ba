import { expect, test } from 'vitest';
import { collectFontIds, isManagedFont, parseFontStack, rewriteFontIds } from './fonts.ts';
import type { DesignDocument } from '../types.ts';

const [FIRST, SECOND, THIRD] = ['a', 'B', 'c'].map((digit) => `qtvFont${digit.repeat(24)}`) as [
  string,
  string,
  string,
];

const design = (): DesignDocument =>
  ({
    pages: [
      {
        elements: [
          { type: 'textbox', fontFamily: `"Arial", ${FIRST}, Times New Roman`, font: THIRD },
          { type: 'group', objects: [{ fontFamily: `${SECOND},'${FIRST}'` }] },
        ],
      },
    ],
    timeline: { tracks: [{ clips: [{ kind: 'text', font: THIRD }, { font: 'poppins-800' }] }] },
  }) as unknown as DesignDocument;

test('a font stack loses one quote at each end and its empty names', () => {
  expect(parseFontStack(` "Times New Roman" ,, 'Arial , `)).toEqual(['Times New Roman', 'Arial']);
  expect(parseFontStack(undefined)).toEqual([]);
  expect(isManagedFont(`${FIRST}0`)).toBe(false);
});

test('the fonts of pages and of videos are in use', () => {
  expect(collectFontIds(design())).toEqual([FIRST, SECOND, THIRD]);
});

test('renamed fonts are renamed wherever they are used', () => {
  const doc = design();
  const renamed = new Map([
    [FIRST, SECOND],
    [THIRD, FIRST],
    ['Arial', 'Helvetica'],
  ]);
  expect(rewriteFontIds(doc, renamed)).toBe(3);
  expect(doc.pages[0]!.elements[0]!.fontFamily).toBe(`Arial,${SECOND},Times New Roman`);
  expect(collectFontIds(doc)).toEqual([SECOND, FIRST]);
});
