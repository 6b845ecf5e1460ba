import { expect, test, vi } from 'vitest';
import { installComposedWords } from './composed-words.ts';

test('Enter that ends a composed word is no Enter for the field', () => {
  installComposedWords();
  const field = document.createElement('input');
  document.body.append(field);
  const heard = vi.fn();
  field.addEventListener('keydown', ({ key, isComposing }) => heard(key, isComposing));
  for (const [key, isComposing] of [
    ['Enter', true],
    ['a', true],
    ['Enter', false],
  ] as const)
    field.dispatchEvent(new KeyboardEvent('keydown', { key, isComposing, bubbles: true }));
  expect(heard.mock.calls).toEqual([
    ['a', true],
    ['Enter', false],
  ]);
  field.remove();
});
