import { expect, onTestFinished, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { keyOwner } from './key-owner.ts';
import { installOwnLetters } from './own-letters.ts';

const element = (name: string, attributes: Record<string, string> = {}): HTMLElement => {
  const made = document.body.appendChild(document.createElement(name));
  for (const [key, value] of Object.entries(attributes)) made.setAttribute(key, value);
  return made;
};

test.each([
  ['input', {}, 'text'],
  ['input', { type: 'number' }, 'text'],
  ['textarea', {}, 'text'],
  ['div', { contenteditable: 'true' }, 'text'],
  ['input', { type: 'range' }, 'control'],
  ['select', {}, 'control'],
  ['div', { role: 'slider' }, 'control'],
  ['button', { role: 'option' }, 'control'],
  ['button', { 'data-own-keys': '' }, 'control'],
  ['button', {}, null],
  ['canvas', {}, null],
])('a key press in <%s %o> belongs to %s', (name, attributes, owner) => {
  const target = element(name, attributes);
  const seen: unknown[] = [];
  target.addEventListener('keydown', (event) => seen.push(keyOwner(event)));
  target.dispatchEvent(new KeyboardEvent('keydown', { key: 'Delete' }));
  target.remove();
  expect(seen).toEqual([owner]);
});

test('Undo is the page’s in a field where nothing was typed, and where all of it is taken back', async () => {
  onTestFinished(installOwnLetters());
  const [width, search] = [element('input'), element('input')];
  const undo = '{Control>}z{/Control}';
  const owners: unknown[] = [];
  const note = (event: KeyboardEvent): void => {
    if (event.ctrlKey && event.key !== 'Control') owners.push(keyOwner(event));
  };
  for (const field of [width, search]) {
    field.addEventListener('keydown', note);
    onTestFinished(() => field.remove());
  }
  await userEvent.click(width);
  await userEvent.keyboard('5');
  await userEvent.click(search);
  await userEvent.keyboard(undo);
  expect(owners).toEqual(['control']);
  await userEvent.keyboard(`ab${undo}`);
  await expect.poll(() => (search as HTMLInputElement).value).toBe('');
  await userEvent.keyboard(`{Control>}y{/Control}${undo}${undo}`);
  expect(owners.slice(1)).toEqual(['text', 'text', 'text', 'control']);
});
