/*
 * Checks the steps of a page and of the design together with what is stored, on a board from the
 * fixture. Changes are made through the services that the editor uses, such as Choosing, Styling
 * and Stacking, and are then walked with undo and redo. The store holds the document and says
 * which page is open, while the board follows only once show() is done; between the two there is
 * nothing that may be serialised. Several tests therefore compare the page token before and after
 * a step, and wait for the board only when the step led to another page.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Rect, type IText } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { Choosing } from './arranging/choosing.ts';
import { NewElements } from './new-elements.ts';
import { Stacking } from './groups/stacking.ts';
import { Styling } from './looks/styling.ts';
import { Placing } from './arranging/placing.ts';
import { Words } from './texts/words.ts';
import { setFillOn } from './paint/painting.ts';
import { PageArrivals } from './page-arrivals.ts';

// Gives the real timers back even when the test that fakes them fails halfway, so that later tests
// don't hang.
afterEach(() => vi.useRealTimers());

test('a page comes back from the board as it was stored', async () => {
  const shape = box('a', { left: 10, angle: 30 });
  const { openPage } = await board([shape, words('b', 'Hello')]);
  expect(openPage.serialisePage()).toMatchObject({
    background: '#ffffff',
    backgroundImage: null,
    elements: [shape, { id: 'b', text: 'Hello', width: 200 }],
  });
  // Layers are listed from the top down, while index counts from the bottom. A text is labelled by
  // its words.
  expect(openPage.layers().map(({ id, label, index }) => [id, label, index])).toEqual([
    ['b', 'Hello', 1],
    ['a', 'Shape', 0],
  ]);
});

test('elements without an id of their own get one', async () => {
  // The first to bear an id keeps it; the second a and the empty one are given new ones.
  const { ids } = await board([box('a'), box('a'), box('')]);
  expect(ids()[0]).toBe('a');
  expect(new Set(ids()).size).toBe(3);
  expect(ids()).not.toContain('');
});

test('undo and redo walk the steps and keep the choice; a change that changes nothing is none', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const left = () => openPage.find('a')!.left;
  const other = openPage.find('b');
  openPage.use(Choosing).selectLayers(['a', 'b']);
  openPage.use(Choosing).selectLayer('a');
  for (const x of [10, 20]) openPage.use(Styling).apply({ left: x });
  // The value is 20 already. Had this made a step, the first undo would leave 20 instead of 10.
  openPage.use(Styling).apply({ left: 20 });
  await openPage.undo();
  expect([left(), openPage.selection()?.id, openPage.canRedo(), openPage.dirty()]).toEqual([
    10,
    'a',
    true,
    true,
  ]);
  await openPage.undo();
  // Only one step is left for these two undos, so the second finds nothing, and restored() counts
  // the 2 that did something out of 3.
  await openPage.undo();
  expect([left(), openPage.canUndo(), openPage.restored()]).toEqual([0, false, 2]);
  // The box b is compared by identity: a restore that made all elements anew would cut off whoever
  // holds on to one.
  await openPage.redo();
  // What hasn't changed is not made anew.
  expect([left(), openPage.find('b') === other]).toEqual([10, true]);
  // The step to 20 could still be repeated here; a new change drops it.
  openPage.use(Styling).apply({ left: 30 });
  expect(openPage.canRedo()).toBe(false);
});

test('a held undo key never doubles elements', async () => {
  const { openPage, ids } = await board([box('a')]);
  for (let x = 1; x < 9; x++) {
    openPage.use(Choosing).selectLayer('a');
    openPage.use(Styling).apply({ left: x });
  }
  // None waits for the one before, yet each takes exactly one step: from 8, six undos lead to 2.
  // Overlapping restores would show as a second a.
  await Promise.all(Array.from({ length: 6 }, () => openPage.undo()));
  expect([ids(), openPage.find('a')!.left]).toEqual([['a'], 2]);
});

test('undo takes back one nudge run and no more, and its waiting step never comes later', async () => {
  const { openPage } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ top: 50 });
  // Only the timeouts are faked, so promises go on settling while the time stands still.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  for (let time = 0; time < 3; time++) openPage.use(Placing).nudge(1, 0);
  // The undo isn't awaited until a second has passed on the faked clock. If the step of the nudge
  // run were still waiting, it would fire then and drop the redo, which canRedo would show. The
  // three nudges go back together, from 3 to 0, and the earlier top of 50 stays.
  const undone = openPage.undo();
  vi.advanceTimersByTime(1000);
  vi.useRealTimers();
  await undone;
  expect([openPage.find('a')!.left, openPage.find('a')!.top, openPage.canRedo()]).toEqual([0, 50, true]);
});

test('undo takes back what is being typed', async () => {
  const { openPage } = await board([words('a', 'Hello')]);
  openPage.use(Choosing).selectLayer('a');
  const text = openPage.activeObject() as IText;
  // Typing reaches the text through its hidden textarea: the value is set first, then the input
  // event makes the text read it.
  const type = (value: string): void => {
    text.hiddenTextarea!.value = value;
    text.hiddenTextarea!.dispatchEvent(new InputEvent('input'));
  };
  openPage.use(Words).startTyping();
  type('Hi');
  // The words are the same again when editing ends, so no step is made.
  type('Hello');
  text.exitEditing();
  expect(openPage.canUndo()).toBe(false);
  openPage.use(Words).startTyping();
  type('Oh Hello');
  // Editing hasn't ended yet; what is typed so far already counts as something to undo, and the
  // redo below shows that it became a proper step.
  expect(openPage.canUndo()).toBe(true);
  await openPage.undo();
  expect((openPage.find('a') as IText).text).toBe('Hello');
  await openPage.redo();
  expect((openPage.find('a') as IText).text).toBe('Oh Hello');
});

test('one page is never stored as another', async () => {
  const { openPage, store, show } = await board([box('a')], [box('b')], [box('c')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  // Writes the board into the document while both still mean the first page; the 10 that comes
  // back at the end was stored here.
  openPage.foldPage();
  store.goToPage(1);
  // The store is on the second page but the board still shows the first. Null keeps anyone from
  // storing the elements of a as those of b.
  expect(openPage.serialisePage()).toBeNull();
  await show();
  expect(openPage.serialisePage()!.elements).toMatchObject([{ id: 'b' }]);
  // The end of the range is not included: 0, 2 deletes a and b, and c becomes page 1. Again
  // nothing can be serialised until the board shows it.
  openPage.changeDesign((store) => store.deletePages(0, 2));
  expect(openPage.serialisePage()).toBeNull();
  await show();
  openPage.foldPage();
  expect(store.document()!.pages).toMatchObject([{ page_num: 1, elements: [{ id: 'c' }] }]);
  await openPage.undo();
  await show();
  expect(store.document()!.pages.map(({ elements }) => [elements[0]!.id, elements[0]!.left])).toEqual([
    ['a', 10],
    ['b', 0],
    ['c', 0],
  ]);
});

test('undo leaves alone a page that is opened while it runs', async () => {
  const { openPage, store, show, ids } = await board([box('a')], [box('b')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  // Left running on purpose. Even before it ends, the page serialises as what undo leads to, so
  // the fold below stores a left of 0 and not the 10 that was taken back.
  const undone = openPage.undo();
  expect(openPage.serialisePage()!.elements).toMatchObject([{ id: 'a', left: 0 }]);
  openPage.foldPage();
  // Opening the second page now must keep the unfinished undo off it: b has no steps, isn't dirty
  // and isn't replaced by a.
  store.open(store.document()!, 1);
  await Promise.all([undone, show()]);
  expect([ids(), openPage.dirty(), openPage.canUndo()]).toEqual([['b'], false, false]);
  expect(store.document()!.pages[0]!.elements).toMatchObject([{ left: 0 }]);
});

test('a board that is made again shows what was on it, with its steps', async () => {
  const { openPage, store, mount } = await board([box('a'), words('b', 'Hello')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  // The nudge is still waiting to become a step when the board is taken away. Detaching has to
  // store its 15 at once and keep it as a step of its own, as the later undo to 10 proves.
  openPage.use(Placing).nudge(5, 0);
  openPage.use(PageArrivals).detach(openPage.canvas!);
  expect([store.page()!.elements[0]!.left, openPage.serialisePage()]).toEqual([15, null]);
  await mount();
  expect(openPage.find('a')!.left).toBe(15);
  await openPage.undo();
  expect(openPage.find('a')!.left).toBe(10);
});

test('what is only tried is never stored, and leaves the design as saved as it was', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const element = openPage.find('a')!;
  // Tries a colour the way a picker would: the live change makes no step, and the try-out carries
  // both ways, putBack to the colour from before and keep to a function that puts the tried one on
  // again.
  const tryOn = (colour: string) => {
    const before = element.fill as string;
    const colourIn = (fill: string) => {
      setFillOn(element, fill);
      openPage.changed([element], { live: true });
    };
    openPage.tryOut({ putBack: () => colourIn(before), keep: () => () => colourIn(colour) });
    colourIn(colour);
  };
  tryOn('#00ff00');
  // Serialising sees the red from before, while the element is green again right after it. The
  // design counts as dirty only as long as the try-out lasts.
  expect(openPage.serialisePage()!.elements[0]).toMatchObject({ fill: '#ff0000' });
  expect([element.fill, openPage.dirty()]).toEqual(['#00ff00', true]);
  openPage.endTryOuts();
  expect([element.fill, openPage.dirty()]).toEqual(['#ff0000', false]);

  tryOn('#00ff00');
  // Going on with other work ends the try-out by itself: a is red again, and the design is dirty
  // only because b has moved.
  openPage.use(Choosing).selectLayer('b');
  openPage.use(Styling).apply({ left: 10 });
  expect([element.fill, openPage.dirty()]).toEqual(['#ff0000', true]);
});

test('a compound change is one step, or none when it changed nothing', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  // Choosing alone changes nothing that is stored, so the wrapper leaves no step behind.
  await openPage.asOneStep(() => openPage.use(Choosing).selectAll());
  expect(openPage.canUndo()).toBe(false);
  await openPage.asOneStep(async () => {
    for (const id of ['a', 'b']) {
      openPage.use(Choosing).selectLayer(id);
      openPage.use(Styling).apply({ left: 10 });
      // Lets other work in between the two changes; the step has to stay open across such gaps
      // until the whole function is done.
      await Promise.resolve();
    }
  });
  await openPage.undo();
  expect([openPage.find('a')!.left, openPage.find('b')!.left, openPage.canUndo()]).toEqual([0, 0, false]);
});

test('an answer for a page that was left is dropped', async () => {
  const { openPage, store, show } = await board([box('a')], [box('b')]);
  const here = vi.fn();
  await openPage.whenHere(Promise.resolve(1), here);
  // The answer comes after 20 ms, when the page is already left. The promise still resolves, but
  // the callback has been called with the 1 only.
  const late = openPage.whenHere(new Promise((resolve) => setTimeout(resolve, 20)), here);
  store.goToPage(1);
  await Promise.all([show(), late]);
  expect(here.mock.calls).toEqual([[1]]);
});

test('taking back the deletion of the open page brings its steps along, and it can be repeated', async () => {
  const { openPage, store, show, ids } = await board([box('a')], [box('b')]);
  const pages = (): unknown[] => store.document()!.pages.map(({ elements }) => elements[0]!.id);
  // A step that brings another page to the front has to be followed by show(); otherwise ids()
  // would tell of the page before.
  const take = async (step: 'undo' | 'redo'): Promise<void> => {
    const page = store.pageToken();
    await openPage[step]();
    if (page !== store.pageToken()) await show();
  };
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  // Deletes the open page, so b comes onto the board. The deletion is a step of the design, and
  // the move to 10 goes with the deleted page.
  openPage.changeDesign((store) => store.deletePages(0, 1));
  await show();
  await take('undo');
  // Both directions are open here: back to the own step of a, forward to the deletion.
  expect([pages(), ids(), openPage.canUndo(), openPage.canRedo()]).toEqual([['a', 'b'], ['a'], true, true]);
  await take('undo');
  expect(openPage.find('a')!.left).toBe(0);
  await take('redo');
  expect([openPage.find('a')!.left, pages()]).toEqual([10, ['a', 'b']]);
  await take('redo');
  expect([pages(), openPage.canRedo()]).toEqual([['b'], false]);
  await take('undo');
  // A change on the page that came back also drops the deletion that could have been repeated.
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 20 });
  expect(openPage.canRedo()).toBe(false);
});

test('undo takes back a page that was added once nothing on it is left, with the steps of the page before', async () => {
  const { openPage, store, show, ids } = await board([box('a')], [box('b')]);
  // Tells the place, the number of pages and the elements in one line, as in '2 of 3: ' for an
  // empty second page.
  const take = async (step: 'undo' | 'redo'): Promise<string> => {
    const page = store.pageToken();
    await openPage[step]();
    if (page !== store.pageToken()) await show();
    return `${store.pageIndex() + 1} of ${store.pageCount()}: ${ids().join()}`;
  };
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  openPage.changeDesign((store) => store.addPage());
  await show();
  openPage.changeDesign((store) => store.addPage(true));
  await show();
  // Put on the canvas directly, the element is unknown to the steps until changeLayers() records
  // it.
  openPage.canvas!.add(new Rect({ width: 10, height: 10, id: 'new' }));
  openPage.changeLayers();
  // The first undo takes the rectangle and leaves its page standing empty; only the next two take
  // the added pages, last one first, each time opening the page before.
  expect([await take('undo'), await take('undo'), await take('undo')]).toEqual([
    '3 of 4: ',
    '2 of 3: ',
    '1 of 2: a',
  ]);
  // With both added pages gone, undo goes on into what was done on a before them.
  await take('undo');
  expect([openPage.find('a')!.left, openPage.canUndo()]).toEqual([0, false]);
  await take('redo');
  expect(openPage.find('a')!.left).toBe(10);
  expect([await take('redo'), await take('redo'), await take('redo')]).toEqual([
    '2 of 3: ',
    '3 of 4: ',
    '3 of 4: new',
  ]);
  // A page that was added goes only from itself; elsewhere the next step is that page's own.
  openPage.changeDesign(() => store.goToPage(0));
  await show();
  // All four pages stay, and nothing more can be undone from here although two of them were added.
  expect([await take('undo'), openPage.find('a')!.left, openPage.canUndo()]).toEqual(['1 of 4: a', 0, false]);
});

test('a change whose end never comes is a step as soon as something else is chosen, or undone', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const opacity = () => openPage.find('a')!.opacity;
  openPage.use(Choosing).selectLayer('a');
  // A live change without its end, such as a slider that is never let go. Choosing b closes it as
  // a step, so the first undo takes only the 0.2 of b and leaves a at 0.5.
  openPage.use(Styling).applyEach({ opacity: 0.5 }, { live: true });
  openPage.use(Choosing).selectLayer('b');
  openPage.use(Styling).applyEach({ opacity: 0.2 });
  await openPage.undo();
  expect(opacity()).toBe(0.5);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).applyEach({ opacity: 0.1 }, { live: true });
  // Here undo itself has to close the open change first and then take it back, from 0.1 to 0.5 and
  // not on to 1.
  await openPage.undo();
  expect(opacity()).toBe(0.5);
  await openPage.undo();
  expect([opacity(), openPage.canUndo()]).toEqual([1, false]);
});

test('undo gives the design back the size that it had, from any page, until something else is done', async () => {
  const { openPage, store, show } = await board([box('a', { left: 10 })], [box('b')]);
  const { width, height } = store.document()!;
  const take = async (step: 'undo' | 'redo'): Promise<unknown[]> => {
    const page = store.pageToken();
    await openPage[step]();
    if (page !== store.pageToken()) await show();
    return [store.document()!.width, openPage.find('a')?.left];
  };
  // The factor is applied to the first width, not to the current one: 2 and then 4 end at four
  // times the width, not eight.
  const resize = async (times: number): Promise<void> => {
    openPage.changeDesign((store) => store.resize({ width: width * times, height, print: null }, true));
    await show();
  };
  const move = (left: number): void => {
    openPage.use(Choosing).selectLayer('a');
    openPage.use(Styling).apply({ left });
  };
  move(20);
  await resize(2);
  await resize(4);
  // Resizing moves the elements too, so the place is read here to be compared after undo and redo.
  const wide = openPage.find('a')!.left;
  move(5);
  // Page steps and design steps are walked in the order they were made: the move to 5, the resize
  // to 4, the resize to 2. The place at double width is left open, as it isn't checked here.
  expect([await take('undo'), await take('undo'), await take('undo')]).toEqual([
    [width * 4, wide],
    [width * 2, expect.any(Number)],
    [width, 20],
  ]);
  expect(await take('undo')).toEqual([width, 10]);
  expect(openPage.canUndo()).toBe(false);
  await take('redo');
  await take('redo');
  expect(await take('redo')).toEqual([width * 4, wide]);

  const goTo = (page: number): Promise<void> => {
    openPage.changeDesign(() => store.goToPage(page));
    return show();
  };
  await goTo(1);
  // The size belongs to the whole design, so it can be undone from the second page; a isn't on
  // that one, hence undefined.
  expect(await take('undo')).toEqual([width * 2, undefined]);
  openPage.use(Choosing).selectLayer('b');
  openPage.use(Styling).apply({ left: 3 });
  // What was done on another page since stays, and fits the size that the design has again.
  await goTo(0);
  expect([await take('undo'), await take('undo'), openPage.canUndo()]).toEqual([
    [width, 20],
    [width, 10],
    false,
  ]);
  await goTo(1);
  // From double to single width the page loses width / 2 on either side, so what lies at 3 moves
  // to 3 − width / 2; at a width of 400 that is −197. The older state of b is fitted in the same
  // way, and its undo gives 0.
  expect(openPage.find('b')!.left).toBe(3 - width / 2);
  expect([await take('undo'), openPage.find('b')!.left, openPage.canUndo()]).toEqual([
    [width, undefined],
    0,
    false,
  ]);
});

test('a page that undo can’t change is drawn afresh, and what was done meanwhile stays', async () => {
  const { openPage, store, show, ids } = await board([box('a'), box('b')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Stacking).deleteSelected();
  // Fails once in the middle of undo, and slips in a change of the design before it does, so that
  // both have to be survived.
  vi.spyOn(openPage.engine!, 'reloadCanvas').mockImplementationOnce(async () => {
    openPage.changeDesign((design) => design.setMusic({ url: 'song', name: 'Song' }));
    throw new Error('no memory');
  });
  await openPage.undo();
  // A board that may be half drawn counts as showing no page until it is drawn again from the
  // document, where the deleted box is back already.
  expect(openPage.shownPage).toBeNull();
  await show();
  expect([ids(), store.document()!.music?.name]).toEqual([['a', 'b'], 'Song']);
  // The music was a step of its own, made after the one that was taken back, and is undone without
  // touching the elements.
  await openPage.undo();
  expect([ids(), store.document()!.music, openPage.canUndo()]).toEqual([['a', 'b'], undefined, false]);
});

test('undo drops what is still on its way to the page, and no step for it', async () => {
  const { openPage, ids } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  const file = Promise.withResolvers<void>();
  const added = openPage.whenAdded(file.promise, () => openPage.use(NewElements).addShape('rect'));
  // With a file under way, this drops the waiting add and leaves the move to 10 alone. The file
  // arriving later finds its add gone: the callback isn't run and no step appears.
  await openPage.takeBack();
  file.resolve();
  await added;
  expect([ids(), openPage.find('a')!.left]).toEqual([['a'], 10]);
  // Nothing is waiting any more, so this one takes back an ordinary step.
  await openPage.takeBack();
  expect([openPage.find('a')!.left, openPage.canRedo()]).toEqual([0, true]);
});

test('undo puts a page back in its place, with its steps', async () => {
  const { openPage, store, show } = await board([box('a')], [box('b')], [box('c')]);
  const take = async (step: 'undo' | 'redo'): Promise<unknown[]> => {
    const page = store.pageToken();
    await openPage[step]();
    if (page !== store.pageToken()) await show();
    const order = store
      .document()!
      .pages.map(({ elements }) => elements[0]!.id)
      .join('');
    return [order, store.pageIndex(), openPage.find('a')?.left];
  };
  openPage.use(Choosing).selectLayer('a');
  openPage.use(Styling).apply({ left: 10 });
  openPage.changeDesign((store) => store.movePage(0, 2));
  // Moves a page to where it stands, which makes no step; otherwise the three undos below would
  // not reach a left of 0.
  openPage.changeDesign((store) => store.movePage(1, 1));
  openPage.use(Styling).apply({ left: 20 });
  // Own steps of a and moves of its page alternate. The page stays open wherever it goes: at index
  // 2 in bca, at 0 in abc.
  expect([await take('undo'), await take('undo'), await take('undo')]).toEqual([
    ['bca', 2, 10],
    ['abc', 0, 10],
    ['abc', 0, 0],
  ]);
  expect([await take('redo'), await take('redo')]).toEqual([
    ['abc', 0, 10],
    ['bca', 2, 10],
  ]);
  // Moves b past c while a stays open; undoing it changes the order back but neither the open page
  // nor its left of 10.
  openPage.changeDesign((store) => store.movePage(0, 1));
  await show();
  expect(await take('undo')).toEqual(['bca', 2, 10]);
});

test('deleted pages come back where they stood, and leave an open page that stayed on the board', async () => {
  const { openPage, store, show } = await board(...['a', 'b', 'c', 'd', 'e'].map((id) => [box(id)]));
  const pages = (): string =>
    store
      .document()!
      .pages.map(({ elements }) => elements[0]!.id)
      .join('');
  openPage.changeDesign(() => store.goToPage(4));
  await show();
  // The token shows whether e was ever replaced on the board. It isn't deleted by either change,
  // so it has to be the same at the end, though its index goes from 4 down to 1 and back.
  const token = store.pageToken();
  openPage.changeDesign((store) => store.deletePages(0, 2));
  openPage.changeDesign((store) => store.deletePages(0, 1));
  await openPage.undo();
  // The deletions come back one at a time: c returns before d first, then a and b before that.
  expect([pages(), store.pageIndex()]).toEqual(['cde', 2]);
  await openPage.undo();
  expect([pages(), store.pageIndex(), store.pageToken()]).toEqual(['abcde', 4, token]);
  // Now the open page itself goes. It has to return to the end and be opened there, at index 4.
  openPage.changeDesign((store) => store.deletePages(4, 5));
  await show();
  await openPage.undo();
  expect([pages(), store.pageIndex(), openPage.canUndo()]).toEqual(['abcde', 4, false]);
});
