import { expect, test } from 'vitest';
import { ActiveSelection, Group, Rect } from '../scene.ts';
import { copyOf, enlarge } from './copies.ts';

test.each([
  ['group', Group],
  ['selection', ActiveSelection],
])('a copied %s knows at once how large it was made', async (_kind, Kind) => {
  const elements = [0, 60].map((left) => new Rect({ left, top: 20, width: 40, height: 30, strokeWidth: 0 }));
  const copy = await copyOf(new Kind(elements));
  enlarge(copy, 2);
  expect(copy.getBoundingRect()).toEqual({ left: 0, top: 40, width: 200, height: 60 });
});
