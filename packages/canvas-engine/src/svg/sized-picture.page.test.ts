import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle } from '../../testing/page.ts';
import { FabricImage, type Pattern } from '../scene.ts';
import { isSvgUrl, svgText } from './svg-text.ts';

const svg = (attributes: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" ${attributes}><rect width="999" height="999" fill="#00ff00"/></svg>`)}`;
const UNSIZED = svg('viewBox="0 0 200 100"');
const picture = (more: object) =>
  rectangle({ type: 'image', src: UNSIZED, left: 0, top: 0, width: 300, height: 150, ...more });

test('an SVG picture without a size of its own takes that of its view box, looks as before and keeps its address', async () => {
  const { canvas } = await drawPage([picture({})]);
  const [object] = canvas.getObjects();
  expect(object).toMatchObject({ width: 200, height: 100, scaleX: 1.5, scaleY: 1.5 });
  expect(pixel(canvas, 295, 145)).toEqual([0, 255, 0, 255]);
  expect(object!.toObject().src).toBe(UNSIZED);
  expect(canvas.toSVG()).not.toContain('blob:');
});

test.each([
  ['cropped', { cropX: 10 }],
  ['sized by itself', { src: svg('width="300" height="150"') }],
  ['missing', { src: '/none.svg' }],
])('an SVG picture keeps its stored size when it is %s', async (_name, more) => {
  const { canvas } = await drawPage([picture(more)]);
  const { src = UNSIZED } = more as { src?: string };
  expect(canvas.getObjects()[0]!.toObject()).toMatchObject({ width: 300, height: 150, scaleX: 1 });
  expect(canvas.getObjects()[0]!.toObject().src).toContain(src);
});

test('an SVG picture with another document inside leaves the page readable', async () => {
  const foreign = svg('viewBox="0 0 200 100"').replace('%3Crect', '%3CforeignObject/%3E%3Crect');
  const { canvas } = await drawPage([picture({ src: foreign })]);
  expect(pixel(canvas, 295, 145)).toEqual([0, 255, 0, 255]);
  expect(canvas.getObjects()[0]!.toObject().src).toBe(foreign);
});

test('a picture that is loaded later, and one in a pattern, are treated alike', async () => {
  const loaded = await FabricImage.fromURL(UNSIZED);
  await loaded.setSrc(svg('viewBox="0 0 40 80"'));
  expect(loaded.getSrc()).toBe(svg('viewBox="0 0 40 80"'));
  expect((loaded.getElement() as HTMLImageElement).naturalHeight).toBe(80);
  const { canvas } = await drawPage([
    rectangle({ fill: { type: 'pattern', source: UNSIZED, repeat: 'repeat' } }),
  ]);
  const fill = canvas.getObjects()[0]!.fill as Pattern;
  expect((fill.source as HTMLImageElement).naturalWidth).toBe(200);
  expect(fill.toObject().source).toBe(UNSIZED);
});

test('an SVG is told by its address and read from it', async () => {
  const yes = ['pellu://vault/assets/shapes/a.svg', '/a.SVG?v=2', 'data:image/svg+xml;base64,AA'];
  const no = ['/a.svg.png', 'data:image/png;base64,.svg', ''];
  expect([...yes, ...no].map(isSvgUrl)).toEqual([true, true, true, false, false, false]);
  const text = '<svg width="50%">é</svg>';
  const bytes = String.fromCharCode(...new TextEncoder().encode(text));
  expect(await svgText(`data:image/svg+xml;base64,${btoa(bytes)}`)).toBe(text);
  expect(await svgText(`data:image/svg+xml,${text}`)).toBe(text);
  expect(await svgText('data:image/svg+xml;base64,%%%')).toBeUndefined();
});
