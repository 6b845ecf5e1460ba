import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, box } from '../../../testing/board.fixture.ts';
import { steadyPresses } from './steady-press.ts';

test('a click with an unsteady hand moves nothing; a drag does', async () => {
  const { openPage } = await board([box('a')]);
  TestBed.runInInjectionContext(steadyPresses);
  const { upperCanvasEl } = openPage.canvas!;
  const { left, top } = upperCanvasEl.getBoundingClientRect();
  const press = (...way: number[]): number => {
    const send = (type: string, x: number, target: EventTarget = document): void =>
      void target.dispatchEvent(
        new MouseEvent(type, { clientX: left + x, clientY: top + 20, bubbles: true, cancelable: true }),
      );
    send('mousedown', 20, upperCanvasEl);
    for (const x of way) send('mousemove', 20 + x);
    send('mouseup', 20 + way.at(-1)!);
    return Math.round(openPage.find('a')!.getCenterPoint().x);
  };
  expect([press(2, 5, 4), openPage.canUndo()]).toEqual([25, false]);
  expect([press(5, 30), openPage.canUndo()]).toEqual([55, true]);
});
