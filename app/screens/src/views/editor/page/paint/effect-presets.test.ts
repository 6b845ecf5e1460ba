import { expect, test } from 'vitest';
import {
  borderList,
  borderOf,
  shadowList,
  shadowOf,
  type BorderId,
  type ShadowId,
} from './effect-presets.ts';
import { BORDERS, SHADOWS } from './effect-presets.table.ts';

const element = { width: 300, height: 200 };

test('every border and shadow is known again, in any colour', () => {
  for (const id of Object.keys(BORDERS) as BorderId[])
    expect(borderOf(element, borderList(element, id, '#123456'))).toBe(id);
  for (const id of Object.keys(SHADOWS) as ShadowId[])
    expect(shadowOf(element, shadowList(element, id, '#123456'))).toBe(id);
  expect([borderOf(element, borderList(element, 'none', '')), shadowOf(element, [])]).toEqual([
    'none',
    'none',
  ]);
});

test('a hollow frame gets two lines, parted by the colour of the page', () => {
  const frame = { ...element, fill: 'transparent', canvas: { backgroundColor: '#f3f5ee' } as never };
  const border = borderList(frame, 'double', '#ff0000');
  expect(border.map(({ color, width }) => [color, width])).toEqual([
    ['#f3f5ee', 2],
    ['#ff0000', 6],
  ]);
  expect(borderOf(frame, border)).toBe('double');
});

test('others are the person’s own', () => {
  const border = borderList(element, 'double', '#ff0000');
  expect(border.map(({ color, width }) => [color, width])).toEqual([
    ['#ff0000', 3],
    ['#ffffff', 6],
    ['#ff0000', 9],
  ]);
  expect(borderOf(element, border.slice(1))).toBeNull();
  expect(borderOf(element, [border[0]!, { ...border[1], enabled: false }])).toBe('thin');
  const [shadow] = shadowList(element, 'soft');
  expect([shadowOf(element, [shadow!, shadow!]), shadowOf(element, [{ ...shadow, blur: 90 }])]).toEqual([
    null,
    null,
  ]);
});
