import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import type { SceneCanvas, TextPathOption } from '../contracts.ts';
import { showPathGuide } from '../guides/path-guide.ts';
import { Gradient, type Path, Point, type Textbox } from '../scene.ts';
import type { CurvedText } from './curved-text.ts';
import { textPathData } from './text-path-data.ts';
import type { TextPath } from './text-path.ts';

const FONT = { fontFamily: 'DejaVu Sans', fontSize: 40 };
const curved = (more: object = {}) =>
  textbox({ type: 'curvedText', text: 'ABCDE', radius: 120, spacing: 5, ...FONT, ...more });
const drawn = async (record: object) => (await drawPage([record as never])).canvas;
const only = <Kind>(canvas: SceneCanvas) => canvas.getObjects()[0] as unknown as Kind;
const words = (text: CurvedText) => text.letters.map((letter) => letter.text).join('');

test.each([false, true])(
  'the letters run round a circle from their first place on; reversed %s',
  async (reverse) => {
    const { letters, width, height, radius, spacing } = only<CurvedText>(await drawn(curved({ reverse })));
    const length = letters.reduce((sum, letter) => sum + letter.width + spacing, -spacing);
    const start = ((reverse ? 1 : -1) * length) / 2 / radius;
    const side = reverse ? -1 : 1;
    const x = side * Math.sin(start) * radius;
    const y = -side * Math.cos(start) * radius;
    const centre = { x: x - letters[0]!.left, y: y - letters[0]!.top };
    for (const letter of letters) {
      const distance = Math.hypot(letter.left + centre.x, letter.top + centre.y);
      expect(distance).toBeCloseTo(radius, 3);
    }
    expect(letters[0]!.angle * side).toBeLessThan(0);
    expect(letters[2]!.angle).toBeCloseTo(0, 0);
    expect(Math.abs(centre.x)).toBeLessThan(1);
    expect([width, height].every((size) => size > 40 && size < 240)).toBe(true);
  },
);

test.each([false, true])(
  'a text that is put on an arch has its kerned widths on the line that it stands on; reversed %s',
  async (reverse) => {
    const look = { text: 'AVATAR', fontFamily: 'Liberation Serif, Times New Roman, serif', fontSize: 40 };
    const canvas = await drawn(textbox({ ...look, width: 390 }));
    const flat = only<Textbox>(canvas);
    const widths = flat.__charBounds[0]!.slice(0, -1).map(({ left, width }) => left + width / 2);
    const curve = (await flat.toCurvedText(canvas, { radius: 150, spacing: 0 })) as unknown as CurvedText;
    curve.set('reverse', reverse);
    const feet = curve.letters.map((letter) =>
      new Point(0, letter.height * (0.5 - 0.222)).transform(letter.calcOwnMatrix()).subtract(curve.hub),
    );
    const along = feet.map(({ x, y }) => Math.atan2(x, reverse ? y : -y) * Math.hypot(x, y));
    along.forEach((place, at) => expect(place - along[0]!).toBeCloseTo(widths[at]! - widths[0]!, 1));
  },
);

test.each([
  ['STRAIGHT', 'same', 'baseline'],
  ['smallToLarge', 'grows', 'baseline'],
  ['largeToSmallTop', 'shrinks', 'top'],
  ['largeToSmallBottom', 'shrinks', 'baseline'],
  ['distort', 'grows', 'baseline'],
])('letters in a line: %s', async (effect, size, level) => {
  const look = { effect, smallFont: 20, largeFont: 60, qtvStyles: { distortLean: 50 } };
  const { letters } = only<CurvedText>(await drawn(curved(look)));
  const [first, , , , last] = letters as [CurvedText['letters'][0], ...CurvedText['letters']];
  const ratio = last!.fontSize / first.fontSize;
  expect(ratio > 1.2 ? 'grows' : ratio < 0.8 ? 'shrinks' : 'same').toBe(size);
  const levels = letters.map(({ top, height }) => (level === 'top' ? top : top + height * 0.778));
  for (const each of levels) expect(each).toBeCloseTo(levels[0]!, 3);
});

