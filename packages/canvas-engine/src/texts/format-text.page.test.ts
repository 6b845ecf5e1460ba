import { expect, test } from 'vitest';
import { drawPage, pixel, textbox } from '../../testing/page.ts';
import type { SceneCanvas } from '../contracts.ts';
import { FormatText } from './format-text.ts';
import type { Textbox } from '../scene.ts';

/** A text of which these characters are selected while it is edited; without them it is not edited. */
async function edited(selection?: [number, number], more: object = {}): Promise<Textbox> {
  const { canvas } = await drawPage([
    textbox({ text: 'abcdef', width: 300, qtvStyles: { glow: { size: 3 } }, ...more }),
  ]);
  const text = canvas.getObjects()[0] as Textbox;
  if (selection) {
    text.enterEditing();
    [text.selectionStart, text.selectionEnd] = selection;
  }
  return text;
}
const weights = (text: Textbox) => text.getSelectionStyles(0, 6, true).map(({ fontWeight }) => fontWeight);
const bold = { 0: { 2: { fontWeight: 'bold' }, 3: { fontWeight: 'bold' } } };

test.each<[string, [number, number] | undefined]>([
  ['the whole text is selected', [0, 6]],
  ['nothing is selected', [3, 3]],
  ['the text is not edited', undefined],
])('a change reaches every character when %s', async (_name, selection) => {
  const text = await edited(selection, { styles: bold });
  FormatText.setStyle(text, 'fontWeight', 300);
  expect([weights(text), text.styles]).toEqual([Array(6).fill(300), {}]);
});

test('setting selected characters bold again switches that off, unless it is set directly', async () => {
  const text = await edited([2, 4], { styles: bold });
  FormatText.setStyle(text, 'fontWeight', 'bold', true);
  expect(weights(text).slice(1, 5)).toEqual(['normal', 'bold', 'bold', 'normal']);
  FormatText.setStyle(text, 'fontWeight', 'bold');
  expect(weights(text).slice(1, 5)).toEqual(['normal', '', '', 'normal']);
});

test.each([
  ['fill', '#ff0000'],
  ['fontFamily', 'DejaVu Serif'],
])('%s is never switched off', async (property, value) => {
  const text = await edited([1, 3]);
  FormatText.setStyle(text, property, value);
  FormatText.setStyle(text, property, value);
  expect(text.getSelectionStyles(1, 3)).toEqual([{ [property]: value }, { [property]: value }]);
});

test('the stored colour follows the fill of a text that is not edited', async () => {
  const text = await edited(undefined, { styles: { 0: { 1: { fill: '#00ff00' } } } });
  const before = text.qtvStyles;
  FormatText.setStyle(text, 'fill', '#ffffff');
  expect([text.fill, text.qtvStyles, before]).toEqual([
    '#ffffff',
    { color: '#ffffff', glow: { size: 3 } },
    { glow: { size: 3 } },
  ]);
});

test('selected letters of a see-through text show their colour at once', async () => {
  const blocks = { text: '██', fontFamily: 'DejaVu Sans', fontSize: 60, opacity: 0.5, qtvStyles: {} };
  const text = await edited([0, 1], blocks);
  const canvas = text.canvas as SceneCanvas;
  canvas.renderAll();
  FormatText.setStyle(text, 'fill', '#ff0000', true);
  text.exitEditing();
  canvas.renderAll();
  const isRed = (x: number): boolean => pixel(canvas, x, 50)[0]! > pixel(canvas, x, 50)[2]!;
  expect([isRed(30), isRed(75)]).toEqual([true, false]);
});
