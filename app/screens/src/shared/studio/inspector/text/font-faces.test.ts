import { expect, test } from 'vitest';
import { bold, italic } from './font-faces.ts';

const face = (key: string, weight: number, style: 'normal' | 'italic' = 'normal') => ({ key, weight, style });
const FACES = [
  face('lora', 400),
  face('lora-700', 700),
  face('lora-italic', 400, 'italic'),
  face('montserrat-400', 400),
  face('montserrat-600', 600),
  face('montserrat-900', 900),
  face('poppins-300', 300),
  face('poppins-500', 500),
  face('poppins-800', 800),
  face('bungee', 400),
  face('bungee-shade', 700),
];

test.each([
  ['the heaviest face', 'montserrat-400', 400, { font: 'montserrat-900', weight: 900 }],
  ['back again', 'montserrat-900', 900, { font: 'montserrat-400', weight: 400 }],
  ['the first of two that are as near', 'poppins-800', 800, { font: 'poppins-300', weight: 300 }],
  ['an upright face for a slanted one', 'lora-italic', 400, { font: 'lora-700', weight: 700 }],
  ['no face of another family', 'bungee', 400, { weight: 700 }],
])('bold: %s', (_name, font, weight, patch) => expect(bold({ font, weight }, FACES)).toEqual(patch));

test.each([
  ['a slanted face', { font: 'lora' }, { font: 'lora-italic', weight: 400 }],
  ['back to the upright one', { font: 'lora-italic' }, { font: 'lora', weight: 400, italic: undefined }],
  ['slanted letters where there is none', { font: 'bungee' }, { italic: true }],
  ['upright again', { font: 'bungee', italic: true }, { italic: undefined }],
])('italic: %s', (_name, clip, patch) => expect(italic(clip, FACES)).toEqual(patch));
