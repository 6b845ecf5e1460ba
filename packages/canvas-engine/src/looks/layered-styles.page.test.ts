import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import { difference } from '../../testing/svg.ts';
import type { SceneCanvas } from '../contracts.ts';
import { stylePasses, withProps } from './style-passes.ts';
import { textBoxOf, textBoxSvg } from './text-box.ts';

const drawn = async (record: object) => (await drawPage([record as never])).canvas;
const only = (canvas: SceneCanvas) => canvas.getObjects()[0]!;
const box = (textBox: object, more: object = {}) =>
  textbox({ text: ' ', left: 100, top: 100, width: 200, qtvStyles: { textBox }, ...more });

test('an object is drawn over its shadows in order, its glow twice, then its outlines from the widest on', async () => {
  const qtvStyles = {
    shadowLayers: [
      { angle: 45, distance: 10, blur: 3 },
      { enabled: false },
      { x: 1, color: '#00ff00', opacity: 0.25 },
    ],
    glow: { size: 20 },
    strokeLayers: [
      { width: 4 },
      { width: 10, color: '#111111' },
      { width: 0 },
      null,
      { width: 6, opacity: 0.5 },
    ],
  };
  const object = only(await drawn(rectangle({ strokeWidth: 2, qtvStyles })));
  const passes = stylePasses(object);
  const pinned = { originX: 'center', originY: 'center', left: 61, top: 46 };
  const glow = {
    ...pinned,
    shadow: { color: '#ffffff', blur: 20 },
    fill: '#ffffff',
    stroke: '#ffffff',
    strokeWidth: 10,
  };
  const outline = { ...pinned, fill: 'rgba(0,0,0,0)', paintFirst: 'stroke', shadow: null };
  expect(passes).toMatchObject([
    { shadow: { color: '#000000', blur: 3, offsetX: 7, offsetY: 7 } },
    { shadow: { color: 'rgba(0, 255, 0, 0.25)', offsetX: 1, offsetY: 0 } },
    glow,
    glow,
    { ...outline, strokeWidth: 10, stroke: '#111111' },
    { ...outline, strokeWidth: 6, stroke: 'rgba(0, 0, 0, 0.5)' },
    { ...outline, strokeWidth: 4, stroke: '#000000' },
  ]);
  const before = object.toObject();
  expect(() => withProps(object, passes[4]!, () => expect.fail('drawing failed'))).toThrow('drawing failed');
  expect(object.toObject()).toEqual(before);
});

test.each([
  undefined,
  {},
  { glow: { size: 0 } },
  { glow: { size: 9, enabled: false } },
  { strokeLayers: 'x' },
])('an object without usable layers is drawn once: %j', async (qtvStyles) =>
  expect(stylePasses(only(await drawn(rectangle({ qtvStyles }))))).toEqual([]),
);

test.each([
  [
    'half seen through, grown by parts of the letters',
    { color: '#ff0000', opacity: 0.5 },
    [88, 94, 312],
    [255, 127, 127],
  ],
  ['with a border alone', { color: '', border: 0.5, padX: 0, padY: 0 }, [90, 90, 310], [0, 0, 0]],
])('a box behind a text: %s', async (_name, look, [left, top, right], colour) => {
  const canvas = await drawn(box(look, { fontSize: 40 }));
  const isBox = ([x, y]: number[]) => Math.abs(pixel(canvas, x!, y!)[1]! - colour[1]!) < 3;
  const inside = [
    [left!, 110],
    [right! - 1, 110],
    [200, top!],
  ];
  const outside = [
    [left! - 2, 110],
    [right! + 1, 110],
    [200, top! - 4],
  ];
  expect([...inside, ...outside].map(isBox)).toEqual([true, true, true, false, false, false]);
});

test('what a box is made of', async () => {
  const objects = [
    { color: '', border: 0 },
    { color: '#fff', enabled: false },
    { color: '#123456', padX: -1, padY: 'x', opacity: 7 },
  ];
  const [none, off, given] = await Promise.all(
    objects.map(async (look) => textBoxOf(only(await drawn(box(look))))),
  );
  expect([none, off]).toEqual([undefined, undefined]);
  expect(given).toEqual({
    color: '#123456',
    padX: 0,
    padY: 0.15,
    opacity: 1,
    radius: 0,
    border: 0,
    borderColor: '#123456',
    enabled: true,
  });
});

test('an SVG gets the same box', async () => {
  const look = { color: '#00aa00', opacity: 0.5, radius: 10, border: 0.2, borderColor: '#000000' };
  const canvas = await drawn(box(look, { angle: 10, opacity: 0.8, scaleX: 1.2 }));
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300"><rect width="400" height="300" fill="#fff"/>${textBoxSvg(only(canvas))}</svg>`;
  const picture = Object.assign(new Image(), { src: `data:image/svg+xml,${encodeURIComponent(svg)}` });
  await picture.decode();
  const context = Object.assign(document.createElement('canvas'), { width: 400, height: 300 }).getContext(
    '2d',
  )!;
  context.drawImage(picture, 0, 0);
  expect(difference(context, canvas.getContext())).toBeLessThan(0.1);
  expect(textBoxSvg(only(await drawn(textbox())))).toBe('');
});

const group = (member: object, more: object = {}) =>
  rectangle({
    type: 'group',
    left: 100,
    top: 100,
    objects: [rectangle({ left: -50, top: -25, ...member })],
    ...more,
  });

