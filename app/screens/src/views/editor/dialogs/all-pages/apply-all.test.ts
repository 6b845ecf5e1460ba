/*
 * Marks an element on the board of an editor with a fake library, changes it, and checks what
 * ApplyAll counts and writes on other pages. Marking comes before the change, because ApplyAll
 * compares the element as it is now with the mark. Results are read in three places: the returned
 * plan, the designs in the library, and the board, where undo shows what each page can take back.
 * Tests share `marked`, or build a library of their own for special words, tables and failing
 * saves.
 */
import { TestBed } from '@angular/core/testing';
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test, vi } from 'vitest';
import { editing, FakeLibrary } from '../../../../testing/editing.fixture.ts';
import { box, words } from '../../../../testing/board.fixture.ts';
import { ElementMarks } from '../../page/incoming/element-marks.ts';
import { ApplyAll } from './apply-all.ts';
import { wordsForChanges } from './change-words.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Styling } from '../../page/looks/styling.ts';
import { TextSizes } from '../../page/texts/text-size.ts';
import { ElementEffects } from '../../page/effects/element-effects.ts';

/**
 * The text comes first and the box second, so index 1 in the calls of `fillOf` means the box.
 * `left` moves the box to try how far it may stand from the marked one.
 */
const page = (left = 0, ...more: ReturnType<typeof box>[]) => [
  words('t', 'Hello', { qtvStyles: { strokeColor: '#00ff00' } }),
  box('a', { left, top: 100 }),
  ...more,
];

/**
 * ApplyAll reads only the name and the design ids, so the counts needn't agree with them.
 */
const collection = (...designIds: string[]) => ({
  id: 'c',
  name: 'Party',
  designIds,
  productIds: [],
  designCount: 2,
  productCount: 0,
  modifiedAt: '',
});

/**
 * The box stands at 0, 0, 1 and 2 on the four pages of “one”. Of the other designs, “two” has the
 * same size, “large” has another width, and “gone” is in the collection but not in the library.
 * The mark is set last, so what a test does next counts as a change.
 */
async function marked(id: string, mode: 'update' | 'new' = 'update') {
  const library = new FakeLibrary();
  library.add('one', page(), page(0), page(1, box('b')), page(2, box('b')));
  library.add('two', page());
  library.add('large', page());
  Object.assign(library.designs.get('large')!, { width: 999 });
  const collections = { list: async () => [collection('one', 'two', 'large', 'gone')] };
  Object.assign(library.bridge, { collections });
  const editor = await editing(library);
  await editor.open('one');
  editor.openPage.use(Choosing).selectLayer(id);
  TestBed.inject(ElementMarks).markElement(mode);
  return { ...editor, library, all: TestBed.inject(ApplyAll) };
}

test('a change goes to the same element on the other pages, and to no other', async () => {
  const { all, openPage, fillOf, library } = await marked('a');
  // Marked but not yet changed: the plan holds a reason and no pages.
  expect((await all.plan('design')).nothing).toContain('has changed since');
  openPage.use(Styling).applyEach({ fill: '#0000ff' });
  const plan = await all.plan('design');
  // The marked page isn't counted. Pages 2 and 3 have the box at 0 and 1 and take the colour; at
  // 2, on page 4, it no longer passes for the same element.
  expect(plan).toMatchObject({
    changed: ['fill'],
    pages: 2,
    skipped: { size: 0, missing: ['page 4'], other: [] },
  });
  // Planning goes the same way as applying, but must not save.
  expect(library.calls).not.toContain('save one');
  expect(await all.apply('design')).toEqual(plan);
  expect([0, 1, 2, 3].map((at) => fillOf('one', at, 1))).toEqual([
    '#0000ff',
    '#0000ff',
    '#0000ff',
    '#ff0000',
  ]);
  // Applying has set a new mark, so the same change isn't carried over twice.
  expect((await all.plan('design')).nothing).toContain('has changed since');
});

test('a title with another colour and size is said to have just these', async () => {
  const { all, openPage } = await marked('t');
  openPage.use(Styling).applyEach({ fill: '#0000ff' });
  openPage.use(TextSizes).setTextSize(60);
  // The whole text is compared, so one more field named as changed would fail here.
  expect(wordsForChanges((await all.plan('design')).changed)).toBe('colour, font size');
});

