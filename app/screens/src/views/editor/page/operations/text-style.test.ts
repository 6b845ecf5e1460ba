import { expect, test } from 'vitest';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { TextStyles } from './text-style.ts';
import { Masks } from './masks.ts';
import { PagePictures } from './pictures.ts';

async function textBoard(...more: object[]) {
  const page = await board([box('shape'), ...more.map((each, index) => words(`t${index}`, 'Hello', each))]);
  page.bridge.use(Choosing).selectLayer('t0');
  return { ...page, text: page.bridge.activeObject() as Textbox };
}

test.each([
  [{ fontWeight: 600 }, { bold: true, color: '#ff0000', mixedColor: false }],
  [
    { fontWeight: '500', fontStyle: 'italic' },
    { bold: false, italic: true },
  ],
  [{ styles: { 0: { 0: { fill: '#00ff00' } } } }, { color: '#ff0000', mixedColor: true }],
  [{ text: 'Hi', styles: { 0: { 0: { fill: 'red' }, 1: { fill: 'red' } } } }, { color: 'red' }],
  [{ fontSize: 40, scaleX: 0.5 }, { curved: { on: false, min: 160, max: 400, size: 40, effect: 'curved' } }],
  [{ fontSize: 40, scaleX: 2, text: 'A' }, { curved: { min: 160, max: 160, spacing: -0.8, small: 10 } }],
  [{ type: 'i-text' }, { curved: null, lineHeight: 1.16, textAlign: 'left' }],
])('a text with %j reads as %j', async (record, style) => {
  const { bridge } = await textBoard(record);
  expect(bridge.selection()!.textStyle).toMatchObject(style);
  expect(bridge.read(bridge.find('shape'))!.textStyle).toBeNull();
});

test('a font goes to every chosen text as one step and leaves the rest of their letters alone', async () => {
  const styles = { 0: { 0: { fontStyle: 'italic', fontFamily: 'serif' } } };
  const { bridge } = await textBoard({ styles }, {});
  bridge.use(Choosing).selectAll();
  bridge.use(TextStyles).setTextStyle('fontFamily', 'Lora , serif');
  const [, first, second] = bridge.serialisePage()!.elements;
  expect(first).toMatchObject({ fontFamily: 'Lora , serif', styles: { 0: { 0: { fontStyle: 'italic' } } } });
  expect(JSON.stringify(first!.styles)).not.toContain('fontFamily');
  expect(second).toMatchObject({ fontFamily: 'Lora , serif' });
  expect([bridge.fonts.isLoaded('Lora'), bridge.fonts.isLoaded('serif')]).toEqual([true, false]);
  bridge.use(Choosing).selectLayer('t1');
  bridge.use(TextStyles).setTextStyle('fontWeight', 'bold');
  bridge.use(Choosing).selectAll();
  expect(bridge.selection()).toMatchObject({ mixed: ['bold'], textStyle: { bold: false } });
  await bridge.undo();
  await bridge.undo();
  expect(bridge.canUndo()).toBe(false);
  bridge.use(Choosing).selectLayer('shape');
  bridge.use(TextStyles).setTextStyle('fontWeight', 'bold');
  bridge.use(TextStyles).setParagraph({ lineHeight: 2 });
  expect([bridge.canUndo(), bridge.canRedo()]).toEqual([false, true]);
});

test('while a text is typed, a style goes to the chosen letters', async () => {
  const { bridge, text } = await textBoard({});
  text.enterEditing();
  text.setSelectionStart(1);
  text.setSelectionEnd(3);
  bridge.use(TextStyles).setTextStyle('fontWeight', 'bold');
  bridge.use(TextStyles).setTextStyle('fontWeight', 'bold');
  expect(bridge.selection()!.textStyle).toMatchObject({ bold: true, range: { start: 1, end: 3 } });
  expect([text.fontWeight, Object.keys(text.styles[0]!)]).toEqual(['normal', ['1', '2']]);
  text.setSelectionEnd(5);
  text.setSelectionStart(3);
  await Promise.resolve();
  expect(bridge.selection()!.textStyle).toMatchObject({ bold: false, range: { start: 3, end: 5 } });
  text.exitEditing();
  expect(bridge.selection()!.textStyle!.range).toBeNull();
});

test('a font that is tried is never stored, and choosing it keeps it', async () => {
  const { bridge, text } = await textBoard({ width: 60, fontFamily: 'DejaVu Sans' });
  const stored = () => bridge.serialisePage()!.elements[1];
  const { width } = text;
  bridge.use(TextStyles).previewTextStyle('fontFamily', 'monospace');
  bridge.use(TextStyles).previewTextStyle('fontSize', 90);
  expect([text.fontFamily, text.fontSize, text.width > width]).toEqual(['DejaVu Sans', 90, true]);
  expect(stored()).toMatchObject({ fontFamily: 'DejaVu Sans', fontSize: 20, width });
  expect([text.fontSize, bridge.selection()!.fontSize]).toEqual([90, 20]);
  bridge.endTryOuts();
  expect([text.fontSize, text.width, bridge.dirty(), bridge.canUndo()]).toEqual([20, width, false, false]);
  bridge.use(TextStyles).previewTextStyle('fontFamily', 'monospace');
  bridge.use(TextStyles).setTextStyle('fontFamily', 'monospace');
  expect([stored()!.fontFamily, bridge.dirty()]).toEqual(['monospace', true]);
  await bridge.undo();
  expect(stored()!.fontFamily).toBe('DejaVu Sans');
});

test('a photo in letters shows what it did before, once other letters were tried', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(120, 80), width: 120, height: 80 };
  const { bridge } = await board([words('t', 'Hello', { fontSize: 30 }), box('p', photo)]);
  await bridge.use(Masks).maskImage('t', 'p');
  bridge.use(PagePictures).setCrop({ x: 0, y: 10, width: 60, height: 9 });
  const before = bridge.serialise();
  bridge.use(Choosing).selectLayer('t');
  for (const size of [90, 20, 60]) bridge.use(TextStyles).previewTextStyle('fontSize', size);
  bridge.endTryOuts();
  expect(bridge.serialise()).toBe(before);
});

test('wider letters break a long word inside its box, until it fits again', async () => {
  const { bridge, text } = await textBoard({ text: 'Invitations for you', width: 130 });
  const space = (charSpacing: number) => {
    bridge.use(TextStyles).setParagraph({ charSpacing });
    return [text.width, text.splitByGrapheme, text.qtvStyles?.spacingSplit];
  };
  expect(space(10)).toEqual([130, false, undefined]);
  expect(space(500)).toEqual([130, true, true]);
  expect(space(600)).toEqual([130, true, true]);
  expect(space(0)).toEqual([130, false, undefined]);
  text.set({ splitByGrapheme: true });
  expect(space(500)).toEqual([130, true, undefined]);
});
