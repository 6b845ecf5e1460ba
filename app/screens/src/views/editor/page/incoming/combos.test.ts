import { TestBed } from '@angular/core/testing';
import type { Combo } from '@vantelle/artwork';
import type { FabricObject, Group, Textbox } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, sceneText } from '../../../../testing/board.fixture.ts';
import { Combos } from './combos.ts';

const COMBO: Combo = {
  id: 'button',
  name: 'Button',
  cat: 'elements',
  tags: '',
  size: { width: 100, height: 50 },
  parts: [
    { kind: 'rect', x: 0, y: 0, width: 100, height: 50, fill: '#7b2cbf' },
    { d: 'M80 10 L90 25', stroke: { color: '#ffffff', width: 2 }, name: 'Arrow' },
    { kind: 'text', x: 10, y: 10, width: 60, height: 26, text: 'Go', size: 20, color: '#ffffff', bold: true },
  ],
};

test('texts and shapes land as one group, in one step, as large as half of the page', async () => {
  const { openPage } = await board([box('a')]);
  const before = sceneText(openPage);
  expect(await TestBed.inject(Combos).addCombo(COMBO)).toBe(true);
  const group = openPage.activeObject() as unknown as Group;
  const { x, y } = group.getCenterPoint();
  expect([group.width, group.height, x, y].map(Math.round)).toEqual([200, 100, 200, 150]);
  const [button, arrow, text] = group.getObjects() as [FabricObject, FabricObject, Textbox];
  // Lines and letters grow with the rest.
  expect([arrow.strokeWidth, text.fontSize, text.fontWeight, text.textAlign]).toEqual([
    ...[4, 40, 'bold', 'center'],
  ]);
  const tip = arrow.getCenterPoint().subtract(button.getCenterPoint());
  expect([tip.x, tip.y].map(Math.round)).toEqual([70, -15]);
  await openPage.undo();
  expect(sceneText(openPage)).toBe(before);
});

test('what was asked for on another page is not added, and a picture is drawn once', async () => {
  const { openPage, store, show } = await board([], []);
  const adding = TestBed.inject(Combos).addCombo(COMBO);
  store.goToPage(1);
  await show();
  expect([await adding, openPage.pageElements().length]).toEqual([false, 0]);
  const picture = TestBed.inject(Combos).comboPicture(COMBO);
  expect(TestBed.inject(Combos).comboPicture(COMBO)).toBe(picture);
  expect(await picture).toMatch(/^data:image\/png/);
});