test('a look goes alone; others keep theirs, in every design of the collection that has the same size', async () => {
  const { all, openPage, library } = await marked('t');
  openPage.use(ElementEffects).setGlow({ on: true });
  const plan = await all.apply('collection');
  // Three pages in “one” and one in “two” make 4. The single page of “large” is skipped for its
  // size, and “gone” counts as unread.
  expect(plan).toMatchObject({
    designs: 2,
    pages: 4,
    skipped: { size: 1, missing: [], other: [] },
    unread: 1,
    collections: ['Party'],
  });
  const looks = library.designs.get('two')!.pages[0]!.elements[0]!['qtvStyles'];
  expect(looks).toMatchObject({ strokeColor: '#00ff00', glow: { enabled: true } });
});

test('each page takes back what was applied to it, also in a design that waits in its tab, which keeps its other steps', async () => {
  const { all, openPage, draw, open, tabs, paint, fillOf } = await marked('a');
  await open('two');
  // A step of its own in “two”, not yet saved when that design goes to wait in its tab.
  paint('t', '#00ff00');
  await open('one');
  openPage.changeDesign((store) => store.addPage(true));
  await draw();
  openPage.use(Choosing).selectLayer('a');
  // Marked anew, so that the comparison starts from the element as it is after the page was added.
  TestBed.inject(ElementMarks).markElement('update');
  paint('a', '#0000ff');
  expect(await all.apply('collection')).toMatchObject({ designs: 2, closed: 0 });
  // Saving “two” has saved its own earlier step along with the applied one.
  expect(tabs.tabs().map((tab) => tabs.tabDirty(tab))).toEqual([false, false]);
  const fills = (): unknown[] => ['t', 'a'].map((id) => openPage.find(id)!.fill);
  await openPage.undo();
  // Undo reaches only the page on the board: the box in “two” stays blue.
  expect([fills(), fillOf('two', 0, 1)]).toEqual([['#ff0000', '#ff0000'], '#0000ff']);
  tabs.goToPage(0);
  await draw();
  await openPage.undo();
  // The first page had got one step, from applying, and has none left once that is undone.
  expect([fills(), openPage.canUndo()]).toEqual([['#ff0000', '#ff0000'], false]);
  await open('two');
  await openPage.undo();
  // The applied blue goes first and the green from before stays; the next undo takes the green.
  expect(fills()).toEqual(['#00ff00', '#ff0000']);
  await openPage.undo();
  expect([fills(), openPage.canUndo()]).toEqual([['#ff0000', '#ff0000'], false]);
});

test('a design that comes to the board meanwhile gets the change on its open page too, which takes it back', async () => {
  const { all, openPage, draw, open, paint, fillOf, library } = await marked('a');
  await open('two');
  await open('one');
  openPage.use(Choosing).selectLayer('a');
  paint('a', '#0000ff');
  // ApplyAll awaits this list after it has read the marked element, so “two” comes to the board in
  // the middle of applying.
  const list = async () => {
    await open('two');
    return [collection('one', 'two')];
  };
  Object.assign(library.bridge.collections!, { list });
  // Two further pages of “one” and the page of “two”. The marked page is left out by its id, not
  // by being on the board, which now shows another.
  expect(await all.apply('collection')).toMatchObject({ designs: 2, pages: 3 });
  expect([0, 1, 2].map((at) => fillOf('one', at, 1))).toEqual(['#0000ff', '#0000ff', '#0000ff']);
  expect(fillOf('two', 0, 1)).toBe('#0000ff');
  await draw();
  expect(openPage.find('a')!.fill).toBe('#0000ff');
  await openPage.undo();
  await draw();
  expect(openPage.find('a')!.fill).toBe('#ff0000');
});

