/*
 * Pins down how a range header turns into byte offsets for a file of known size, and which
 * relative paths still resolve to a place inside a root folder.
 */
import { sep } from 'node:path';
import { expect, test } from 'vitest';
import { pathInside, readRange } from './serve-file.ts';

test.each([
  ['bytes=0-', { start: 0, end: 999 }],
  ['bytes=500-99999', { start: 500, end: 999 }],
  ['bytes=-100', { start: 900, end: 999 }],
  ['bytes=-5000', { start: 0, end: 999 }],
  ['bytes=1000-', 'none'],
  ['bytes=600-500', 'none'],
  ['bytes=-0', 'none'],
  ['bytes=-', undefined],
  ['bytes=0-10,20-30', undefined],
  [undefined, undefined],
])('of 1,000 bytes, %s asks for %o', (header, expected) => {
  expect(readRange(header, 1000)).toEqual(expected);
});

test('an empty file is always answered whole', () => expect(readRange('bytes=0-', 0)).toBeUndefined());

test('paths stay inside their root', () => {
  const root = `${sep}library`;
  expect(pathInside(root, '/assets/a.png')).toBe([root, 'assets', 'a.png'].join(sep));
  // The second path lands in a sibling folder whose name begins with the root's own, so comparing
  // bare prefixes without a separator would accept it.
  for (const outside of ['../secret', '/../library-two/a.png', 'assets/../../secret'])
    expect(pathInside(root, outside)).toBeUndefined();
});
