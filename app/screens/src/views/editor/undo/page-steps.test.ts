import { expect, test } from 'vitest';
import { DataTexts } from './data-texts.ts';
import { PageSteps } from './page-steps.ts';

const recorded = (...pages: string[]): PageSteps => {
  const history = new PageSteps();
  history.now('loaded');
  for (const page of pages) history.record(page);
  return history;
};

test('undo and redo walk the steps; a new change forgets what was taken back', () => {
  const history = recorded('a', 'b');
  expect([history.back(), history.back(), history.back()]).toEqual(['a', 'loaded', null]);
  expect([history.forward(), history.undone > 0]).toEqual(['a', true]);
  history.record('c');
  expect([history.undone > 0, history.back()]).toEqual([false, 'a']);
});

test('a change that changes nothing is no step', () => {
  const history = recorded('a');
  expect(history.record('a')).toBe(false);
  expect(history.back()).toBe('loaded');
  expect(history.done > 0).toBe(false);
});

test('the bounds drop the oldest steps; one page larger than all of them keeps no step', () => {
  const history = recorded(...Array.from({ length: PageSteps.MAX_STEPS + 5 }, (_, step) => `page ${step}`));
  let steps = 0;
  while (history.back()) steps += 1;
  expect(steps).toBe(PageSteps.MAX_STEPS);
  const large = recorded('x'.repeat(PageSteps.MAX_CHARACTERS + 1), 'small');
  expect(large.done > 0).toBe(false);
});

test('long data texts are kept once and come back whole', () => {
  const texts = new DataTexts();
  const page = JSON.stringify({ src: `data:image/png;base64,${'A'.repeat(3000)}`, small: 'data:,x' });
  const short = texts.shorten(page);
  expect(short.length).toBeLessThan(100);
  expect(texts.shorten(page)).toBe(short);
  expect(texts.restore(short)).toBe(page);
});
