/*
 * Checks the spoken words for pairs of collages, one before and one after a step. The helpers
 * build snapshots from fixture items, and each row of the table gives a title, both snapshots and
 * the sentence expected.
 */
import { expect, test } from 'vitest';
import { collage, frame, photo } from './collage-studio.fixture.ts';
import { spokenOfCollage } from './speech.component.ts';

const left = frame('left', [0, 0.5]);
const right = frame('right', [0.5, 0.5]);
/**
 * The cell is cleared because free gives this item a box of its own.
 */
const SUN = { ...frame('sun', [0, 1], 'sun'), cell: undefined };
const free = (x: number, width = 100) => ({ ...SUN, box: { x, y: 10, width, height: 100, rotation: 0 } });

/** A collage of these items, of which one is chosen. */
const heard = (items: Parameters<typeof collage>[0], chosen = '', pages = 1) => {
  // The chosen items are taken from the project itself, as the comparison by identity needs.
  const project = collage(items, { media: [photo('sun')] });
  return { page: 'one', pages, project, chosen: project.items.filter(({ id }) => id === chosen) };
};

// The row for what came also chooses the new item, so it checks that adding wins over choosing.
// The last row keeps the page's id and raises the count from 1 to 2, so the count alone decides.
test.each([
  ['what is chosen', heard([left, right]), heard([left, right], 'right'), 'Photo frame 2 chosen'],
  ['what came', heard([left]), heard([left, free(0)], 'sun'), 'sun added'],
  ['what went', heard([left, free(0)], 'sun'), heard([left]), 'sun deleted'],
  ['a photo in its frame', heard([left]), heard([frame('left', [0, 0.5], 'sun')]), 'sun in its frame'],
  [
    'several photos at once',
    heard([left, right]),
    heard([frame('left', [0, 0.5], 'sun'), frame('right', [0.5, 0.5], 'sun')]),
    '2 photos in their frames',
  ],
  ['a move', heard([free(0)], 'sun'), heard([free(7)], 'sun'), 'sun moved to 7 pixels across, 10 down'],
  ['another size', heard([free(0)], 'sun'), heard([free(0, 90)], 'sun'), 'sun now 90 by 100 pixels'],
  ['a new page', heard([left]), heard([], '', 2), 'Page added'],
])('it says %s', (_what, before, now, words) => {
  expect(spokenOfCollage(before, now)).toBe(words);
});
