import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Words } from './words.ts';

test('Tab makes a gap in a text that is typed; Shift+Tab ends the typing, and Tab does where words are chosen', async () => {
  const { openPage } = await board([words('t', 'Sample')]);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Words).startTyping();
  const text = openPage.activeObject() as IText;
  const tab = (shiftKey = false) =>
    text.hiddenTextarea!.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Tab', keyCode: 9, shiftKey, cancelable: true }),
    );
  openPage.use(Words).insertText('Tea');
  expect(tab()).toBe(false);
  openPage.use(Words).insertText('2.80');
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', true]);
  tab(true);
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', false]);
  openPage.use(Words).startTyping();
  tab();
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', false]);
  // Whoever has come with the keyboard has no other way on.
  await userEvent.keyboard('{Enter}');
  openPage.use(Words).startTyping();
  openPage.use(Words).insertText('Milk');
  tab();
  expect([text.text, text.isEditing]).toEqual(['Milk', false]);
});
