import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { DrawingCatalogue } from './drawing-catalogue.ts';

test('without a page, everything that is listed or found has a picture', async () => {
  const catalogue = TestBed.inject(DrawingCatalogue);
  await catalogue.ready();
  const listed = catalogue.tabs().flatMap(({ groups }) => groups.flatMap(({ keys }) => keys));
  const found = catalogue.search('arrow');
  expect([listed.length > 1000, found.length > 10]).toEqual([true, true]);
  const withoutPicture = [...listed, ...found].filter((key) => !catalogue.find(key)?.picture);
  expect(withoutPicture).toEqual([]);
});
