import type { ElementRecord } from '@vantelle/canvas-engine';
import { expect, test } from 'vitest';
import type { ElementMark } from '../../page/operations/element-marks.ts';
import { counterpart } from './same-element.ts';

const text = (words: string, left: number, top: number, width = 200): ElementRecord =>
  ({ type: 'textbox', text: words, left, top, width, height: 40 }) as unknown as ElementRecord;
const photo = (src: string, left: number, top = 0): ElementRecord =>
  ({ type: 'image', src, left, top, width: 300, height: 300 }) as unknown as ElementRecord;

/** The first page of place cards: a photo, the guest's name, the table's number. */
const FIRST = [photo('sea.jpg', 0), text('Anna', 100, 400), text('Table 1', 100, 500)];
const markOf = (index: number): ElementMark =>
  ({ before: FIRST[index]!, index, count: FIRST.length, mode: 'update' }) as ElementMark;

test.each([
  [
    'a name that was brought to the front',
    1,
    [photo('sea.jpg', 0), text('Table 5', 100, 500), text('Ben', 100, 400)],
    2,
  ],
  [
    'a longer name in the middle',
    1,
    [photo('sea.jpg', 0), text('Maximilian', 50, 400, 300), text('Table 5', 100, 500)],
    1,
  ],
  ['the same words in another place', 2, [text('Ben', 100, 400), text('Table 1', 300, 20)], 1],
  [
    'another photo that was moved a little',
    0,
    [photo('hill.jpg', 60), text('Ben', 100, 400), text('Table 5', 100, 500)],
    0,
  ],
  ['of equal pictures, the one in the same place', 0, [photo('sea.jpg', 400), photo('sea.jpg', 0)], 1],
  [
    'no name where there is only a table',
    1,
    [photo('sea.jpg', 0), text('Table 5', 100, 500), text('Menu', 600, 40)],
    -1,
  ],
])('finds %s', (_what, marked, page, at) => {
  expect(counterpart(page, markOf(marked))).toBe(at);
});
