import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { IText } from '@vantelle/canvas-engine/scene';
import { board, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Lists } from './lists.ts';
import { Words } from './words.ts';

const list = async (text: string, more: object = {}) => {
  const { openPage } = await board([words('t', text, more)]);
  openPage.use(Choosing).selectLayer('t');
  return { openPage, text: openPage.activeObject() as IText };
};

test('every line gets its mark, another one in its place, or none again', async () => {
  const { openPage, text } = await list('👩‍🎨 Tea\nCake\n\nMusic');
  openPage.use(Lists).setTextList('number');
  expect([text.text, openPage.selection()!.list]).toEqual(['1. 👩‍🎨 Tea\n2. Cake\n3. \n4. Music', 'number']);
  openPage.use(Lists).setTextList('bullet');
  expect(text.text).toBe('• 👩‍🎨 Tea\n• Cake\n• \n• Music');
  openPage.use(Lists).setTextList(null);
  expect([text.text, openPage.selection()!.list]).toEqual(['👩‍🎨 Tea\nCake\n\nMusic', null]);
  await openPage.undo();
  expect(openPage.selection()!.text).toContain('• Cake');
});

test('texts of a single line count on from those above them, also where one of them goes on', async () => {
  const item = (id: string, top: number, left = 0) => words(id, id, { top, left, width: 90 });
  const { openPage } = await board([
    item('Cake', 40),
    item('Tea', 0),
    item('4.20', 0, 100),
    item('Milk', 80),
  ]);
  openPage.use(Choosing).selectAll();
  openPage.use(Lists).setTextList('number');
  const said = () => openPage.pageElements().map((text) => (text as unknown as IText).text);
  expect(said()).toEqual(['2. Cake', '1. Tea', '1. 4.20', '3. Milk']);
  openPage.use(Choosing).selectLayer('Milk');
  openPage.use(Words).typeOn();
  openPage.use(Words).insertText('\n');
  expect(said()[3]).toBe('3. Milk\n4. ');
});

test('a letter keeps its colour, and the caret its letter', async () => {
  const { openPage, text } = await list('ab\ncd', { styles: { 1: { 1: { fill: '#00ff00' } } } });
  text.enterEditing();
  text.setSelectionStart(5);
  text.setSelectionEnd(5);
  openPage.use(Lists).setTextList('number');
  expect([text.selectionStart, text.hiddenTextarea!.value]).toEqual([11, '1. ab\n2. cd']);
  expect(text.getStyleAtPosition(10).fill).toBe('#00ff00');
});

test('a new line of a list continues it, and a mark that is rubbed out stays away', async () => {
  const { text } = await list('1. ab\n2. cd', { qtvList: 'number' });
  text.enterEditing();
  const type = (field: string, caret: number): string => {
    const { hiddenTextarea } = text;
    hiddenTextarea!.value = field;
    hiddenTextarea!.setSelectionRange(caret, caret);
    hiddenTextarea!.dispatchEvent(new Event('input'));
    return text.text;
  };
  expect([type('1. ab\n\n2. cd', 6), text.selectionStart]).toEqual(['1. ab\n2. \n3. cd', 9]);
  expect(type('1. ab\n2.\n3. cd', 8)).toBe('1. ab\n2.\n3. cd');
});

test('Backspace behind a mark takes the whole mark, and a letter anywhere else', async () => {
  const { openPage, text } = await list('9. ab\n10. ', { qtvList: 'number' });
  openPage.use(Words).typeOn();
  await userEvent.keyboard('{Backspace}');
  expect(text.text).toBe('9. ab\n');
  await userEvent.keyboard('{Backspace}{Backspace}');
  expect(text.text).toBe('9. a');
});

test('locked texts stay as they are', async () => {
  const { openPage, text } = await list('ab', { locked: true });
  openPage.use(Lists).setTextList('bullet');
  expect([text.text, openPage.canUndo()]).toEqual(['ab', false]);
});