test('a bulge is largest in its middle; an effect nobody knows is the arch', async () => {
  const sizes = async (effect: string) =>
    only<CurvedText>(await drawn(curved({ effect }))).letters.map(({ fontSize }) => Math.round(fontSize));
  expect(await sizes('bulge')).toEqual([10, 24, 30, 24, 10]);
  expect(await sizes('constructor')).toEqual([40, 40, 40, 40, 40]);
});

test('the letters follow the text, its bend and the styles of its first line', async () => {
  const canvas = await drawn(curved());
  const text = only<CurvedText>(canvas);
  text.setText('ABC');
  expect(words(text)).toBe('ABC');
  text.styles = { 0: { 1: { fill: '#ff0000', fontSize: 80 } } };
  text.setText('A👩‍👩‍👧C\nD');
  expect(words(text)).toBe('A👩‍👩‍👧C D');
  expect(text.letters.map(({ fontSize }) => fontSize)).toEqual([40, 80, 40, 40, 40]);
  const { width } = text;
  text.set('spacing', 30);
  expect(text.width).toBeGreaterThan(width + 20);
  text.setText('');
  canvas.renderAll();
  expect([words(text), text.width > 0]).toEqual(['', true]);
});

test.each([
  ['curved', false],
  ['curved', true],
  ['smallToLarge', false],
])(
  'lines that stay lines each have a curve of their own, in order: %s, reversed %s',
  async (effect, reverse) => {
    const look = { text: 'ABCDE\nFG', effect, reverse, qtvStyles: { curvedLines: true } };
    const text = only<CurvedText>(await drawn(curved(look)));
    const first = text.letters.slice(0, 5);
    const second = text.letters.slice(6);
    const middle = (letters: typeof first, axis: 'x' | 'y') =>
      letters.reduce((sum, letter) => sum + letter.getRelativeCenterPoint()[axis], 0) / letters.length;
    expect(words(text)).toBe('ABCDE FG');
    expect(middle(second, 'y') - middle(first, 'y')).toBeGreaterThan(20);
    expect(Math.abs(middle(second, 'x') - middle(first, 'x'))).toBeLessThan(15);
    expect(text.width).toBeLessThan(260);
  },
);

test('a curved text is stored with its bend, and found where its record had its middle', async () => {
  const canvas = await drawn(curved({ left: 100, top: 80, width: 200, height: 100, range: 5, angle: 90 }));
  const text = only<CurvedText>(canvas);
  const { x, y } = text.getCenterPoint();
  expect([x, y].map(Math.round)).toEqual([50, 180]);
  const record = text.toObject();
  expect(record).toMatchObject({
    type: 'curvedText',
    radius: 120,
    spacing: 5,
    reverse: false,
    effect: 'curved',
    range: 5,
    smallFont: 10,
    largeFont: 30,
  });
  expect(record).not.toHaveProperty('letters');
  expect((await text.clone()).toObject()).toEqual(record);
});

test('what is taken apart are plain texts, each with its part of the paint', async () => {
  const text = only<CurvedText>(await drawn(curved({ effect: 'straight' })));
  text.fill = new Gradient<'linear'>({
    coords: { x1: 0, y1: 0, x2: text.width, y2: 0 },
    colorStops: [{ offset: 0, color: '#000000' }],
  });
  const { objects } = text.toLetters();
  expect(objects.map((letter) => letter.text).join('')).toBe('ABCDE');
  expect(objects[0]).toMatchObject({ originX: 'center', fontSize: 40, angle: 0 });
  const starts = objects.map((letter, index) => {
    const { coords, offsetX } = letter.fill as Gradient<'linear'>;
    return Number(letter.left) - text.letters[index]!.width / 2 + offsetX + coords.x1;
  });
  for (const start of starts) expect(start).toBeCloseTo(-text.width / 2, 3);
});

const path = {
  type: 'path',
  fill: '',
  path: [
    ['M', -100, 0],
    ['Q', 0, -100, 100, 0],
  ],
};
const option: TextPathOption = {
  type: 'wave',
  widthOfTextPath: 300,
  heightOfTextPath: 300,
  pathAlign: 'center',
};

