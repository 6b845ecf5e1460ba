import { expect, test } from 'vitest';
import type { IText, Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../board.fixture.ts';

test('a size is that of the letters on the page, however the text was stretched', async () => {
  const styles = { 0: { 0: { fontSize: 40 } } };
  const { bridge } = await board([
    words('t', 'Hello', { scaleX: 2, scaleY: 2, styles }),
    words('u', 'You'),
    box('a'),
  ]);
  bridge.selectLayer('t');
  expect(bridge.selection()!.textSize).toBe(40);
  bridge.setTextSize(20);
  const text = bridge.activeObject() as IText;
  expect([text.fontSize, text.styles[0]![0]!.fontSize, bridge.selection()!.textSize]).toEqual([10, 20, 20]);
  bridge.selectAll();
  expect(bridge.selection()!.textSize).toBe(20);
  bridge.selectLayer('u');
  bridge.setTextSize(30);
  bridge.selectAll();
  expect(bridge.selection()!.textSize).toBeNull();
  bridge.selectLayer('a');
  expect(bridge.selection()!.textSize).toBeNull();
});

test('a bent text grows as a whole, round its middle', async () => {
  const { bridge } = await board([words('t', 'Hello', { type: 'curvedText', radius: 100, spacing: 4 })]);
  bridge.selectLayer('t');
  const text = bridge.activeObject()!;
  const { width } = text;
  const { x, y } = text.getCenterPoint();
  bridge.setTextSize(40);
  expect(text.width / width).toBeCloseTo(2, 1);
  expect(text.getCenterPoint().x).toBeCloseTo(x);
  expect(text.getCenterPoint().y).toBeCloseTo(y);
});

test('a box that large letters have widened gets its width and its place back with small ones', async () => {
  const { bridge } = await board([words('t', 'Nora & Finn', { textAlign: 'center', left: 100, top: 20 })]);
  bridge.selectLayer('t');
  const text = bridge.activeObject() as Textbox;
  const span = () => [text.left, text.width].map(Math.round);
  bridge.setTextSize(120);
  expect(text.width).toBeGreaterThan(250);
  expect(text.getCenterPoint().x).toBeCloseTo(200);
  bridge.setTextSize(150, false);
  bridge.setTextSize(20);
  expect(span()).toEqual([100, 200]);
  bridge.setTextStyle('fontSize', 120);
  bridge.setTextStyle('fontSize', 20);
  expect(span()).toEqual([100, 200]);
  bridge.setTextSize(120);
  bridge.setSize({ width: 380 });
  bridge.setTextSize(20);
  expect(text.width).toBe(380);
});
