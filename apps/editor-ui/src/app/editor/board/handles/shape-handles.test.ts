import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { board, box } from '../../../state/bridge/board.fixture.ts';
import { Board } from '../board.ts';
import { PLACE_ON_BOARD } from '../board-things.ts';
import { ShapeHandles } from './shape-handles.component.ts';

test('corners are rounded by their handle, as one step', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: PLACE_ON_BOARD, useValue: 0 }] });
  const { bridge } = await board([box('a', { left: 50, top: 50, width: 100, height: 60, scaleX: 2 })]);
  const stage = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => stage.remove());
  stage.style.cssText = 'position: relative; width: 600px; height: 500px';
  const lent = TestBed.inject(Board);
  lent.open(stage);
  const made = TestBed.createComponent(ShapeHandles);
  stage.append(made.nativeElement);
  bridge.selectLayer('a');
  const handle = () => made.nativeElement.querySelector('span') as HTMLElement;
  await vi.waitFor(() => expect(handle()).toBeTruthy());
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
  onTestFinished(() => void vi.restoreAllMocks());
  const { x: clientX, y: clientY } = lent.toScreen({ x: 70, y: 90 });
  for (const type of ['pointerdown', 'pointermove', 'pointerup'])
    handle().dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, clientX, clientY }));
  expect(bridge.selection()?.corners).toEqual({ radius: 20, max: 30 });
  await bridge.undo();
  expect([bridge.selection()?.corners?.radius, bridge.canUndo()]).toEqual([0, false]);
});
