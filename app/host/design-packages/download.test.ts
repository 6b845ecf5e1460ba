import { expect, test, vi } from 'vitest';
import { untilSilent } from './download.ts';

test('thousands of addresses that never answer are given up together, and slow ones that do answer are not', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const asked: string[] = [];
  const fetch = untilSilent(async (address) => {
    asked.push(address);
    vi.advanceTimersByTime(59_000);
    if (address.startsWith('dead')) throw new Error('timed out');
    return { bytes: new Uint8Array() };
  });
  const names = ['slow 1', 'slow 2', 'slow 3', 'dead 1', 'dead 2', 'dead 3', 'dead 4', 'dead 5'];
  const failures: string[] = [];
  for (const name of names) await fetch(name, () => {}).catch(({ message }: Error) => failures.push(message));
  vi.useRealTimers();
  expect(asked).toEqual(names.slice(0, 6));
  expect(failures).toEqual(Array(5).fill('timed out'));
});
