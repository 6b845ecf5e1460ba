/*
 * Checks that the rows of the template tables resolve to layouts in table order, and how a band
 * squeezes frames.
 */
import { expect, test } from 'vitest';
import { COLLAGE_TEMPLATES, inBand, TEMPLATE_GROUPS } from './collage-templates.ts';

test('every template finds its layout, and says so in the collage that it makes', () => {
  const rows = TEMPLATE_GROUPS.flatMap((group) => group.rows.map(({ id }) => id));
  // A row whose base is unknown yields no template, so its id would be absent on the left.
  expect(COLLAGE_TEMPLATES.map(({ layout }) => layout.id)).toEqual(rows);
  expect(new Set(rows).size).toBe(rows.length);
});

test('frames in a band leave room above and below, and free ones keep their shape', () => {
  const free = { cx: 0.5, cy: 0.5, w: 0.5, h: 0.5, rotation: 3 };
  expect(inBand([{ cell: { x: 0, y: 0, w: 1, h: 1 } }, { free }], { y: 0.2, h: 0.6 })).toEqual([
    { cell: { x: 0, y: 0.2, w: 1, h: 0.6 } },
    { free: { cx: 0.5, cy: 0.5, w: 0.3, h: 0.3, rotation: 3 } },
  ]);
});
