import { expect, test } from 'vitest';
import { DataTexts, PageHistory } from './page-history.ts';

const recorded = (...pages: string[]): PageHistory => {
  const history = new PageHistory();
  history.reset('loaded');
  for (const page of pages) history.record(page);
  return history;
};

test('undo and redo walk the steps; a new change forgets what was taken back', () => {
  const history = recorded('a', 'b');
  expect([history.back(), history.back(), history.back()]).toEqual(['a', 'loaded', null]);
  expect([history.forward(), history.canRedo]).toEqual(['a', true]);
  history.record('c');
  expect([history.canRedo, history.back()]).toEqual([false, 'a']);
});

test('a change that changes nothing is no step', () => {
  const history = recorded('a');
  expect(history.record('a')).toBe(false);
  expect(history.back()).toBe('loaded');
  expect(history.canUndo).toBe(false);
});

test('the bounds drop the oldest steps; one page larger than all of them keeps no step', () => {
  const history = recorded(...Array.from({ length: PageHistory.MAX_STEPS + 5 }, (_, step) => `page ${step}`));
  let steps = 0;
  while (history.back()) steps += 1;
  expect(steps).toBe(PageHistory.MAX_STEPS);
  const large = recorded('x'.repeat(PageHistory.MAX_BYTES + 1), 'small');
  expect(large.canUndo).toBe(false);
});

test('folding makes one step of several, also when the bounds have dropped the beginning', () => {
  const history = recorded('a');
  const mark = history.position;
  for (const page of ['b', 'c', 'd']) history.record(page);
  history.foldSince(mark);
  expect([history.current, history.back(), history.back()]).toEqual(['d', 'a', 'loaded']);

  const long = recorded();
  for (let step = 0; step < PageHistory.MAX_STEPS + 20; step++) long.record(`page ${step}`);
  long.foldSince(0);
  expect([long.back(), long.back()]).toEqual(['page 19', null]);
});

test('long data texts are kept once and come back whole', () => {
  const texts = new DataTexts();
  const page = JSON.stringify({ src: `data:image/png;base64,${'A'.repeat(3000)}`, small: 'data:,x' });
  const short = texts.shorten(page);
  expect(short.length).toBeLessThan(100);
  expect(texts.shorten(page)).toBe(short);
  expect(texts.restore(short)).toBe(page);
});
