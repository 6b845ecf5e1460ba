/*
 * Checks that work done through `bridge.onElement` and `bridge.onNewElement` leaves the person's
 * choice, typing and open group as they were. A test builds a board, chooses or edits something,
 * runs such work beside it, and then reads the live elements, the stored page or the states that
 * undo brings back. Undo shows where one step ends and the next begins, so the order of typing,
 * changes and awaits within a test decides what it expects.
 */
import { expect, test } from 'vitest';
import type { IText } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { png } from './pictures.fixture.ts';
import { Choosing } from './operations/choosing.ts';
import { Styling } from './operations/styling.ts';
import { TextSizes } from './operations/text-size.ts';
import { NewElements } from './operations/new-elements.ts';
import { Words } from './operations/words.ts';
import { OpenGroups } from './operations/open-groups.ts';

/**
 * The text must be in editing, or there is no hidden field to write to. Setting a field's value
 * raises no event by itself, so the input event is sent by hand.
 */
const write = (text: IText, typed: string): void => {
  text.hiddenTextarea!.value += typed;
  text.hiddenTextarea!.dispatchEvent(new InputEvent('input'));
};

test('somebody goes on typing while other elements change and come, each as a step of its own', async () => {
  const { bridge } = await board([words('typed', 'A'), words('other', 'B')]);
  bridge.use(Choosing).selectLayer('typed');
  const text = bridge.activeObject() as IText;
  text.enterEditing();
  write(text, 'b');
  // The typed 'b' has to become a step before this work starts. Fill and size then share one step,
  // so a single undo brings back both '#ff0000' and 20.
  bridge.onElement(bridge.find('other')!, () => {
    bridge.use(Styling).apply({ fill: '#0000ff' });
    bridge.use(TextSizes).setTextSize(30);
  });
  write(text, 'c');
  const added = await bridge.onNewElement(
    () => bridge.use(NewElements).addImage(png(40, 20), 'Dot.png', 'image/png'),
    (element) => element.set({ left: 7 }),
  );
  write(text, 'd');
  expect([text.isEditing, text.text, bridge.selection()!.id]).toEqual([true, 'Abcd', 'typed']);
  expect(bridge.layers().flatMap(({ id, selected }) => (selected ? id : []))).toEqual(['typed']);
  const now = () => [
    (bridge.find('typed') as IText).text,
    bridge.find('other')!.fill,
    (bridge.find('other') as IText).fontSize,
    bridge.find(added!.id!)?.left,
  ];
  const states = [now()];
  // Five undos give six rows: they take back d, the picture, c, the fill with the size, and b. The
  // picture goes from 7 straight to undefined, so its `left` was set in the step that added it.
  while (bridge.canUndo()) {
    await bridge.undo();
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
  const { bridge } = await board([words('t', 'Hello')]);
  bridge.use(Choosing).selectLayer('t');
  const text = bridge.activeObject() as IText;
  bridge.use(Words).startTyping();
  text.setSelectionStart(3);
  // Position 3 lies beyond the end of 'Hi', so the cursor comes back to 2. Empty `styles` show
  // that the colour sits on the whole text and not on single letters.
  bridge.onElement(text as never, () => bridge.use(Styling).apply({ fill: '#0000ff', text: 'Hi' }));
  expect([text.fill, text.styles, text.selectionStart, text.isEditing]).toEqual(['#0000ff', {}, 2, true]);
  write(text, '!');
  expect(text.text).toBe('Hi!');
});

test('an element that is chosen with others moves on the page, not within the choice', async () => {
  const { bridge } = await board([box('a', { left: 100 }), box('b', { left: 200 }), box('c')]);
  bridge.use(Choosing).selectLayers(['a', 'b']);
  // Within a shared choice `left` would count from the choice, while the 20 here is meant from the
  // page.
  bridge.onElement(bridge.find('a')!, () => bridge.use(Styling).apply({ left: 20 }));
  expect(bridge.eachTarget().map(({ id }) => id)).toEqual(['a', 'b']);
  expect(bridge.serialisePage()!.elements.map(({ left }) => left)).toEqual([20, 200, 0]);
});

test('a larger change that waits for something has no part in the step, nor the other way round', async () => {
  const { bridge } = await board([box('a'), box('b')]);
  const { promise, resolve } = Promise.withResolvers<void>();
  bridge.use(Choosing).selectLayer('a');
  const large = bridge.asOneStep(async () => {
    bridge.use(Styling).apply({ left: 10 });
    await promise;
    bridge.use(Styling).apply({ top: 10 });
  });
  bridge.onElement(bridge.find('b')!, () => bridge.use(Styling).apply({ left: 50 }));
  resolve();
  await large;
  // Three steps exist by now: left 10, b's 50, top 10. Two undos take back the last two, so a
  // keeps its 10.
  await bridge.undo();
  await bridge.undo();
  expect([bridge.find('a')!.left, bridge.find('a')!.top, bridge.find('b')!.left]).toEqual([10, 0, 0]);
});

test('what is added while the person works in an open group stays out of it', async () => {
  const pair = { type: 'group', qtvElementType: 'group', width: 100, height: 100 };
  const { bridge } = await board([box('pair', { ...pair, objects: [box('a'), box('b')] }), box('c')]);
  bridge.use(OpenGroups).enterIsolation(bridge.find('pair'));
  bridge.use(Choosing).selectLayer('a');
  const added = await bridge.onNewElement(
    () => bridge.use(NewElements).addShape('rect'),
    () => {},
  );
  bridge.onElement(bridge.find('c')!, () => bridge.use(Styling).apply({ left: 60 }));
  expect([bridge.isolation()?.kind, bridge.selection()!.id]).toEqual(['group', 'a']);
  // The pair still holds its two members, and the new shape comes last on the page itself, after
  // c.
  const [stored, changed, last] = bridge.serialisePage()!.elements;
  expect([(stored!.objects as unknown[]).length, changed!.left, last!.id]).toEqual([2, 60, added!.id]);
});
