import { setImmediate } from 'node:timers/promises';

const LONGEST_WAIT_MS = 15;

/** Does quick work with each of many things. Whatever else waits gets its turn in between. */
export async function inSlices<Item>(items: Iterable<Item>, work: (item: Item) => void): Promise<void> {
  let since = performance.now();
  for (const item of items) {
    work(item);
    if (performance.now() - since < LONGEST_WAIT_MS) continue;
    await setImmediate();
    since = performance.now();
  }
}