test('a text is bent and straightened in its place', async () => {
  const shared = {
    id: 'headline',
    fill: '#ff0000',
    qtvStyles: { color: '#ff0000' },
    qtvName: 'Headline',
    opacity: 0.5,
  };
  const clipPath = rectangle({ id: 'mask' });
  const { canvas } = await drawPage([
    rectangle(),
    textbox({ ...FONT, ...shared, clipPath }),
    rectangle({ id: 'top' }),
  ]);
  const text = () => canvas.getObjects()[1]!;
  const curve = await text().toCurvedText(canvas, { radius: 90, spacing: 3 });
  expect(curve.toObject()).toMatchObject({
    ...shared,
    type: 'curvedText',
    text: 'Hello',
    radius: 90,
    spacing: 3,
  });
  expect([canvas.getObjects().length, canvas.getActiveObject()]).toEqual([3, text()]);
  const along = (await text().toTextPath(canvas, option, false)) as unknown as TextPath;
  expect(along.toObject()).toMatchObject({
    ...shared,
    type: 'textPath',
    pathAlign: 'center',
    pathSide: 'left',
  });
  expect([along.path!.path.length, canvas.getActiveObject()]).toEqual([3, undefined]);
  along.set({ pathStartOffset: 7, pathSide: 'right' });
  along.setPathOfText(canvas, { ...option, type: 'circle', pathAlign: 'baseline' });
  expect(along).toMatchObject({ pathAlign: 'center', pathStartOffset: 7, pathSide: 'right' });
  const straight = (await text().toTextbox(canvas)) as unknown as Textbox;
  expect(straight.toObject()).toMatchObject({
    ...shared,
    type: 'textbox',
    text: 'Hello',
    clipPath: { id: 'mask' },
  });
  expect(straight.path).toBeUndefined();
  canvas.renderAll();
});

test('a text that left the page while it was converted is not brought back', async () => {
  const canvas = await drawn(textbox());
  const conversion = only<Textbox>(canvas).toCurvedText(canvas, { radius: 90, spacing: 3 });
  canvas.clear();
  expect((await conversion).type).toBe('curvedText');
  expect(canvas.getObjects()).toEqual([]);
});

test('turning an object by an angle leaves its middle and its origin', async () => {
  const object = only<CurvedText>(await drawn(rectangle()));
  expect(object.setAngle(30)).toBe(object);
  expect(object).toMatchObject({ angle: 30, originX: 'left', originY: 'top' });
  expect(object.getCenterPoint()).toMatchObject({ x: 60, y: 45 });
});

test('lines for a text to run along', () => {
  const data = (more: object) => textPathData({ ...option, ...more } as TextPathOption, 1000);
  expect(data({ type: 'circle', pathRadius: 20 })).toBe(
    'M0,200 C-110.45695,200 -200,110.45695 -200,0 -200,-110.45695 -110.45695,-200 0,-200 110.45695,-200 200,-110.45695 200,0 200,110.45695 110.45695,200 0,200',
  );
  expect(data({ pathHeightRadius: 10 })).toBe('M -150 0 C -75 -30 -75 -30 0 0 C 75 30 75 30 150 0');
  const pathAnchors = [-100, 0, 0, -50, 100, 0];
  expect(data({ type: 'custom', pathAnchors })).toBe('M -100 0 Q 0 -100 100 0');
  expect(data({ type: 'custom', pathAnchors: pathAnchors.slice(1) })).toBe('M -150 0 Q 0 0 150 0');
  expect(data({ type: 'spiral' })).toBe('');
});

const along = (more: object = {}) => textbox({ type: 'textPath', text: 'On a line', path, ...FONT, ...more });

test('the path is measured from the middle of the text, and the box holds all letters', async () => {
  const canvas = await drawn(
    along({ left: 200, top: 150, originX: 'center', originY: 'center', text: 'MMMM', fontSize: 30 }),
  );
  const text = only<TextPath>(canvas);
  const { left, top, width, height } = text.getBoundingRect();
  expect([left + width / 2, top + height / 2]).toEqual([200, 150]);
  expect(height).toBeLessThan(180);
  const { data } = canvas.getContext().getImageData(0, 0, 400, 300);
  const inked = Array.from({ length: 400 * 300 }, (_, index) => index).filter(
    (index) => data[index * 4]! < 128,
  );
  expect(Math.max(...inked.map((index) => Math.floor(index / 400)))).toBeLessThan(155);
  expect(
    inked.every((index) => index % 400 >= left && index % 400 <= left + width && index / 400 >= top),
  ).toBe(true);
});

