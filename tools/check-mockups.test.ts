/*
 * Builds small mockup libraries in temporary folders and compares the full list of sentences from
 * mockupProblems with what is expected. Both tests start from one valid record; the second spreads
 * it and changes fields. Since toEqual compares whole arrays, the order counts too: each record's
 * own faults, then those of its files, and stray files last.
 */
import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { temporaryFolder } from '@vantelle/vault/test-library';
import { mockupProblems } from './check-mockups.ts';

const corners = [10, 90, 90, 10].map((x, index) => ({ x, y: index < 2 ? 10 : 90 }));
/**
 * The corners span 80 by 80 pixels, so their shape is 1. An aspect of 1.029 is off by about 0.028
 * and just passes the tolerance of 0.03; the 1.04 below is off by about 0.038 and fails.
 */
const sound = {
  id: 'shirt',
  kinds: ['t-shirt'],
  styles: ['gildan-5000'],
  material: 'fabric',
  photo: 'photo.jpg',
  width: 100,
  height: 100,
  surface: { kind: 'quad', corners },
  aspect: 1.029,
  recolor: { mask: 'mask.png' },
  ai: false,
};

/** A library of these records, with the files of a shirt. */
async function library(...mockups: object[]): Promise<string> {
  const folder = temporaryFolder();
  fs.mkdirSync(path.join(folder, 'shirt'));
  fs.writeFileSync(path.join(folder, 'library.json'), JSON.stringify({ version: 1, mockups }));
  fs.writeFileSync(path.join(folder, 'SOURCE.md'), 'Photographed: `shirt`');
  const blank = sharp({ create: { width: 100, height: 100, channels: 3, background: '#eee' } });
  for (const file of ['photo.jpg', 'mask.png']) await blank.clone().toFile(path.join(folder, 'shirt', file));
  return folder;
}

test('a library that agrees with its files has no problems', async () => {
  expect(await mockupProblems(await library(sound))).toEqual([]);
});

test('whatever would ship wrong or for nothing is named', async () => {
  // Without recolor the mask on disk belongs to no record and turns up as a stray. The cap has no
  // folder, so only its photo is reported, not its absence from SOURCE.md.
  const wrong = { ...sound, kinds: ['mug', 'spoon'], height: 99, aspect: 1.04, ai: true, recolor: undefined };
  expect(await mockupProblems(await library(wrong, { ...sound, id: 'cap' }))).toEqual([
    'shirt: kind spoon is in no row of the catalogue',
    'shirt: style gildan-5000 is not a style of its kinds',
    'shirt: the photo is 100×100, not 100×99',
    'shirt: made with AI, but the photo does not say so (IPTC DigitalSourceType)',
    "shirt: aspect 1.04, but the surface's corners make 1.0000",
    'cap: no photo photo.jpg',
    'shirt/mask.png is not in library.json',
  ]);
});
