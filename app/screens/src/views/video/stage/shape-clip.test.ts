import { shape, text } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import type { Grip } from '../../../shared/studio/stage/grips.ts';
import { sized, turnedTo, type ClipSizing } from './shape-clip.ts';

const BOX = { x: 100, y: 200, width: 400, height: 200 };
const by = (grip: Grip, x: number, y: number, more: Partial<ClipSizing> = {}): ClipSizing => ({
  grip,
  travel: { x, y },
  keepsShape: false,
  textHeight: () => 90,
  ...more,
});

test('a grip takes its own sides along, and the opposite ones stay', () => {
  const clip = shape('a', [0, 10], BOX);
  expect(sized(clip, by('se', 60, 20))).toEqual({ x: 100, y: 200, width: 460, height: 220 });
  expect(sized(clip, by('w', 100, 50))).toEqual({ x: 200, y: 200, width: 300, height: 200 });
  expect(sized(clip, by('n', 0, 900))).toEqual({ x: 100, y: 392, width: 400, height: 8 });
  expect(sized(clip, by('nw', -400, 0, { keepsShape: true }))).toEqual({
    x: -100,
    y: 100,
    width: 600,
    height: 300,
  });
});

test('on a clip that stands on its side, the opposite corner stays where it shows', () => {
  const clip = shape('a', [0, 10], { ...BOX, rotation: 90 });
  // Its upper left corner shows at the upper right: 400, 100.
  const next = sized(clip, by('se', -50, 100)) as typeof BOX;
  expect([next.width, next.height]).toEqual([500, 250]);
  const x = next.x + next.width / 2;
  const y = next.y + next.height / 2;
  expect([x + next.height / 2, y - next.width / 2]).toEqual([400, 100]);
});

test('a text’s corners size its letters, its sides its lines', () => {
  const clip = text('t', [0, 10], { ...BOX, size: 80, stroke: { color: '#000000', width: 2 } });
  expect(sized(clip, by('se', 400, 200))).toMatchObject({ width: 800, size: 160, stroke: { width: 4 } });
  expect(sized(clip, by('nw', 4000, 4000))).toMatchObject({ width: 16, height: 8 });
  expect(sized(clip, by('e', 100, 0))).toEqual({ x: 100, y: 145 + 110, width: 500, height: 90 });
  expect(sized(clip, by('e', 100, 0, { textHeight: () => null }))).toMatchObject({ height: 200 });
});

test.each([
  [0, -50, 0],
  [50, 0, 90],
  [0, 50, 180],
  [-1, 50, -179],
  [-50, 1, -91],
])('a pointer at %i, %i turns a clip by %i degrees', (x, y, degrees) => {
  expect(turnedTo({ x: 0, y: 0 }, { x, y }, false)).toBe(degrees);
  expect(Math.abs(turnedTo({ x: 0, y: 0 }, { x, y }, true) % 15)).toBe(0);
});
