/*
 * Holds the queue with a first work that fails later, so that the others pile up and their order
 * shows.
 */
import { expect, test } from 'vitest';
import { LatestFirst } from './latest-first.ts';

test('what is asked for last is done first, in its own order, and a failure holds up nothing', async () => {
  const queue = new LatestFirst();
  const done: string[] = [];
  const ask = (name: string, isUrgent = false) => queue.add(async () => done.push(name), isUrgent);
  const { promise: held, resolve: free } = Promise.withResolvers<void>();
  const failing = queue.add(() => held.then(() => Promise.reject(new Error('No photo'))));
  const before = [ask('a'), ask('b')];
  // Lets the timer end the first group; 'c' and 'd' then form a newer one, which goes before 'a'
  // and 'b'.
  await new Promise((resolve) => setTimeout(resolve));
  const after = [ask('c'), ask('d'), ask('urgent', true)];
  free();
  await expect(failing).rejects.toThrow('No photo');
  await Promise.all([...before, ...after]);
  expect(done).toEqual(['urgent', 'c', 'd', 'a', 'b']);
});
