import { expect, test } from 'vitest';
import { dragWindow, fitWindow, growPicture, sizeSide, type Grip } from './crop-window.ts';

const WINDOW = { x: 100, y: 100, width: 200, height: 100 };
const ROOM = { width: 400, height: 300, least: { width: 8, height: 8 }, ratio: null };

test.each([
  ['moved as far as the picture reaches', 'move', [500, -500], null, [200, 0, 200, 100]],
  ['a side', 'e', [50, 50], null, [100, 100, 250, 100]],
  ['a corner beyond the picture', 'nw', [-500, 20], null, [0, 120, 300, 80]],
  ['a side across the other one', 'w', [500, 0], null, [292, 100, 8, 100]],
  ['a corner with a ratio', 'se', [100, 0], 2, [100, 100, 300, 150]],
  ['a corner with a ratio and too little room', 'se', [500, 0], 1, [100, 100, 200, 200]],
  ['an upper side with a ratio', 'n', [0, -50], 2, [50, 50, 300, 150]],
  ['a left corner with a ratio', 'nw', [100, 0], 2, [200, 150, 100, 50]],
] as [string, Grip, [number, number], number | null, number[]][])(
  'the window after a drag: %s',
  (_case, grip, [dx, dy], ratio, box) => {
    expect(Object.values(dragWindow(WINDOW, grip, dx, dy, { ...ROOM, ratio }))).toEqual(box);
  },
);

test('the window of a picture that is thinner than a window may get stays within it', () => {
  const whole = { x: 0, y: 0, width: 400, height: 4 };
  const room = { ...ROOM, height: 4 };
  for (const grip of ['n', 's'] as const) expect(dragWindow(whole, grip, 0, 1, room)).toEqual(whole);
  expect(growPicture(whole, 'se', 0, 0, room)).toEqual(whole);
});

test('a ratio takes the middle of the window', () => {
  expect(fitWindow(WINDOW, 1)).toEqual({ x: 150, y: 100, width: 100, height: 100 });
});

test.each([
  ['width', 250, null, [100, 100, 250, 100]],
  ['height', 900, null, [100, 0, 200, 300]],
  ['width', 100, 2, [100, 100, 100, 50]],
  ['height', 250, 2, [0, 100, 400, 200]],
] as const)('a %s of %d is typed, with a ratio of %s', (side, length, ratio, box) => {
  expect(Object.values(sizeSide(WINDOW, side, length, { ...ROOM, ratio }))).toEqual(box);
});
