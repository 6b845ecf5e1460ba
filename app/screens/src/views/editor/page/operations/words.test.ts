/*
 * Types into one text on a board, sending Tab to the text's own hidden textarea, where its key
 * handlers listen. The mode of the text decides what the key does: a gap while it is typed, and
 * nothing to its words once Shift+Tab has ended the typing, until Enter or another character
 * changes that.
 */
import type { IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { board, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from './choosing.ts';
import { Words } from './words.ts';

test('Tab makes a gap in a text that is typed; Shift+Tab ends the typing, and Tab does where words are chosen', async () => {
  const { bridge } = await board([words('t', 'Sample')]);
  bridge.use(Choosing).selectLayer('t');
  bridge.use(Words).startTyping();
  const text = bridge.activeObject() as IText;
  const tab = (shiftKey = false) =>
    text.hiddenTextarea!.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Tab', keyCode: 9, shiftKey, cancelable: true }),
    );
  bridge.use(Words).insertText('Tea');
  // `dispatchEvent` answers false when a listener has prevented the default, here the move of the
  // focus.
  expect(tab()).toBe(false);
  bridge.use(Words).insertText('2.80');
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', true]);
  tab(true);
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', false]);
  bridge.use(Words).startTyping();
  tab();
  expect([text.text, text.isEditing]).toEqual(['Tea    2.80', false]);
  // Whoever has come with the keyboard has no other way on.
  await userEvent.keyboard('{Enter}');
  bridge.use(Words).startTyping();
  bridge.use(Words).insertText('Milk');
  tab();
  expect([text.text, text.isEditing]).toEqual(['Milk', false]);
});
