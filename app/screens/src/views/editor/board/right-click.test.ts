import { expect, test, vi } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { chooseUnderPointer, clickTypedText } from './right-click.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Words } from '../page/texts/words.ts';

test('a right-click chooses what it hits, and offers a locked element that lies on top', async () => {
  const { openPage } = await board([
    box('low'),
    box('locked', { left: 30, locked: true, selectable: false, evented: false }),
    box('high', { left: 60 }),
  ]);
  const click = (x: number, y = 10) => {
    const { left, top } = openPage.canvas!.upperCanvasEl.getBoundingClientRect();
    const locked = chooseUnderPointer(
      openPage,
      new MouseEvent('contextmenu', { clientX: left + x, clientY: top + y }),
    );
    return [locked?.id, openPage.selection()?.id ?? null, openPage.selection()?.count];
  };
  expect(click(10)).toEqual([undefined, 'low', 1]);
  expect(click(40)).toEqual(['locked', null, undefined]);
  expect(click(70)).toEqual([undefined, 'high', 1]);
  openPage.use(Choosing).selectLayers(['low', 'high']);
  expect(click(10)[2]).toBe(2);
  expect(click(300)).toEqual([undefined, null, undefined]);
});

test('between the letters of the chosen text, a right-click is about that text, unless something lies above it', async () => {
  const { openPage } = await board([
    box('photo', { width: 400, height: 300 }),
    words('text', 'I I', { fontSize: 100, width: 300 }),
    box('above', { left: 200 }),
  ]);
  const { left, top } = openPage.canvas!.upperCanvasEl.getBoundingClientRect();
  const click = (x: number) => {
    chooseUnderPointer(openPage, new MouseEvent('contextmenu', { clientX: left + x, clientY: top + 20 }));
    return openPage.selection()!.id;
  };
  expect(click(150)).toBe('photo');
  openPage.use(Choosing).selectLayer('text');
  expect([click(150), click(210)]).toEqual(['text', 'above']);
});

test('a right-click on the text being typed is the field’s; beside it, it is the page’s', async () => {
  const { openPage } = await board([words('text', 'Hello')]);
  const { left, top } = openPage.canvas!.upperCanvasEl.getBoundingClientRect();
  const click = (x: number) =>
    clickTypedText(openPage, new MouseEvent('contextmenu', { clientX: left + x, clientY: top + 10 }));
  openPage.use(Choosing).selectLayer('text');
  expect(click(10)).toBe(false);
  openPage.use(Words).startTyping();
  const asked = vi.fn();
  openPage.typedField()!.addEventListener('contextmenu', asked);
  openPage.typedField()!.blur();
  expect([click(300), click(10)]).toEqual([false, true]);
  expect(asked).toHaveBeenCalledOnce();
  expect(document.activeElement).toBe(openPage.typedField());
});
