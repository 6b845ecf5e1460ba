/*
 * Checks how the list keeps its rows right when reads overlap, the library changes or covers
 * arrive. The host's reads stay open until a test answers them, in whatever order it likes, and
 * are recorded with their words and options. The total is answered at once, so a first read is
 * complete as soon as its rows are given. The last tests cover the list that is asked for ahead
 * and taken by the first load.
 */
import { TestBed } from '@angular/core/testing';
import type { DrawnCover, LibraryRow, ListOptions } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { WindowState } from '../../services/window/window-state.ts';
import { FirstDesigns } from './first-designs.ts';
import { collection, design, designs, useHost } from './library.fixture.ts';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';

interface Read {
  query: string;
  options: ListOptions;
  answer(rows: LibraryRow[]): Promise<void>;
}

/** A list whose reads wait until the test answers them. */
function startList(total: number) {
  const reads: Read[] = [];
  let tellCover: (drawn: DrawnCover) => void = () => {};
  let tellChanged = (): void => {};
  useHost({
    // Only the listener registered last is kept, and it is the one that tellChanged calls.
    onDesignsChanged: (listener) => {
      tellChanged = listener;
      return () => {};
    },
    onCoverDrawn: (listener) => {
      tellCover = listener;
      return () => {};
    },
    listDesigns: (query, options = {}) =>
      new Promise((resolve) => {
        const answer = async (rows: LibraryRow[]): Promise<void> => {
          resolve(rows);
          // Gives the list time to take in the rows before the test goes on.
          await new Promise((done) => setTimeout(done));
        };
        reads.push({ query, options, answer });
      }),
    countDesigns: () => Promise.resolve(total),
  });
  // The list isn't provided in root, so each test has to provide it.
  TestBed.configureTestingModule({ providers: [LibraryList] });
  const list = TestBed.inject(LibraryList);
  return {
    list,
    reads,
    ids: () => list.designs().map(({ id }) => id),
    // Wrapped so that the listener is looked up at the call, not when the test takes this function
    // out of the result.
    tellCover: (drawn: DrawnCover) => tellCover(drawn),
    tellChanged: () => tellChanged(),
  };
}

test('rows that come for another collection never join the one showing', async () => {
  const { list, reads, ids } = startList(300);
  void list.load();
  await reads[0]!.answer(designs(200));
  void list.showMore();
  TestBed.inject(ChosenScope).showCollection(collection('weddings'));
  void list.load();
  await reads[2]!.answer([design('of weddings')]);
  // This page belongs to read 1, while the collection's load has made it read 2, so its rows are
  // dropped.
  await reads[1]!.answer([design('of the library')]);
  expect(ids()).toEqual(['of weddings']);
  expect(reads.map(({ options }) => [options.offset, options.collectionId])).toEqual([
    [0, undefined],
    [200, undefined],
    [0, 'weddings'],
  ]);
  expect([list.loading(), list.loadingMore()]).toEqual([false, false]);
});

test('the answer for an earlier letter never replaces that for a later one', async () => {
  const { list, reads, ids } = startList(1);
  for (const typed of ['w', 'we']) {
    TestBed.inject(LibraryNav).search(typed);
    void list.onSearch();
  }
  // The later search is answered first; the answer for “w” then comes too late to count.
  await reads[1]!.answer([design('we')]);
  await reads[0]!.answer([design('w')]);
  expect([reads.map(({ query }) => query), ids()]).toEqual([['w', 'we'], ['we']]);
});

test('a design that was pushed into the next page is shown once', async () => {
  const { list, reads, ids } = startList(202);
  void list.load();
  await reads[0]!.answer(designs(200));
  expect(list.more()).toBe(2);
  void list.showMore();
  // Returns at once, as the first call has already marked a page as loading; hence two reads in
  // all, not three.
  void list.showMore();
  // Design 199 is shown already and is dropped, so 200 and two new ones make 202.
  await reads[1]!.answer([design('199'), design('200'), design('201')]);
  expect([reads.length, ids().length, ids().slice(-3), list.more()]).toEqual([
    2,
    202,
    ['199', '200', '201'],
    0,
  ]);
});

test('a change keeps the designs that were scrolled to, read in pieces that the host answers', async () => {
  const { list, reads } = startList(1000);
  void list.load();
  await reads[0]!.answer(designs(200));
  void list.showMore();
  // Brings the list to 700 in one answer, more than the host gives for one read of the refresh.
  await reads[1]!.answer(designs(700).slice(200));
  void list.refresh();
  await reads[2]!.answer(designs(500));
  await reads[3]!.answer(designs(700).slice(500));
  // The 700 are read as 500 from the start and then 200 from offset 500. The second read follows
  // only because the first came back full.
  expect(reads.slice(2).map(({ options }) => [options.offset, options.limit])).toEqual([
    [0, 500],
    [500, 200],
  ]);
  expect(list.designs().length).toBe(700);
});

test('a design that was just saved shows its new cover as soon as it is drawn', async () => {
  const { list, reads, tellCover } = startList(2);
  void list.load();
  await reads[0]!.answer(designs(2));
  tellCover({ id: '1', cover: 'pellu://vault/cover.jpg?v=2' });
  expect(list.designs().map(({ cover }) => cover)).toEqual([null, 'pellu://vault/cover.jpg?v=2']);
});

test('all that is listed can be picked, shown or not', async () => {
  const { list, reads } = startList(300);
  void list.load();
  await reads[0]!.answer(designs(200));
  const all = list.allIds();
  // Of 300 designs 100 are left to read, but only two come, so 202 ids are found. The list itself
  // still shows 200.
  await reads[1]!.answer([design('first unseen'), design('last')]);
  expect(reads[1]!.options).toMatchObject({ offset: 200, limit: 100 });
  const ids = await all;
  expect([ids.length, ids.at(-1), list.designs().length]).toEqual([202, 'last', 200]);
});

test('designs that another program brings join the list', async () => {
  const { list, reads, ids, tellChanged } = startList(2);
  void list.load();
  await reads[0]!.answer([design('mine')]);
  tellChanged();
  await reads[1]!.answer([design('theirs'), design('mine')]);
  expect(ids()).toEqual(['theirs', 'mine']);
});

type Started = ReturnType<typeof startList>;

// The number is how many reads the host should have seen once the list has loaded: 1 if the early
// one was used, 2 if it was passed over.
test.each<[string, number, (started: Started) => unknown]>([
  ['is what was asked for ahead', 1, () => {}],
  ['is asked for again when the library has changed meanwhile', 2, ({ tellChanged }) => tellChanged()],
  [
    'is asked for again when a cover was drawn meanwhile',
    2,
    ({ tellCover }) => tellCover({ id: 'a', cover: 'pellu://vault/cover.jpg' }),
  ],
  ['is asked for again after another view', 2, () => TestBed.inject(WindowState).show('editor')],
  ['is asked for again in another collection', 2, () => TestBed.inject(ChosenScope).showUncollected()],
])('the first list %s', async (_name, count, meanwhile) => {
  const started = startList(1);
  const { list, reads, ids } = started;
  TestBed.inject(FirstDesigns).ask();
  meanwhile(started);
  // Runs the effects that are due, so that a change of view or scope has taken hold before the
  // list loads.
  TestBed.tick();
  void list.load();
  expect(reads).toHaveLength(count);
  await reads.at(-1)!.answer([design('a')]);
  expect([ids(), list.total()]).toEqual([['a'], 1]);
  // It is good for one time only.
  void list.refresh();
  // A refresh of the same list would qualify for the early answer too, so one more read shows that
  // it was used up.
  expect(reads).toHaveLength(count + 1);
});