test('other words go only to where the same ones stood, and never into a table', async () => {
  const name = (text: string) => words('name', text, { left: 100, top: 100, height: 30 });
  // The cell names the text by its id, which makes the “Ada” beside this table part of the table.
  const table = box('table', { qtvTable: { rows: 1, cols: 1, words: [{ id: 'name', row: 0, col: 0 }] } });
  const library = new FakeLibrary();
  const others = [name('Ada'), name('Ben')].map((text) => [box('a'), text]);
  library.add('one', [box('a'), name('Ada')], ...others, [table, name('Ada')]);
  const { open, openPage } = await editing(library);
  await open('one');
  openPage.use(Choosing).selectLayer('name');
  TestBed.inject(ElementMarks).markElement('update');
  openPage.use(Styling).apply({ text: 'Ada and Tom' });
  // Page 3 has a text in that place, but with other words. On page 4 the words agree, yet they
  // belong to a table, so the text counts as missing.
  const skipped = { size: 0, missing: ['page 4'], other: ['page 3'] };
  expect(await TestBed.inject(ApplyAll).apply('design')).toMatchObject({ pages: 1, skipped });
  const said = library.designs.get('one')!.pages.map(({ elements }) => elements[1]!['text']);
  expect(said).toEqual(['Ada and Tom', 'Ada and Tom', 'Ben', 'Ada']);
});

test('a copy comes to every other page, with an id of its own', async () => {
  const { all, library } = await marked('a', 'new');
  // A copy needs neither a change since the mark nor a counterpart, so page 4 gets one too.
  expect(await all.apply('design')).toMatchObject({ pages: 3, nothing: null });
  const pages = library.pages('one');
  expect(pages.map((ids) => ids.length)).toEqual([2, 3, 4, 4]);
  // Three different ids on page 2: the copy doesn't repeat the id of the box that stood there
  // already.
  expect(new Set(pages[1]).size).toBe(3);
});

test('a table takes the words in its cells along on every page, or onto every page', async () => {
  // 100 wide with two columns; the text below, from 52 to 97, lies in the right half.
  const table = box('table', {
    type: 'path',
    path: 'M 0 0 L 100 0 L 100 60 L 0 60 Z',
    width: 100,
    height: 60,
    qtvTable: { rows: 1, cols: 2, words: [{ id: 'day', row: 0, col: 1 }] },
  });
  const day = (text: string) => words('day', text, { left: 52, top: 20, width: 45, fontSize: 10 });
  const library = new FakeLibrary();
  library.add('one', [table, day('Mon')], [structuredClone(table), day('Tue')], []);
  // The same table, but its cell holds a text with another id, so the words can't be found by the
  // id of the marked table's text.
  const evening = { rows: 1, cols: 2, words: [{ id: 'night', row: 0, col: 1 }] };
  const night = { ...day('Wed'), id: 'night' };
  library.add('two', [structuredClone(table), day('Wed')], [{ ...table, qtvTable: evening }, night]);
  Object.assign(library.bridge, { collections: { list: async () => [collection('one', 'two')] } });
  const editor = await editing(library);
  await editor.open('one');
  const { openPage, draw, tabs } = editor;
  const all = TestBed.inject(ApplyAll);
  const mark = (mode: 'update' | 'new') => {
    openPage.use(Choosing).selectLayer('table');
    TestBed.inject(ElementMarks).markElement(mode);
  };
  const middle = (id: string) => openPage.find(id)!.getCenterPoint();
  mark('update');
  openPage.change(openPage.find('table')!, () =>
    openPage.find('table')!.set({ left: 100, top: 100, scaleX: 2 }),
  );
  // Where the text stands after its table was moved and widened; the other pages must bring theirs
  // to the same place.
  const there = middle('day');
  // Page 2 of “one” and both pages of “two”, which isn't open. The third page of “one” is empty
  // and has no table to change.
  expect(await all.apply('collection')).toMatchObject({ pages: 3, closed: 1 });
  tabs.goToPage(1);
  await draw();
  expect(middle('day').distanceFrom(there)).toBeLessThan(0.5);
  // The place goes along, but the words of the page stay.
  expect(openPage.find('day')).toMatchObject({ text: 'Tue' });
  await editor.open('two');
  expect(middle('day').distanceFrom(there)).toBeLessThan(0.5);
  await editor.open('one', 1);
  mark('new');
  expect(await all.apply('design')).toMatchObject({ pages: 2 });
  // This page was empty, so the copied table and its text are all that it holds.
  const [copied, text] = library.designs.get('one')!.pages[2]!.elements;
  // The cell must name the new id of the copied text, or the table would lose its words.
  expect(copied!['qtvTable']).toMatchObject({ words: [{ id: text!['id'], row: 0, col: 1 }] });
  expect(text).toMatchObject({ text: 'Tue' });
});

/**
 * Small letters stand for one look, capitals for two at once.
 */
