import { expect, test } from 'vitest';
import { keyOwner } from './key-owner.ts';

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
