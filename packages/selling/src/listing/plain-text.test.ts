import { expect, test } from 'vitest';
import { plainText } from './plain-text.ts';

test('a description keeps its lines and signs without its tags, however it is padded', () => {
  expect(plainText('<p>5 < 6 &amp; more</p><br / >a<ul><li>b</li></ul>')).toBe(
    '5 < 6 & more\n\na •b'.replace('•b', '• b'),
  );
  expect(plainText(`a<br${' '.repeat(300_000)}b`)).toBe('a<br b');
});
