import { expect, test } from 'vitest';
import { drawPage, textbox } from '../../testing/page.ts';
import { point } from '../../testing/pointer.ts';
import { difference, drawnSvg } from '../../testing/svg.ts';
import type { CurvedText } from '../lib/curved-text.ts';
import type { IText } from '../scene.ts';
import { directionOf } from './line-order.ts';

const HEBREW = 'שלום (עולם) abc 12-34!';
const ARABIC = 'مرحبا (لا) abc بالعالم ١٢';
const FONT = { fontFamily: 'DejaVu Sans', fontSize: 24, left: 10, width: 380 };
const arch = [
  ['M', -160, 0],
  ['Q', 0, -80, 160, 0],
];
const path = { type: 'path', path: arch, fill: '', stroke: null, left: -160, top: -40 };

const drawn = async (...looks: object[]) =>
  (await drawPage(looks.map((look, index) => textbox({ id: `${index}`, ...FONT, ...look })))).canvas;

test.each([
  ['Hebrew', { text: HEBREW }],
  ['Arabic', { text: ARABIC }],
  ['Hebrew that begins on the right', { text: HEBREW, direction: 'rtl', textAlign: 'right' }],
])('%s with a letter in another style stands as the browser sets the whole line', async (_, look) => {
  const other = { 0: { 2: { fill: '#0000fe' }, 3: { fill: '#0000fd' } } };
  const plain = await drawn(look);
  const styled = await drawn({ ...look, styles: other });
  expect(difference(plain.getContext(), styled.getContext())).toBeLessThan(0.05);
});

const red = { 0: { 1: { fill: '#ff0000', underline: true, textBackgroundColor: '#ffff00' } } };
test.each([
  ['with spaces between the letters', { charSpacing: 200 }],
  ['with spaces, from the right', { charSpacing: 200, direction: 'rtl', textAlign: 'center' }],
  ['with a letter in other colours', { styles: red }],
  ['justified', { textAlign: 'justify', width: 200 }],
  ['in a curve', { type: 'curvedText', radius: 300, spacing: 2 }],
  ['on a path', { type: 'textPath', path }],
])('an SVG shows Hebrew and Arabic as the canvas does: %s', async (_, look) => {
  const canvas = await drawn({ text: HEBREW, ...look }, { text: ARABIC, top: 150, ...look });
  expect(difference(await drawnSvg(canvas), canvas.getContext())).toBeLessThan(0.15);
});

test.each([
  ['plain', {}],
  ['with spaces between the letters', { charSpacing: 100 }],
  ['with a letter in other colours', { styles: red }],
  ['justified', { textAlign: 'justify' }],
])('a paragraph that begins in Arabic runs from the right, %s', async (_, look) => {
  const arabic = '15/6 الساعة 8:00!';
  const latin = 'abc (شلم) 12!';
  const own = await drawn({ text: `${arabic}\n${latin}`, textAlign: 'right', ...look });
  const below = own.getItem('0') as IText;
  const told = await drawn(
    { text: arabic, direction: 'rtl', textAlign: 'right', ...look },
    { text: latin, textAlign: 'right', ...look, styles: {}, top: below.top + below.getHeightOfLine(0) },
  );
  expect(difference(own.getContext(), told.getContext())).toBeLessThan(0.05);
  expect(difference(await drawnSvg(own), own.getContext())).toBeLessThan(0.15);
});

test.each([
  ['from the left', 'Join (שלום, עולם טוב!) now', 'Join (שלום,\u200f\n\u200eעולם טוב!) now'],
  ['from the right', 'שלום Tea, cakes! טוב', 'שלום Tea,\u200e\n\u200fcakes! טוב'],
  ['in figures', 'Call (שלום עולם 12, 15, 20 טוב)', 'Call (שלום עולם\n\u200e\u200f12, 15, 20 טוב)'],
])('where a line ends within a foreign phrase, its signs stay in place: %s', async (_, text, told) => {
  const look = { textAlign: 'left', fontSize: 30 };
  const broken = (told.split('\n')[0] ?? '').replaceAll(/[\u200e\u200f]/g, '');
  const wide = (await drawn({ ...look, text: broken })).getItem('0') as IText;
  const own = await drawn({ ...look, text, width: wide.getLineWidth(0) + 3 });
  expect((own.getItem('0') as IText).textLines[0]).toBe(broken);
  const apart = await drawn({ ...look, text: told, width: wide.getLineWidth(0) + 3 });
  expect(difference(own.getContext(), apart.getContext())).toBeLessThan(0.05);
  expect(difference(await drawnSvg(own), own.getContext())).toBeLessThan(0.15);
});

test('all items of a list have their marks on the side where its first one begins', async () => {
  const text = '• 12\n• شاي مع النعناع\n• Tea with mint and honey\n\nTea';
  const list = (await drawn({ text, width: 160, textAlign: 'right' })).getItem('0') as IText;
  const sides = list.textLines.map((_line, at) => directionOf(list, at));
  expect(sides).toEqual([...sides.slice(0, -2).map(() => 'rtl'), 'ltr', 'ltr']);
  expect(list.textLines.length).toBeGreaterThan(5);
});

