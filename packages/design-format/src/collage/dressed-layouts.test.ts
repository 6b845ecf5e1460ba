/*
 * Checks the dressed layouts against the dress table, and a few of them for how looks, frames and
 * words combine.
 */
import { expect, test } from 'vitest';
import { DRESSED_LAYOUTS, dressedLayout, LAYOUT_FAMILIES } from './dressed-layouts.ts';
import { LAYOUT_DRESS } from './layout-dress.table.ts';

test('every layout is found by words, and nothing is dressed that no layout wears', () => {
  const ids = DRESSED_LAYOUTS.map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  expect(DRESSED_LAYOUTS.filter(({ tags }) => !tags?.length)).toEqual([]);
  // Dress is looked up by layout id, so a misspelt key would simply go unused; here it is listed.
  expect(Object.keys(LAYOUT_DRESS).filter((id) => !ids.includes(id))).toEqual([]);
  expect([...new Set(DRESSED_LAYOUTS.map(({ group }) => group))]).toEqual(
    LAYOUT_FAMILIES.map(({ id }) => id),
  );
});

test('a layout wears the look of its family with what it changes', () => {
  // With neither a family look nor its own, the key is left out, not set to undefined.
  expect(dressedLayout('pg-ten')).not.toHaveProperty('look');
  expect(dressedLayout('cr-film')).toMatchObject({
    look: { decor: 'film', margin: 70 },
    frames: [{ cell: { y: 0, h: 1 } }, {}, {}, {}],
  });
  expect(dressedLayout('ed-diptych')?.look).toMatchObject({ spacing: 40, style: 'classic' });
  expect(dressedLayout('bd-100')).toMatchObject({
    mosaics: [{ rows: 7, cols: 14 }],
    texts: [{}, { text: '100 YEARS OF MEMORIES' }],
  });
});
