import { expect, test } from 'vitest';
import { fitSavedObjects, fitTemplate, templateToObjects, type TemplateElement } from './text-template.ts';
import { fitToPage, groundColour } from './whole-page.ts';

const convert = (element: Partial<TemplateElement>, placement = {}) =>
  templateToObjects(
    { elements: [{ kind: 'rect', x: 0, y: 0, width: 100, height: 20, ...element }] },
    { ...placement, newId: () => 'new', family: (font) => `family of ${font}` },
  )[0]!;

test('an element keeps its centre when it is turned, and takes the size of its page', () => {
  const turned = convert({ rotation: 90 });
  expect([turned.left, turned.top]).toEqual([expect.closeTo(60), expect.closeTo(-40)]);
  const placed = convert({ x: 10, radius: 3 }, { scale: 2, left: 5, top: 7 });
  expect(placed).toMatchObject({ id: 'new', left: 25, top: 7, width: 200, height: 40, rx: 6 });
});

test('texts are boxes or bent, in the family of their font', () => {
  const text = { kind: 'text', text: 'Hi', font: 'lora', size: 12, color: '#ff0000', letterSpacing: 50 };
  expect(convert(text, { scale: 2 })).toMatchObject({
    type: 'textbox',
    fontFamily: 'family of lora',
    fontSize: 24,
    charSpacing: 50,
    fill: '#ff0000',
    width: 200,
    strokeWidth: 0,
    qtvStyles: { color: '#ff0000' },
  });
  const curve = { radius: 50, spacing: 5, reverse: true };
  expect(convert({ ...text, curve }, { scale: 2 })).toMatchObject({
    type: 'curvedText',
    radius: 100,
    spacing: 10,
    reverse: true,
    width: 200,
    height: 40,
  });
});

test('strokes and shadows grow with their element', () => {
  const shadow = { color: '#000000', angle: 45, distance: 10, blur: 4 };
  const stroke = { color: '#00ff00', width: 3 };
  expect(convert({ shadow, stroke }, { scale: 2 })).toMatchObject({
    strokeWidth: 6,
    paintFirst: 'fill',
    shadow: { blur: 8, offsetX: 14, offsetY: 14 },
    qtvStyles: { strokeValue: 6, shadowDistance: 20, shadowAngle: 45 },
  });
});

test('a gradient has its stops in order, and a plain colour to go back to', () => {
  const stops = [
    { pos: 100, color: 'c' },
    { pos: 0, color: 'a' },
    { pos: 50, color: 'b' },
  ];
  expect(convert({ gradient: { angle: 180, stops }, fill: null })).toMatchObject({
    fill: {
      coords: { x1: 0, y1: 10, x2: 100, y2: 10 },
      colorStops: [{ offset: 0 }, { offset: 0.5 }, { offset: 1 }],
    },
    qtvStyles: {
      gradientStartColor: 'a',
      gradientMiddleColor: 'b',
      gradientEndColor: 'c',
      qtvFillBefore: '#000000',
    },
  });
});

test('what is no rectangle is drawn as a path; a hollow shape is picked by its outline', () => {
  const corners = (element: Partial<TemplateElement>) => (convert(element).path as unknown[]).length - 1;
  expect([corners({ kind: 'star' }), corners({ kind: 'seal', points: 24, inner: 0.9 })]).toEqual([10, 48]);
  expect(corners({ kind: 'heart' })).toBe(7);
  expect(convert({ kind: 'shield' })).toMatchObject({ fill: 'transparent', perPixelTargetFind: true });
});

test('templates take a share of the page, kept elements as much as they had', () => {
  const page = { width: 1000, height: 1000 };
  expect(fitTemplate({ width: 100, height: 200 }, page, 0.8)).toEqual({ scale: 4, left: 300, top: 100 });
  const from = { width: 500, height: 500 };
  expect(fitSavedObjects({ width: 100, height: 50 }, from, page)).toEqual({ scale: 2, left: 400, top: 450 });
  expect(fitSavedObjects({ width: 1000, height: 10 }, from, page).scale).toBe(0.95);
});

const size = { width: 100, height: 100 };
const ground = { kind: 'rect', x: 0, y: 0, ...size, fill: '#00ff00' };

test.each([
  ['a plain colour', ground, '#00ff00'],
  ['a gradient', { ...ground, gradient: { angle: 0, stops: [] } }, undefined],
  ['a colour that shows what is below', { ...ground, opacity: 0.5 }, undefined],
  ['a part of the page', { ...ground, width: 50 }, undefined],
])('a page can have its ground as its own colour, where that is %s', (_, first, colour) => {
  expect(groundColour({ size, fills: true, elements: [first] })).toBe(colour);
});

test('on a taller page a drawing stands on the foot, what ends at an edge reaches over that of the page, and no more comes along', () => {
  const stem = { kind: 'rect', x: 40, y: 60, width: 10, height: 40, inDrawing: true as const };
  const word = { ...stem, kind: 'text', y: 20, inDrawing: undefined };
  const band = { ...stem, x: 0, y: 80, width: 100, height: 20, inDrawing: undefined };
  const template = { size, fills: true, elements: [ground, stem, { ...stem, x: 120 }, word, band] };
  expect(fitToPage(template, { width: 200, height: 300 }, 10).elements).toMatchObject([
    { x: -5, y: -30, width: 110, height: 160 },
    { x: 40, y: 85, width: 10, height: 45 },
    { x: 40, y: 20, width: 10, height: 40 },
    { x: -5, y: 80, width: 110, height: 50 },
  ]);
  expect(fitToPage(template, { width: 300, height: 200 }, 10).elements).toHaveLength(5);
});
