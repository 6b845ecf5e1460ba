import type { ElementRecord } from '@vantelle/canvas-engine';
import { expect, test } from 'vitest';
import type { ElementMark } from '../../page/incoming/element-marks.ts';
import { changedFields, changesFor, counterpart } from './same-element.ts';

const text = (words: string, left: number, top: number, width = 200): ElementRecord =>
  ({ type: 'textbox', text: words, left, top, width, height: 40 }) as unknown as ElementRecord;
const photo = (src: string, left: number, top = 0): ElementRecord =>
  ({ type: 'image', src, left, top, width: 300, height: 300 }) as unknown as ElementRecord;

/** The first page of place cards: a photo, the guest's name, the table's number. */
const FIRST = [photo('sea.jpg', 0), text('Anna', 100, 400), text('Table 1', 100, 500)];
const markOf = (index: number, page = FIRST): ElementMark =>
  ({
    before: page[index]!,
    index,
    count: page.length,
    mode: 'update',
    others: page.toSpliced(index, 1),
  }) as unknown as ElementMark;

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

test('other words keep the room that they have, and take only a size that a person chose', () => {
  const fitted = (words: string, more: object, fit: object): ElementRecord => ({
    ...text(words, 100, 400),
    fontSize: 75,
    ...more,
    qtvStyles: { fit: { size: 75, ...fit } },
  });
  const before = fitted('Anna', {}, {});
  const changes = (words: string, fit: object) => {
    const now = fitted('Anna', { fontFamily: 'Slab', fontSize: 60, left: 90 }, fit);
    return changesFor(text(words, 100, 400), before, now, changedFields(before, now));
  };
  expect(changes('Maximilian', { now: { size: 60 } })).toEqual(['fontFamily']);
  expect(changes('Maximilian', { size: 60 }).toSorted()).toEqual(['fontFamily', 'fontSize']);
  expect(changes('Anna', { now: { size: 60 } })).toHaveLength(4);
});

test('an ornament that a page lacks takes none from its other corners', () => {
  const corners = [photo('leaf.svg', 0), photo('leaf.svg', 700), photo('leaf.svg', 0, 900)];
  const mark = markOf(0, corners);
  expect(counterpart(corners.slice(1), mark)).toBe(-1);
  expect(counterpart(corners.toReversed(), mark)).toBe(2);
  // This one was moved.
  expect(counterpart([corners[1]!, photo('leaf.svg', 40, 30)], mark)).toBe(1);
});
