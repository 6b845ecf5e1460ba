import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { Turns } from './turns.ts';

test('what somebody waits for goes first, the newest before all; what nobody waits for never takes every place', async () => {
  const turns = new Turns();
  const underWay = new Map<string, () => void>();
  const take = (name: string, isUrgent: boolean): void =>
    void turns.take(name, isUrgent, () => new Promise<void>((end) => underWay.set(name, end)));
  const end = (name: string): void => {
    underWay.get(name)!();
    underWay.delete(name);
  };
  const names = async (): Promise<string> => {
    await setImmediate();
    return [...underWay.keys()].join(' ');
  };
  for (const name of ['list1', 'list2', 'list3']) take(name, false);
  expect(await names()).toBe('list1');
  for (const name of ['page1', 'page2', 'page3', 'page4']) take(name, true);
  expect(await names()).toBe('list1 page1 page2');
  end('page1');
  expect(await names()).toBe('list1 page2 page4');
  turns.hurry('list2');
  end('page2');
  end('page4');
  expect(await names()).toBe('list1 page3 list2');
  end('list1');
  expect(await names()).toBe('page3 list2 list3');
});
