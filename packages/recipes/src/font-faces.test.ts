import { expect, test } from 'vitest';
import { fontLookup } from './font-faces.ts';

test.each([
  ['Garden Roman', 'Garden Bold', 'Garden Italic'],
  ['Garden New Roman', 'Garden New Roman Bold', 'Garden New Roman Italic'],
  ['Garden Book', 'Garden Demi', 'Garden Book Oblique'],
])('“%s”, “%s” and “%s” find each other', (regular, bold, italic) => {
  const lookup = fontLookup([bold, italic, regular].map((name) => ({ name, family: name })));
  const real = (name: string) => ({ name, family: name, bold: false, slanted: false });
  expect(lookup(regular, { weight: 700 })).toEqual(real(bold));
  expect(lookup(regular, { italic: true })).toEqual(real(italic));
  expect(lookup(bold, { weight: 400 })).toEqual(real(regular));
});
