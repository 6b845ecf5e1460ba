import { expect, test } from 'vitest';
import {
  amend,
  commit,
  HISTORY_LIMIT,
  inEveryStep,
  startHistory,
  stepBack,
  stepForward,
} from './project-history.ts';

test('steps go back and forward, and a new one forgets what was taken back', () => {
  const made = amend(commit(commit(startHistory('a'), 'b'), 'c'), 'C');
  const back = stepBack(stepBack(made));
  expect([back.present, stepBack(back), stepForward(stepForward(back))]).toEqual(['a', back, made]);
  expect(commit(back, 'd')).toEqual({ past: ['a'], present: 'd', future: [] });
});

test('the oldest steps go first', () => {
  let history = startHistory(0);
  for (let step = 1; step <= HISTORY_LIMIT + 2; step += 1) history = commit(history, step);
  expect([history.past.length, history.past[0]]).toEqual([HISTORY_LIMIT, 2]);
});

test('a change in every step makes one of those that then no longer differ', () => {
  const step = (name: string, ...media: string[]) => ({ name, media });
  const history = { past: [step('a'), step('b')], present: step('b', 'x'), future: [step('b', 'x', 'y')] };
  const dropped = inEveryStep(history, ({ media }) => step('c', ...media.filter((one) => one !== 'y')));
  expect(dropped).toEqual({ past: [step('c')], present: step('c', 'x'), future: [] });
});
