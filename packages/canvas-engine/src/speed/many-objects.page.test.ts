/*
 * With the engine's hooks registered, adds more elements in one call than the scene library could
 * pass on as arguments, and clears them again.
 */
import { beforeAll, expect, test } from 'vitest';
import { Canvas as Engine } from '../canvas.ts';
import { Canvas, FabricObject } from '../scene.ts';

beforeAll(() => Engine.registerHooks());

test('a page of 40,000 elements can be shown and left again', () => {
  const canvas = new Canvas(document.createElement('canvas'), { renderOnAddRemove: false });
  canvas.add(...Array.from({ length: 40_000 }, () => new FabricObject()));
  expect(canvas.size()).toBe(40_000);
  canvas.clear();
  expect(canvas.size()).toBe(0);
});
