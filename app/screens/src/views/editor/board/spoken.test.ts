import { expect, test } from 'vitest';
import { PX } from '../../../controls/words-and-numbers/real-units.ts';
import { spoken, type Heard } from './spoken.ts';

const ROSE = { left: 10, top: 20, width: 50, height: 40, angle: 0 };

/** A page with these elements, of which those in capitals are chosen; f is the frame of p. */
const page = (names: string, step = 0, chosen: Heard['chosen'] = ROSE): Heard => ({
  page: 'card#1',
  number: 1,
  pages: 1,
  units: PX,
  step,
  rows: names.split('').map((name) => ({
    id: name.toLowerCase(),
    label: name.toLowerCase(),
    selected: name !== name.toLowerCase(),
    locked: false,
    partOf: name.toLowerCase() === 'f' ? 'p' : null,
  })),
  chosen,
});

test.each([
  ['what is chosen', page('abc'), page('aBc'), 'b, layer 2 of 3'],
  ['several', page('Abc'), page('ABc'), '2 elements chosen'],
  ['a photo and its frame as one', page('apf'), page('APF'), '2 elements chosen'],
  ['the photo that came with its frame', page('a'), page('aPF', 1), 'p added'],
  ['that nothing is', page('aBc'), page('abc'), 'Nothing chosen'],
  ['what came', page('ab'), page('Cab', 1), 'c added'],
  ['what went', page('ABc'), page('c', 1), '2 elements deleted'],
  ['another order', page('Abc'), page('bcA', 1), 'a is layer 3 of 3'],
  ['a move', page('A'), page('A', 1, { ...ROSE, left: 11 }), 'a moved to 11 pixels across, 20 down'],
  ['a turn', page('A'), page('A', 1, { ...ROSE, left: 11, angle: 15 }), 'a turned to 15°'],
  ['another size', page('AB'), page('AB', 1, { ...ROSE, width: 60 }), '2 elements now 60 by 40 pixels'],
  [
    'lengths as the page has them',
    page('A'),
    { ...page('A', 1, { ...ROSE, left: 150 }), units: { unit: 'in', perPx: 0.01, decimals: 2 } as const },
    'a moved to 1.5 inches across, 0.2 down',
  ],
  ['any other change', page('A'), page('A', 1), 'a changed'],
  ['nothing while something is dragged', page('A'), page('A', 0, { ...ROSE, left: 90 }), ''],
  ['another page', page('A'), { ...page('b'), page: 'card#2' }, 'Page 1 of 1'],
  ['a new page', page('A'), { ...page(''), page: 'card#2', number: 2, pages: 2 }, 'Page added. Page 2 of 2'],
  ['nothing of another design', page('A'), { ...page('b'), page: 'other#2' }, ''],
])('it says %s', (_what, before, now, words) => {
  expect(spoken(before, now)).toBe(words);
});
