import { expect, onTestFinished, test } from 'vitest';
import { designsBefore } from './designs-in-window.ts';

test('a window that takes the place of a lost one has its designs; a new one has none', () => {
  onTestFinished(() => void (location.hash = ''));
  const open = { ids: ['a', 'b'], active: 'b', page: 1 };
  const before = [null, open].map((designs) => {
    location.hash = `#again=${encodeURIComponent(JSON.stringify(designs))}`;
    return designsBefore();
  });
  location.hash = '';
  expect([...before, designsBefore()]).toEqual([null, expect.objectContaining(open), null]);
});
