/*
 * Feeds `mergeChanges` a starting design and two edited forms of it, then compares the result with
 * a design built by the same helpers. The first table changes elements on a single page; the later
 * cases cover a clash, pages that are added or deleted, and pages whose elements share one id.
 */
import { expect, test } from 'vitest';
import { mergeChanges } from './merge-changes.ts';

type Item = { id: string } & Record<string, unknown>;

/**
 * Each id occurs once, so elements are matched by id and may change places.
 */
const BEFORE: Item[] = [
  { id: 'title', text: 'Anna' },
  { id: 'price', text: '12 €', fill: 'red' },
  { id: 'photo', left: 5 },
];
const design = (elements: Item[]) => ({ name: 'Card', pages: [{ page_num: 1, elements }] });
const [TITLE, PRICE, PHOTO] = BEFORE as [Item, Item, Item];

// `angle: 0` plays the part of what drawing adds. The starting elements lack it, so a deleted
// photo that has gained nothing else stays deleted, while one with `left: 9` comes back.
test.each<[what: string, theirs: Item[], mine: Item[], merged: Item[]]>([
  [
    'different elements',
    [{ ...TITLE, text: 'Emma' }, PRICE, PHOTO],
    [TITLE, { ...PRICE, text: '15 €' }, PHOTO],
    [{ ...TITLE, text: 'Emma' }, { ...PRICE, text: '15 €' }, PHOTO],
  ],
  [
    'different things about one element, which drawing has completed in both',
    [TITLE, { ...PRICE, text: '15 €', angle: 0 }, PHOTO],
    [TITLE, { ...PRICE, fill: 'blue', angle: 0 }, PHOTO],
    [TITLE, { ...PRICE, text: '15 €', fill: 'blue', angle: 0 }, PHOTO],
  ],
  [
    'new elements in both, one deleted in one and only drawn in the other',
    [TITLE, { id: 'star' }, PRICE],
    [TITLE, PRICE, { ...PHOTO, angle: 0 }, { id: 'heart' }],
    [TITLE, { id: 'star' }, PRICE, { id: 'heart' }],
  ],
  [
    'one deleted that the other has changed',
    [TITLE, PRICE],
    [TITLE, PRICE, { ...PHOTO, left: 9 }],
    [TITLE, PRICE, { ...PHOTO, left: 9 }],
  ],
  ['another order in one', [PHOTO, TITLE, PRICE], [TITLE, PRICE, PHOTO], [PHOTO, TITLE, PRICE]],
  [
    'another order here and a new element there',
    [TITLE, { id: 'star' }, PRICE, PHOTO],
    [PHOTO, TITLE, PRICE],
    [PHOTO, TITLE, { id: 'star' }, PRICE],
  ],
  [
    'another order here and several new elements there, the first ones too',
    [{ id: 'sun' }, { id: 'moon' }, TITLE, { id: 'star' }, { id: 'dot' }, PRICE, PHOTO],
    [PHOTO, PRICE, TITLE],
    [{ id: 'sun' }, { id: 'moon' }, PHOTO, PRICE, TITLE, { id: 'star' }, { id: 'dot' }],
  ],
])('%s: both tabs’ changes stay', (_what, theirs, mine, merged) => {
  const result = mergeChanges(design(BEFORE), design(theirs), design(mine));
  expect(result).toEqual({ design: design(merged), clashes: false });
});

test('the same words changed in both are a clash, in which only those follow the choice', () => {
  const theirs = design([{ ...TITLE, text: 'Emma' }, { ...PRICE, fill: 'blue' }, PHOTO]);
  const mine = design([{ ...TITLE, text: 'Otto' }, PRICE, PHOTO]);
  // The price turns blue whichever title wins, since only one side touched it.
  const withTitle = (words: string) => ({
    design: design([{ ...TITLE, text: words }, { ...PRICE, fill: 'blue' }, PHOTO]),
    clashes: true,
  });
  expect(mergeChanges(design(BEFORE), theirs, mine)).toEqual(withTitle('Otto'));
  expect(mergeChanges(design(BEFORE), theirs, mine, false)).toEqual(withTitle('Emma'));
});

test('pages that one tab adds or deletes leave what the other does on its pages', () => {
  const pages = (...all: Item[][]) => ({
    pages: all.map((elements, place) => ({ page_num: place + 1, elements })),
  });
  const changed = { ...PHOTO, left: 9 };
  const before = pages([TITLE], [PRICE], [PHOTO]);
  const merged = (theirs: object, mine: object) => mergeChanges(before, theirs, mine);
  // The empty page shares no element with an earlier one, so it counts as new. The photo page
  // moves from third to fourth place and still receives `left: 9`, and `page_num` is counted
  // afresh.
  expect(merged(pages([TITLE], [], [PRICE], [PHOTO]), pages([TITLE], [PRICE], [changed]))).toEqual({
    design: pages([TITLE], [], [PRICE], [changed]),
    clashes: false,
  });
  // Here the photo page is second in one design and third in the other; its shared element pairs
  // the two. The price page goes, as the side that kept it left it unchanged.
  expect(merged(pages([TITLE], [PRICE], [changed]), pages([TITLE], [PHOTO])).design).toEqual(
    pages([TITLE], [changed]),
  );
});

test.each<[what: string, before: string, theirs: string, mine: string, merged: string]>([
  ['one deleted', 'Anna Ben Carl', 'Ben Carl', 'Anna Benno Carl', 'Benno Carl'],
  ['one copied', 'Anna Ben', 'Anna Anna Ben', 'Anna Benno', 'Anna Anna Benno'],
  ['one deleted and one added', 'Anna Ben', 'Ben -', 'Anna Benno', 'Benno -'],
  ['two that were alike', 'Name Name', 'Anna Name', 'Name Ben', 'Anna Ben'],
  ['empty ones', '- -', 'Anna -', '- Ben', 'Anna Ben'],
  ['an empty one beside a copy', '- Ben', 'Anna Ben', '- Benno', 'Anna Benno'],
])('words stay on their page among copies of one page: %s', (_what, before, theirs, mine, merged) => {
  // Each word becomes a page with one element, and "-" an empty page. All those elements have the
  // id `title`, so ids alone can't tell the pages apart: unchanged pages must be paired first. In
  // the first row Anna and Carl are found by their text, which leaves Ben as the origin of Benno.
  const cards = (names: string) => ({
    pages: names
      .split(' ')
      .map((text, place) => ({ page_num: place + 1, elements: text === '-' ? [] : [{ ...TITLE, text }] })),
  });
  const result = mergeChanges(cards(before), cards(theirs), cards(mine));
  expect(result).toEqual({ design: cards(merged), clashes: false });
});