test('looks reach out of a group, whose mask still cuts', async () => {
  const qtvStyles = { strokeLayers: [{ width: 40, color: '#00ff00' }] };
  const free = await drawn(group({ qtvStyles }));
  expect(pixel(free, 90, 125)).toEqual([0, 255, 0, 255]);
  const clipPath = rectangle({ left: -50, top: -25, width: 50 });
  const shadow = { color: '#000000', offsetX: 9, offsetY: 9, blur: 0 };
  const cut = await drawn(group({ qtvStyles, shadow }, { clipPath }));
  expect([120, 180].map((x) => pixel(cut, x, 125)[0])).toEqual([255, 255]);
  expect([120, 180].map((x) => pixel(cut, x, 125)[1])).toEqual([0, 255]);
});

const outline = { left: 10, top: 20, fill: '', stroke: '#ff0000', strokeWidth: 10 };

test.each([
  [
    'below an outline alone',
    rectangle({ ...outline, shadow: { color: '#000', offsetX: 20, offsetY: 20 } }),
    [35, 60],
  ],
  [
    'below an outline, as an extra one',
    rectangle({ ...outline, qtvStyles: { shadowLayers: [{ x: 20, y: 20 }] } }),
    [35, 60],
  ],
  ['from beside the page', rectangle({ left: -110, shadow: { color: '#000', offsetX: 60 } }), [20, 45]],
  ['out of a group', group({ shadow: { color: '#000', blur: 20 } }), [96, 125]],
])('a shadow is seen %s', async (_name, record, [x, y]) => {
  expect(pixel(await drawn(record), x!, y!)[0]).toBeLessThan(200);
});

const farShadow = { shadowLayers: [{ y: 40 }] };
test.each<[string, object, [number, number]]>([
  [
    'a shadow along the short side',
    { width: 20, height: 20, angle: 90, scaleX: 2, scaleY: 4, left: 200, qtvStyles: farShadow },
    [160, 215],
  ],
  [
    'the border of a box',
    { left: 100, top: 100, qtvStyles: { textBox: { border: 2, padX: 0, padY: 0 } } },
    [88, 125],
  ],
  [
    "a member's shadow",
    group(
      { shadow: { color: '#000000', offsetX: 0, offsetY: 120, blur: 0 } },
      { qtvStyles: { glow: { size: 1 } } },
    ),
    [150, 260],
  ],
])('what can be seen through is whole: %s', async (_name, look, [x, y]) =>
  expect(pixel(await drawn(rectangle({ ...look, opacity: 0.5 })), x, y)[0]).toBeLessThan(200),
);

test.each(['textbox', 'curvedText'])(
  'a letter keeps its own outline beside those that can be seen through: %s',
  async (type) => {
    const outline = { fill: '', stroke: 'rgba(0,0,0,0.5)', strokeWidth: 20, fontSize: 80 };
    const styles = { 0: { 1: { stroke: '#ff0000' } } };
    const canvas = await drawn(textbox({ type, left: 60, width: 300, ...outline, styles }));
    const { data } = canvas.getContext().getImageData(0, 0, 400, 300);
    expect(data.some((red, at) => at % 4 === 0 && red === 255 && data[at + 1] === 0)).toBe(true);
  },
);

test.each([{}, { glow: { size: 5 } }])(
  'a shadow falls behind all parts of its object: %j',
  async (qtvStyles) => {
    const objects = [rectangle({ left: -50, top: -25 }), rectangle({ left: 0, top: -25, width: 50 })];
    const shadow = { color: '#000000', offsetX: -20, offsetY: 0, blur: 0 };
    const canvas = await drawn(group({}, { objects, shadow, qtvStyles }));
    expect([90, 140].map((x) => pixel(canvas, x, 125)[0])).toEqual([0, 255]);
  },
);

test('the first outline and the first shadow have an opacity too, on the canvas and in SVG', async () => {
  const qtvStyles = {
    strokeColor: '#0000ff',
    strokeOpacity: 0.5,
    shadowColor: '#000000',
    shadowOpacity: 0.2,
  };
  const shadow = { color: '#000000', blur: 0, offsetX: 40, offsetY: 40 };
  const canvas = await drawn(rectangle({ stroke: '#0000ff', strokeWidth: 20, shadow, left: 40, qtvStyles }));
  expect(pixel(canvas, 45, 50)).toEqual([127, 127, 255, 255]);
  expect(pixel(canvas, 150, 120)[0]).toBeGreaterThan(200);
  expect(canvas.toSVG()).toMatch(/stroke: rgb\(0,0,255\); stroke-opacity: 0\.5;/);
  expect(canvas.toSVG()).toMatch(/flood-opacity="0\.2"/);
  expect(only(canvas).toObject()).toMatchObject({ stroke: '#0000ff', shadow: { color: '#000000' } });
});

test.each([
  rectangle({ qtvStyles: null }),
  rectangle({ qtvStyles: { textBox: 5, glow: 'x', shadowLayers: {}, strokeColor: 3, strokeOpacity: 0 } }),
  textbox({
    qtvStyles: {
      textBox: { color: 5, border: 'x' },
      strokeLayers: [5, { width: '8', color: 7, opacity: 'x' }],
    },
  }),
  textbox({
    qtvStyles: { glow: { size: 9, color: 5, opacity: 0.5 }, shadowLayers: [{ color: [], angle: 'x' }] },
  }),
  textbox({ type: 'curvedText', effect: 5, radius: null, spacing: 'x', smallFont: null, styles: null }),
  textbox({ type: 'curvedText', fill: { type: 'pattern', source: picture(2, 2), repeat: 'x' } }),
  textbox({ type: 'curvedText', effect: 'bulge', smallFont: '10', fontSize: 0, qtvStyles: [] }),
])('a record with anything in it is drawn, and saved without a wrong number: %j', async (record) => {
  const canvas = await drawn(record);
  const { left, top, width, height } = only(canvas);
  expect([left, top, width, height].every(Number.isFinite)).toBe(true);
  expect(canvas.toSVG()).not.toContain('NaN');
});