test.each([
  ['a line', 'M -60 0 Q 0 0 60 0', 'left'],
  ['a line from its middle on', 'M -60 0 Q 0 0 60 0', 'center'],
  ['a wave', 'M -60 0 C -30 -30 -30 -30 0 0 C 30 30 30 30 60 0', 'left'],
  ['a wave to its end', 'M -60 0 C -30 -30 -30 -30 0 0 C 30 30 30 30 60 0', 'right'],
])('a text that is longer than its path goes straight on: %s', async (_name, data, textAlign) => {
  const longer = along({ text: 'Happy Birthday', path: { type: 'path', path: data }, textAlign });
  const text = only<TextPath>(await drawn(longer));
  const places = text.__charBounds[0]!.slice(0, -1).map(({ renderLeft }) => renderLeft!);
  expect(places).toEqual(places.toSorted((one, other) => one - other));
  expect(places.at(-1)! - places[0]!).toBeGreaterThan(200);
});

test('the line that is shown while a text is moved lies under its letters', async () => {
  const canvas = await drawn(along({ left: 200, top: 150, originX: 'center', originY: 'center', angle: 90 }));
  canvas.setActiveObject(canvas.getObjects()[0]!);
  showPathGuide(canvas, true);
  const guide = canvas.getObjects()[1] as Path;
  const { x, y } = new Point(-100, 0).subtract(guide.pathOffset).transform(guide.calcTransformMatrix());
  expect([x, y].map(Math.round)).toEqual([200, 50]);
});

test.each([
  ['nothing', []],
  [
    'a point',
    [
      ['M', 0, 0],
      ['Q', 0, 0, 0, 0],
    ],
  ],
])('a path of %s leaves the text in a straight line', async (_name, points) => {
  const text = only<TextPath>(await drawn(along({ path: { ...path, path: points } })));
  expect(text.path).toBeUndefined();
  expect(text.width).toBeGreaterThan(100);
});

test('a path that ends in a point is followed up to there', async () => {
  const points = [
    ['M', 0, 0],
    ['L', 50, 0],
    ['Q', 50, 0, 50, 0],
  ];
  expect(only<TextPath>(await drawn(along({ path: { ...path, path: points } }))).path!.path).toHaveLength(2);
});

test('a text on a path is stored as it was', async () => {
  const stored = along({
    pathAlign: 'baseline',
    pathSide: 'left',
    pathStartOffset: 0,
    minWidth: 20,
    splitByGrapheme: false,
  });
  const text = only<TextPath>(await drawn(stored));
  const record = text.toObject();
  const { path: line, ...rest } = stored as Record<string, unknown>;
  expect(record).toMatchObject({
    ...rest,
    left: record.left,
    top: record.top,
    width: record.width,
    height: record.height,
  });
  expect(record.path.path).toEqual((line as Path).path);
  expect((await text.clone()).toObject()).toEqual(record);
});

test('the cursor stands between the letters on the path, and a press finds its place there', async () => {
  const canvas = await drawn(
    along({ left: 200, top: 150, originX: 'center', originY: 'center', pathAlign: 'center' }),
  );
  const text = only<TextPath>(canvas);
  canvas.setActiveObject(text);
  text.enterEditing();
  const { renderLeft, renderTop } = text.__charBounds[0]![3]!;
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  const press = (offset: number) =>
    new MouseEvent('mousedown', {
      clientX: left + 200 + renderLeft! + offset,
      clientY: top + 150 + renderTop!,
    });
  expect([-3, 3].map((offset) => text.getSelectionStartFromPointer(press(offset)))).toEqual([3, 4]);
  text.setSelectionStart(3);
  text.setSelectionEnd(4);
  text.renderCursorOrSelection();
  const x = Math.round(200 + renderLeft!);
  const y = Math.round(150 + renderTop! - 10);
  expect(canvas.contextTop.getImageData(x, y, 1, 1).data[3]).toBeGreaterThan(0);
  text.exitEditing();
  expect(pixel(canvas, 5, 5)).toEqual([255, 255, 255, 255]);
});
