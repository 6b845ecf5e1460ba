import { expect, test } from 'vitest';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { TextStyles } from './text-styles.ts';
import { Masks } from '../groups/masks.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { Choice } from '../choice.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';

async function textBoard(...more: object[]) {
  const page = await board([box('shape'), ...more.map((each, index) => words(`t${index}`, 'Hello', each))]);
  page.openPage.use(Choosing).selectLayer('t0');
  return { ...page, text: page.openPage.activeObject() as Textbox };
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
  [{ fontSize: 40, scaleX: 2, text: 'A' }, { curved: { min: 160, max: 160, spacing: 5, small: 10 } }],
  [{ type: 'i-text' }, { curved: null, lineHeight: 1.16, textAlign: 'left' }],
])('a text with %j reads as %j', async (record, style) => {
  const { openPage } = await textBoard(record);
  expect(openPage.selection()!.textStyle).toMatchObject(style);
  expect(openPage.use(Choice).modelOf(openPage.find('shape'))!.textStyle).toBeNull();
});

test('a font goes to every chosen text as one step and leaves the rest of their letters alone', async () => {
  const styles = { 0: { 0: { fontStyle: 'italic', fontFamily: 'serif' } } };
  const { openPage } = await textBoard({ styles }, {});
  openPage.use(Choosing).selectAll();
  openPage.use(TextStyles).setTextStyle('fontFamily', 'Lora , serif');
  const [, first, second] = openPage.serialisePage()!.elements;
  expect(first).toMatchObject({ fontFamily: 'Lora , serif', styles: { 0: { 0: { fontStyle: 'italic' } } } });
  expect(JSON.stringify(first!.styles)).not.toContain('fontFamily');
  expect(second).toMatchObject({ fontFamily: 'Lora , serif' });
  expect([openPage.use(FontRegistry).isLoaded('Lora'), openPage.use(FontRegistry).isLoaded('serif')]).toEqual(
    [true, false],
  );
  openPage.use(Choosing).selectLayer('t1');
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  openPage.use(Choosing).selectAll();
  expect(openPage.selection()).toMatchObject({ mixed: ['bold'], textStyle: { bold: false } });
  await openPage.undo();
  await openPage.undo();
  expect(openPage.canUndo()).toBe(false);
  openPage.use(Choosing).selectLayer('shape');
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  openPage.use(TextStyles).setParagraph({ lineHeight: 2 });
  expect([openPage.canUndo(), openPage.canRedo()]).toEqual([false, true]);
});

test('while a text is typed, a style goes to the chosen letters', async () => {
  const { openPage, text } = await textBoard({});
  text.enterEditing();
  text.setSelectionStart(1);
  text.setSelectionEnd(3);
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  openPage.use(TextStyles).setTextStyle('fontWeight', 'bold');
  expect(openPage.selection()!.textStyle).toMatchObject({ bold: true, range: { start: 1, end: 3 } });
  expect([text.fontWeight, Object.keys(text.styles[0]!)]).toEqual(['normal', ['1', '2']]);
  text.setSelectionEnd(5);
  text.setSelectionStart(3);
  await Promise.resolve();
  expect(openPage.selection()!.textStyle).toMatchObject({ bold: false, range: { start: 3, end: 5 } });
  text.exitEditing();
  expect(openPage.selection()!.textStyle!.range).toBeNull();
});

test('a font that is tried is never stored, and choosing it keeps it', async () => {
  const { openPage, text } = await textBoard({ width: 60, fontFamily: 'DejaVu Sans' });
  const stored = () => openPage.serialisePage()!.elements[1];
  const { width } = text;
  openPage.use(TextStyles).previewTextStyle('fontFamily', 'monospace');
  openPage.use(TextStyles).previewTextStyle('fontSize', 90);
  expect([text.fontFamily, text.fontSize, text.width > width]).toEqual(['DejaVu Sans', 90, true]);
  expect(stored()).toMatchObject({ fontFamily: 'DejaVu Sans', fontSize: 20, width });
  expect([text.fontSize, openPage.selection()!.fontSize]).toEqual([90, 20]);
  openPage.endTryOuts();
  expect([text.fontSize, text.width, openPage.dirty(), openPage.canUndo()]).toEqual([
    20,
    width,
    false,
    false,
  ]);
  openPage.use(TextStyles).previewTextStyle('fontFamily', 'monospace');
  openPage.use(TextStyles).setTextStyle('fontFamily', 'monospace');
  expect([stored()!.fontFamily, openPage.dirty()]).toEqual(['monospace', true]);
  await openPage.undo();
  expect(stored()!.fontFamily).toBe('DejaVu Sans');
});

test('a photo in letters shows what it did before, once other letters were tried', async () => {
  const photo = { type: 'image', qtvElementType: 'image', src: png(120, 80), width: 120, height: 80 };
  const { openPage } = await board([words('t', 'Hello', { fontSize: 30 }), box('p', photo)]);
  await openPage.use(Masks).maskImage('t', 'p');
  openPage.use(PagePictures).setCrop({ x: 0, y: 10, width: 60, height: 9 });
  const before = sceneText(openPage);
  openPage.use(Choosing).selectLayer('t');
  for (const size of [90, 20, 60]) openPage.use(TextStyles).previewTextStyle('fontSize', size);
  openPage.endTryOuts();
  expect(sceneText(openPage)).toBe(before);
});

test('wider letters break a long word inside its box, until it fits again', async () => {
  const { openPage, text } = await textBoard({ text: 'Invitations for you', width: 130 });
  const space = (charSpacing: number) => {
    openPage.use(TextStyles).setParagraph({ charSpacing });
    return [text.width, text.splitByGrapheme, text.qtvStyles?.spacingSplit];
  };
  expect(space(10)).toEqual([130, false, undefined]);
  expect(space(500)).toEqual([130, true, true]);
  expect(space(600)).toEqual([130, true, true]);
  expect(space(0)).toEqual([130, false, undefined]);
  text.set({ splitByGrapheme: true });
  expect(space(500)).toEqual([130, true, undefined]);
});
