/*
 * Pulls each end of a straight line and a straight arrow by firing the canvas event that puts the
 * pull handler in place, then calling that handler itself, so no mouse is needed.
 */
import type { Transform } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board } from '../../../../testing/board.fixture.ts';
import { Lines } from './lines.ts';
import { LineArtDrawing } from './line-art-drawing.ts';

const ARROW = {
  id: 'arrow',
  name: 'Line arrow',
  tags: '',
  start: 'none',
  end: 'arrow',
  dash: 'solid',
} as const;

test.each(['a line', 'an arrow'])('the ends of %s go where they are pulled, one at a time', async (what) => {
  const { openPage } = await board([]);
  if (what === 'a line') openPage.use(Lines).addLine();
  else openPage.use(LineArtDrawing).addLineArt({ ...ARROW, body: 'straight' });
  const line = openPage.activeObject()!;
  const ends = () =>
    (['left', 'right'] as const).map((side) => {
      const { x, y } = line.getPositionByOrigin(side, 'center');
      return [Math.round(x), Math.round(y)];
    });
  const pull = (corner: 'ml' | 'mr', x: number, y: number, shiftKey = false): void => {
    const transform = { target: line, corner } as unknown as Transform;
    openPage.canvas!.fire('before:transform', { transform } as never);
    transform.actionHandler!({ shiftKey } as MouseEvent, transform, x, y);
  };
  const [start] = ends();
  pull('mr', 300, 50);
  expect(ends()).toEqual([start, [300, 50]]);
  pull('ml', 100, 250);
  expect(ends()).toEqual([
    [100, 250],
    [300, 50],
  ]);
  // Almost upright becomes upright; with Shift the line turns in steps.
  pull('ml', 302, 250);
  // Seen from the still end at 300, 50 the pointer is 2 across and 200 down, near enough to count
  // as 90 degrees. The start's handle adds 540, and 630 % 360 is 270.
  expect([ends()[0]![0], line.angle]).toEqual([300, 270]);
  // Now it is 90 to the left and 5 down, about 177 degrees, which steps of 15 round to 180; with
  // 540 added, 0 is left.
  pull('ml', 210, 55, true);
  expect(line.angle).toBe(0);
  expect(line.strokeWidth).toBe(what === 'a line' ? 4 : 6);
});
