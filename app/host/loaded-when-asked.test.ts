/*
 * Checks that handlers built from a table of operations call their loader once, at the first call,
 * and pass on arguments, answers and rejections.
 */
import { recipeOperations } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { loadedWhenAsked } from './loaded-when-asked.ts';

test('handlers are loaded once, by the first call, and hear all calls in their order', async () => {
  const heard: unknown[] = [];
  const load = vi.fn(async () => ({
    'recipe:add': (part: unknown, isFirst: unknown) => void heard.push([part, isFirst]),
    'recipe:check': () => ({ error: { code: 'EMPTY', message: 'There is nothing to read.' } }),
    'recipe:import': () => Promise.reject(new Error('Nothing was checked.')),
  }));
  const handlers = loadedWhenAsked(recipeOperations, load);
  expect(load).not.toHaveBeenCalled();
  // Neither of these two calls is awaited. All three wait for the same promise, in order, so both
  // parts are heard before the check answers.
  void handlers['recipe:add']('a', true);
  void handlers['recipe:add']('b', false);
  expect(await handlers['recipe:check']()).toMatchObject({ error: { code: 'EMPTY' } });
  expect(heard).toEqual([
    ['a', true],
    ['b', false],
  ]);
  await expect(handlers['recipe:import']()).rejects.toThrow('Nothing was checked.');
  expect(load).toHaveBeenCalledOnce();
});
