/*
 * Runs changes through `openPage.onElement` and `openPage.onNewElement` while something else is
 * chosen, typed or open, and checks that neither side disturbs the other. The choice is made
 * first, the work runs beside it, and the outcome is read from the live elements, from
 * `serialisePage` or by undoing. Where typing goes on, the text's hidden field, its words and its
 * cursor have to agree after the work, or the next letter would land in old words.
 */
import { expect, test } from 'vitest';
import type { IText } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { png } from '../../../testing/pictures.fixture.ts';
import { Choosing } from './arranging/choosing.ts';
import { Styling } from './looks/styling.ts';
import { TextSizes } from './texts/text-size.ts';
import { NewElements } from './new-elements.ts';
import { Words } from './texts/words.ts';
import { OpenGroups } from './groups/open-groups.ts';

/**
 * Stands in for the keyboard: the letters go to the end of the hidden field, wherever the cursor
 * is, and the input event makes the text take them over. It needs a text in editing.
 */
const write = (text: IText, typed: string): void => {
  text.hiddenTextarea!.value += typed;
  text.hiddenTextarea!.dispatchEvent(new InputEvent('input'));
};

test('somebody goes on typing while other elements change and come, each as a step of its own', async () => {
  const { openPage } = await board([words('typed', 'A'), words('other', 'B')]);
  openPage.use(Choosing).selectLayer('typed');
  const text = openPage.activeObject() as IText;
  text.enterEditing();
  write(text, 'b');
  openPage.onElement(openPage.find('other')!, () => {
    openPage.use(Styling).apply({ fill: '#0000ff' });
    openPage.use(TextSizes).setTextSize(30);
  });
  write(text, 'c');
  // The work is awaited before 'd' is typed, so that 'd' comes after the picture in the history
  // and is the first thing undone.
  const added = await openPage.onNewElement(
    () => openPage.use(NewElements).addImage(png(40, 20), 'Dot.png', 'image/png'),
    (element) => element.set({ left: 7 }),
  );
  write(text, 'd');
  expect([text.isEditing, text.text, openPage.selection()!.id]).toEqual([true, 'Abcd', 'typed']);
  expect(openPage.layers().flatMap(({ id, selected }) => (selected ? id : []))).toEqual(['typed']);
  // Finds the elements by id at every call, so a row doesn't depend on objects held from before an
  // undo. The picture's `left` is undefined while it is off the page.
  const now = () => [
    (openPage.find('typed') as IText).text,
    openPage.find('other')!.fill,
    (openPage.find('other') as IText).fontSize,
    openPage.find(added!.id!)?.left,
  ];
  const states = [now()];
  while (openPage.canUndo()) {
    await openPage.undo();
    states.push(now());
  }
  expect(states).toEqual([
    ['Abcd', '#0000ff', 30, 7],
    ['Abc', '#0000ff', 30, 7],
    ['Abc', '#0000ff', 30, undefined],
    ['Ab', '#0000ff', 30, undefined],
    ['Ab', '#ff0000', 20, undefined],
    ['A', '#ff0000', 20, undefined],
  ]);
});

test('the typed text itself can change: all its letters, with the cursor within the new words', async () => {
  const { openPage } = await board([words('t', 'Hello')]);
  openPage.use(Choosing).selectLayer('t');
  const text = openPage.activeObject() as IText;
  openPage.use(Words).startTyping();
  text.setSelectionStart(3);
  openPage.onElement(text as never, () => openPage.use(Styling).apply({ fill: '#0000ff', text: 'Hi' }));
  expect([text.fill, text.styles, text.selectionStart, text.isEditing]).toEqual(['#0000ff', {}, 2, true]);
  // This shows that the hidden field took over the new words: had it kept 'Hello', the text would
  // now be 'Hello!'.
  write(text, '!');
  expect(text.text).toBe('Hi!');
});

test('an element that is chosen with others moves on the page, not within the choice', async () => {
  const { openPage } = await board([box('a', { left: 100 }), box('b', { left: 200 }), box('c')]);
  openPage.use(Choosing).selectLayers(['a', 'b']);
  openPage.onElement(openPage.find('a')!, () => openPage.use(Styling).apply({ left: 20 }));
  // The choice of a and b has to be whole again after the work, even if it was let go meanwhile to
  // give a its place on the page.
  expect(openPage.chosen().map(({ id }) => id)).toEqual(['a', 'b']);
  expect(openPage.serialisePage()!.elements.map(({ left }) => left)).toEqual([20, 200, 0]);
});

test('a larger change that waits for something has no part in the step, nor the other way round', async () => {
  const { openPage } = await board([box('a'), box('b')]);
  const { promise, resolve } = Promise.withResolvers<void>();
  openPage.use(Choosing).selectLayer('a');
  const large = openPage.asOneStep(async () => {
    openPage.use(Styling).apply({ left: 10 });
    await promise;
    openPage.use(Styling).apply({ top: 10 });
  });
  // This runs while the larger change still waits for `promise`. Were the two joined in one step,
  // two undos would also take back a's left of 10.
  openPage.onElement(openPage.find('b')!, () => openPage.use(Styling).apply({ left: 50 }));
  resolve();
  await large;
  await openPage.undo();
  await openPage.undo();
  expect([openPage.find('a')!.left, openPage.find('a')!.top, openPage.find('b')!.left]).toEqual([10, 0, 0]);
});

test('what is added while the person works in an open group stays out of it', async () => {
  const pair = { type: 'group', qtvElementType: 'group', width: 100, height: 100 };
  const { openPage } = await board([box('pair', { ...pair, objects: [box('a'), box('b')] }), box('c')]);
  // The group is opened before its member a is chosen, and both have to outlast the adding and the
  // change of c, which lies outside the group.
  openPage.use(OpenGroups).enterIsolation(openPage.find('pair'));
  openPage.use(Choosing).selectLayer('a');
  const added = await openPage.onNewElement(
    () => openPage.use(NewElements).addShape('rect'),
    () => {},
  );
  openPage.onElement(openPage.find('c')!, () => openPage.use(Styling).apply({ left: 60 }));
  expect([openPage.isolation()?.kind, openPage.selection()!.id]).toEqual(['group', 'a']);
  const [stored, changed, last] = openPage.serialisePage()!.elements;
  expect([(stored!.objects as unknown[]).length, changed!.left, last!.id]).toEqual([2, 60, added!.id]);
});