test('the last line of a justified paragraph keeps its spaces, also where it is the only one', async () => {
  const look = { text: 'come and celebrate with us\non Saturday', textAlign: 'justify', width: 200 };
  const text = (await drawn(look)).getItem('0') as IText;
  const ends = text.__charBounds.map((boxes) => Math.round(boxes.at(-2)!.left + boxes.at(-2)!.width));
  const own = text.textLines.map((_line, at) => Math.round(text.getLineWidth(at)));
  const lasts = text.textLines.map((_line, at) => text.isEndOfWrapping(at));
  expect(lasts.filter(Boolean)).toHaveLength(2);
  expect(ends).toEqual(own.map((width, at) => (lasts[at] ? width : 200)));
});

test('a curve sets the letters from right to left and joins those of Arabic', async () => {
  const canvas = await drawn(
    { text: 'شلم', type: 'curvedText', effect: 'STRAIGHT', spacing: 0 },
    { text: 'شلم' },
  );
  const [curved, plain] = canvas.getObjects() as unknown as [CurvedText, IText];
  const places = curved.letters.map(({ left }) => left);
  expect(places).toEqual(places.toSorted((a, b) => b - a));
  expect(curved.width).toBeCloseTo(plain.getLineWidth(0), 0);
});

async function editing(text: string, look = {}) {
  const canvas = await drawn({ text, ...look });
  const object = canvas.getItem('0') as IText;
  canvas.setActiveObject(object);
  object.enterEditing();
  const caret = () => {
    const { left, leftOffset } = object._getCursorBoundaries(object.selectionStart, true);
    return left + leftOffset + object.width / 2;
  };
  const press = (key: 'ArrowLeft' | 'ArrowRight' | 'ArrowDown', more: KeyboardEventInit = {}) => {
    const keyCode = { ArrowLeft: 37, ArrowRight: 39, ArrowDown: 40 }[key];
    object.hiddenTextarea!.dispatchEvent(new KeyboardEvent('keydown', { key, keyCode, ...more }));
  };
  return { canvas, object, caret, press };
}

test.each([HEBREW, ARABIC, 'abc שלום'])('the arrow keys lead through all of "%s" and back', async (text) => {
  const { object, caret, press } = await editing(text, { charSpacing: 100 });
  const { length } = object._textLines[0]!;
  const go = (key: 'ArrowLeft' | 'ArrowRight') =>
    Array.from({ length }, () => {
      press(key);
      return Math.round(caret());
    });
  go('ArrowLeft');
  expect(caret()).toBe(0);
  const right = go('ArrowRight');
  expect(right).toEqual([...new Set(right)].toSorted((a, b) => a - b));
  expect(right.at(-1)).toBeCloseTo(object.getLineWidth(0) + 2.4, -1);
  expect(go('ArrowLeft')).toEqual([0, ...right.slice(0, -1)].toReversed());
});

test('a click puts the cursor where it points, between two directions too', async () => {
  const { canvas, object, caret } = await editing('abc שלום');
  const { left, top } = object;
  const clicked = [4, 54, 80, 110].map((x) => {
    point(canvas, 'mousedown', [left + x, top + 12]);
    point(canvas, 'mouseup', [left + x, top + 12]);
    expect(Math.abs(caret() - x)).toBeLessThan(9);
    return object.selectionStart;
  });
  expect(clicked).toEqual([0, 8, 6, 4]);
});

test('what is marked is what stands there, and a word is found by its letters', async () => {
  const { object, press } = await editing('שלום עולם');
  Object.assign(object, { selectionStart: 0, selectionEnd: 0 });
  for (let step = 0; step < 4; step++) press('ArrowLeft', { shiftKey: true });
  expect(object.getSelectedText()).toBe('שלום');
  press('ArrowRight', { shiftKey: true });
  expect(object.getSelectedText()).toBe('שלו');
  press('ArrowLeft');
  expect([object.selectionStart, object.selectionEnd]).toEqual([3, 3]);
  press('ArrowLeft', { ctrlKey: true });
  press('ArrowLeft', { ctrlKey: true });
  expect(object.selectionStart).toBe(9);
  press('ArrowRight', { ctrlKey: true });
  expect(object.selectionStart).toBe(5);
});

test('the marks over letters of both directions lie on these letters', async () => {
  const { object } = await editing('abc שלום');
  const filled: number[][] = [];
  const context = { fillRect: (...box: number[]) => filled.push(box) } as unknown as CanvasRenderingContext2D;
  const marks = (selectionStart: number, selectionEnd: number) => {
    filled.length = 0;
    const boundaries = object._getCursorBoundaries(selectionStart, true);
    object._renderSelection(context, { selectionStart, selectionEnd }, boundaries);
    return filled.map(([left, , width]) => [left! + object.width / 2, width!].map(Math.round));
  };
  const [, , , , ...hebrew] = object.__charBounds[0]!;
  const [first, second] = hebrew as [(typeof hebrew)[0], (typeof hebrew)[0]];
  expect(marks(4, 6)).toEqual([[second.left, first.width + second.width].map(Math.round)]);
  expect(marks(2, 5)).toHaveLength(2);
});

test('from line to line the cursor keeps its place on the page', async () => {
  const { object, caret, press } = await editing('abcdefgh\nשלום עולם');
  Object.assign(object, { selectionStart: 1, selectionEnd: 1 });
  const before = caret();
  press('ArrowDown');
  expect(object.selectionStart).toBeGreaterThan(15);
  expect(Math.abs(caret() - before)).toBeLessThan(9);
});
