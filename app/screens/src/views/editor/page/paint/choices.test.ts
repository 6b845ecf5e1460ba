/*
 * Compares the choices that `fileChoice` makes of a full address and a relative path with the same
 * 64-character name, and of another name.
 */
import { expect, test } from 'vitest';
import { fileChoice } from './choices.ts';

test('a file is known again wherever it lies, and what remembers it doesn’t name it', () => {
  const [one, other] = ['a1', 'b2'].map((part) => part.repeat(32));
  const choice = fileChoice(`http://app.localhost/assets/images/${one}.png`);
  expect(fileChoice(`assets/images/${one}.png`)).toBe(choice);
  expect(fileChoice(`assets/images/${other}.png`)).not.toBe(choice);
  expect(choice).not.toContain(one);
});
