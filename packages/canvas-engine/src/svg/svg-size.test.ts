/*
 * Checks which size `sizeSvg` reads from a tag, and that the copy it writes is stable.
 */
import { expect, test } from 'vitest';
import { sizeSvg } from './svg-size.ts';

const BOX = 'viewBox="0 0 200 100"';

// With a width of 300, the 200 by 100 box gives a height of 150. One side in millimetres is
// ignored; two give no size.
test.each([
  [BOX, [200, 100, true]],
  [`width="50%" ${BOX}`, [200, 100, true]],
  [`width="auto" height="auto" ${BOX}`, [200, 100, true]],
  [`width="300" ${BOX}`, [300, 150, true]],
  [`height='300px' ${BOX}`, [600, 300, true]],
  [`width="80mm" ${BOX}`, [200, 100, true]],
  ['width="300px" height="150"', [300, 150, false]],
  [`width="80mm" height="40mm" ${BOX}`, undefined],
  ['viewBox="0 0 200"', undefined],
  ['viewBox="0 0 0 100"', undefined],
])('the size of <svg %s>', (attributes, size) => {
  const text = `<?xml version="1.0"?>\n<svg stroke-width="3" ${attributes}><rect width="9"/></svg>`;
  const sized = sizeSvg(text);
  expect(sized && [sized.width, sized.height, sized.changed]).toEqual(size);
  // The copy states both sides in pixels, so a second pass changes nothing.
  if (sized?.changed) expect(sizeSvg(sized.text)).toEqual({ ...sized, changed: false });
  if (sized?.changed) expect(sized.text).toContain('stroke-width="3"');
});

test('a text without an svg tag has no size', () => expect(sizeSvg('<svg:svg width="1"/>')).toBeUndefined());
