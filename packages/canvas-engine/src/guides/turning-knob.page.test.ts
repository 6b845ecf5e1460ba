import { expect, test } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import { drag } from '../../testing/pointer.ts';
import { keepKnobsInSight } from './turning-knob.ts';

const COVERED = 60;

async function knobOf(top: number, height: number, covered: number | null = COVERED) {
  const box = rectangle({ id: 'box', left: 100, top, width: 100, height });
  const { canvas } = await drawPage([box], { width: 300, height: 400 });
  keepKnobsInSight(canvas, () => covered);
  const element = canvas.getItem('box')!;
  canvas.selectObject('box');
  element.setCoords();
  return { canvas, element, y: element.oCoords.mtr!.y };
}

test.each([
  ['over an object with room there', 100, 100, 80],
  ['under one that reaches under the toolbar', 50, 300, 370],
  ['within one that fills the view', -10, 420, 90],
])('the knob that turns stands %s', async (_case, top, height, y) => {
  expect((await knobOf(top, height)).y).toBe(y);
  // Where the page scrolls, it is always over the object.
  expect((await knobOf(top, height, null)).y).toBe(top - 20);
});

test('a knob that is turned stays on its side until it is let go', async () => {
  const { canvas, element, y } = await knobOf(50, 300);
  drag(
    canvas,
    [
      [150, y],
      [140, y],
      [150, 30],
    ],
    {},
    false,
  );
  // Upside down, what was under the object is over it.
  expect([element.angle, Math.round(element.oCoords.mtr!.y)]).toEqual([180, 30]);
  canvas.endCurrentTransform();
  expect(Math.round(element.oCoords.mtr!.y)).toBe(370);
});

test('the knob covers no line close to the chosen one, wherever those stand', async () => {
  const line = (id: string, top: number, left = 100) => rectangle({ id, left, top, width: 100, height: 20 });
  const ground = rectangle({ id: 'ground', left: 0, top: 0, width: 300, height: 400 });
  const lines = [line('a', 200), line('b', 225), line('c', 250), line('d', 275), line('right', 275, 210)];
  const { canvas } = await drawPage([ground, ...lines], { width: 400, height: 400 });
  keepKnobsInSight(canvas, () => null);
  const knob = (id: string): number[] => {
    canvas.selectObject(id);
    const { x, y } = canvas.getItem(id)!.oCoords.mtr!;
    return [x, y];
  };
  expect([knob('a'), knob('b'), knob('d')]).toEqual([
    [150, 180],
    [220, 235],
    [150, 315],
  ]);
});