const LOOKS: Record<string, object> = {
  b: { fontWeight: 'bold' },
  i: { fontStyle: 'italic' },
  B: { fontWeight: 'bold', fontStyle: 'italic' },
  U: { underline: true, fontStyle: 'italic' },
};

/** Looks of letters from a sign for each; a full stop is plain. */
const looksFrom = (signs: string) => ({
  0: Object.fromEntries(signs.split('').flatMap((sign, at) => (sign === '.' ? [] : [[at, LOOKS[sign]]]))),
});

// Each row gives the looks of “Anna Lee” when marked and after the change, then those of “Robert
// Wood” before and after applying. In the fourth row “Anna” gains underline and italic, the space
// and “Lee” gain italic; “Lee” was bold already, so “Wood” becomes italic but not bold.
test.each([
  ['all letters', '........', 'bbbbbbbb', '...........', 'bbbbbbbbbbb'],
  ['a word', '........', '.....bbb', '...........', '.......bbbb'],
  ['a look that stands elsewhere there', '.....bbb', '.....iii', 'bbbbbb.....', 'iiiiii.....'],
  ['all letters, beside looks that it lacks', '.....bbb', 'UUUUiBBB', '...........', 'UUUUUUiiiii'],
  ['all letters, over a look of its own', '........', 'iiiiiiii', 'b..........', 'Biiiiiiiiii'],
])(
  'looks of letters go to other words by words, and not by places: %s',
  async (_what, was, is, other, wanted) => {
    const library = new FakeLibrary();
    // Both pages have a text with the same id and place but other words of another length, 8
    // letters against 11, so places can't be matched one to one.
    const card = (name: string, signs: string) => [words('t', name, { styles: looksFrom(signs) })];
    library.add('one', card('Anna Lee', was), card('Robert Wood', other));
    const { open, openPage } = await editing(library);
    await open('one');
    openPage.use(Choosing).selectLayer('t');
    TestBed.inject(ElementMarks).markElement('update');
    // Set on the object itself; ApplyAll sees it because it serialises the page from the board.
    (openPage.activeObject() as IText).set({ styles: looksFrom(is) });
    await TestBed.inject(ApplyAll).apply('design');
    // Plain letters have no entry here, so an empty one left behind would fail.
    expect(library.designs.get('one')!.pages[1]!.elements[0]!['styles']).toEqual(looksFrom(wanted));
  },
);

test.each([
  { mode: 'new', said: ['Tea', 'Soup'] },
  { mode: 'update', said: ['Tea'] },
] as const)('a second try finishes what a failed save has stopped: $mode', async ({ mode, said }) => {
  // The order matters: “closed” is saved, “waiting” fails, and “last” isn't reached in the first
  // try.
  const ids = ['one', 'closed', 'waiting', 'last'];
  const library = new FakeLibrary();
  for (const id of ids) library.add(id, [words('dish', 'Soup')]);
  Object.assign(library.bridge, { collections: { list: async () => [collection(...ids)] } });
  const { open, openPage, tabs } = await editing(library);
  await open('waiting');
  await open('one');
  openPage.use(Choosing).selectLayer('dish');
  TestBed.inject(ElementMarks).markElement(mode);
  openPage.use(Styling).apply({ text: 'Tea' });
  // Saves are refused once that of “closed” is among the calls.
  library.duringSave = () => library.calls.includes('save closed') && Promise.reject(new Error('In use'));
  const all = TestBed.inject(ApplyAll);
  await expect(all.apply('collection')).rejects.toThrow('“Design waiting” could not be saved.');
  // The failed save leaves the change in the waiting design, and the recovery copy may be written
  // a little later.
  await vi.waitFor(() => expect(library.recovery.get('waiting')?.pages[0]!.elements[0]!['text']).toBe('Tea'));

  library.duringSave = () => {};
  // The failure came before a new mark was set, so the old one still holds. “closed” counts again
  // although it was done: its changed text is recognised, or its earlier copy is replaced, so that
  // “Tea” doesn't stand there twice.
  expect(await all.apply('collection')).toMatchObject({ designs: 3, pages: 3 });
  for (const id of ids.slice(1))
    expect(library.designs.get(id)!.pages[0]!.elements.map(({ text }) => text)).toEqual(said);
  // “waiting” was opened first, so it is the first tab: now saved, and with no recovery copy left.
  expect([tabs.tabs()[0]!.dirty, library.recovery.has('waiting')]).toEqual([false, false]);
});
