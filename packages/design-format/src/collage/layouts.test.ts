/*
 * Checks the whole catalogue on square, wide and small pages, then pins the exact geometry of
 * cells and free boxes.
 */
import { expect, test } from 'vitest';
import { COLLAGE_LAYOUTS, layoutById } from './layouts.table.ts';
import { frameBoxes } from './layouts.ts';

const PAGE = { width: 1080, height: 1080 };

test('every layout has an id of its own and frames on every page', () => {
  expect(new Set(COLLAGE_LAYOUTS.map(({ id }) => id)).size).toBe(COLLAGE_LAYOUTS.length);
  for (const page of [PAGE, { width: 3000, height: 900 }, { width: 120, height: 400 }])
    for (const layout of COLLAGE_LAYOUTS) {
      const boxes = frameBoxes(layout, page, { spacing: 12, margin: 24 });
      expect(boxes.length, layout.id).toBeGreaterThan(0);
      for (const { x, y, width, height } of boxes) {
        // Only centres must lie on the page, because free boxes may reach past its edge.
        const cx = x + width / 2;
        const cy = y + height / 2;
        expect([cx > 0 && cx < page.width, cy > 0 && cy < page.height, width > 0], layout.id).toEqual(
          Array(3).fill(true),
        );
      }
    }
});

test('cells keep their spacing and margin; free boxes give way to both', () => {
  const [left, right] = frameBoxes(layoutById('grid-2')!, PAGE, { spacing: 20, margin: 40 });
  // Content is 1000 wide; with one spacing added, half of 1020 less 20 gives 490.
  expect(left).toMatchObject({ x: 40, y: 40, width: 490, height: 1000 });
  expect(right!.x - left!.x - left!.width).toBeCloseTo(20);
  const heart = (spacing: number) => frameBoxes(layoutById('cr-heart')!, PAGE, { spacing, margin: 12 })[0]!;
  // The heart's 0.86 of 1080 is 928.8; spacing 20 above the usual 12 narrows it by 20.
  expect([heart(12).width, heart(32).width].map(Math.round)).toEqual([929, 909]);
  // Oversized margins leave one pixel of content, and cells stop shrinking at 1.
  expect(
    frameBoxes(layoutById('grid-9')!, PAGE, { spacing: 900, margin: 900 }).every((box) => box.width >= 1),
  ).toBe(true);
});
