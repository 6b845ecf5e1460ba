import type { SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage, IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { png } from '../pictures.fixture.ts';
import { Bending } from './bending.ts';
import { OpenGroups } from './open-groups.ts';
import { TextSizes } from './text-size.ts';
import { Masks } from './masks.ts';
import { Choosing } from './choosing.ts';
import { Outlines } from './outlines.ts';
import { PagePictures } from './pictures.ts';
import { Lines } from './lines.ts';
import { Placing } from './placing.ts';
import { PageClipboard } from './clipboard.ts';
import { Words } from './words.ts';

const PICTURE = {
  type: 'image',
  qtvElementType: 'image',
  src: png(400, 200),
  width: 400,
  height: 200,
  left: 5,
  top: 5,
};

const page = () =>
  board([
    box('m', { left: 100, top: 100, width: 100, height: 100 }),
    { ...PICTURE, id: 'p' },
    words('t', 'Hi'),
    { ...PICTURE, id: 'q' },
  ]);

test('a picture covers its mask right above it, and a second one takes its place', async () => {
  const { bridge, ids } = await page();
  await bridge.use(Masks).maskImage('m', 'q');
  const picture = bridge.find('q')!;
  expect([picture.scaleX, picture.left, picture.top, ids()]).toEqual([0.5, 100, 100, ['m', 'q', 'p', 't']]);
  expect(bridge.selection()!.mask).toMatchObject({ role: 'image', clippedTo: { id: 'm' } });
  await bridge.use(Masks).maskImage('m', 'p');
  expect([picture.clipPath, picture.scaleX]).toEqual([undefined, 0.5]);
  expect(bridge.use(Masks).readMask(bridge.find('m')!)).toMatchObject({ role: 'mask', filled: { id: 'p' } });
  await bridge.undo();
  expect(bridge.use(Masks).readMask(bridge.find('m')!)).toMatchObject({ filled: { id: 'q' } });
});

test('a picture that leaves its mask shows all of itself again, at the size that it had there', async () => {
  const { bridge } = await page();
  await bridge.use(Masks).maskImage('m', 'p');
  const picture = bridge.find('p')!;
  const shown = () => [picture.width, picture.height, picture.scaleX, picture.left, picture.top];
  expect(shown()).toEqual([200, 200, 0.5, 100, 100]);
  bridge.use(Masks).releaseMask('m');
  expect(shown()).toEqual([400, 200, 0.5, 50, 100]);
});

test('an inverted mask hides, and shows again when its picture is released', async () => {
  const { bridge } = await page();
  await bridge.use(Masks).maskImage('m', 'p');
  bridge.use(Masks).setMaskInverted('m', true);
  expect([bridge.find('m')!.opacity, bridge.find('p')!.clipPath!.inverted]).toEqual([0, true]);
  bridge.use(Masks).releaseMask('p');
  expect([bridge.find('m')!.opacity, bridge.find('p')!.clipPath]).toEqual([1, undefined]);
});

test('a picture is cut out where its mask lies, also when that was chosen with others', async () => {
  const { bridge } = await page();
  bridge.use(Choosing).selectAll();
  await bridge.use(Masks).maskImage('m', 'p');
  expect(bridge.find('p')!.clipPath!.getCenterPoint()).toEqual(bridge.find('m')!.getCenterPoint());
});

test('a picture is clipped to the layer below it, and released', async () => {
  const { bridge } = await page();
  expect([await bridge.use(Masks).toggleClipBelow('q'), bridge.layers()[0]!.clippedTo?.id]).toEqual([
    'clipped',
    't',
  ]);
  expect([await bridge.use(Masks).toggleClipBelow('q'), bridge.layers()[0]!.clippedTo]).toEqual([
    'released',
    null,
  ]);
  expect(await bridge.use(Masks).toggleClipBelow('m')).toBeUndefined();
});

test('a border and a shadow stay as large as they are while the picture grows in its mask or gets a larger file', async () => {
  const { bridge } = await page();
  await bridge.use(Masks).maskImage('m', 'p');
  bridge.use(Outlines).setShadowPreset('drop');
  bridge.use(Outlines).setBorderPreset('thick', '#ff0000');
  const picture = bridge.find('p')!;
  const sizes = (): number[] => {
    const { shadow, scaleX, qtvStyles } = picture;
    return [shadow!.blur, shadow!.offsetX, qtvStyles!.strokeValue!].map((size) => size * scaleX);
  };
  /** Effects measure in whole pixels of the picture. */
  const expectKept = async (change: () => unknown): Promise<void> => {
    const before = sizes();
    await change();
    const most = picture.scaleX / 2 + 0.01;
    sizes().forEach((size, index) => expect(Math.abs(size - before[index]!)).toBeLessThanOrEqual(most));
  };
  await expectKept(() => bridge.use(PagePictures).setCrop({ x: 100, y: 50, width: 50, height: 50 }));
  expect([picture.scaleX, bridge.use(Outlines).shadowPreset(), bridge.use(Outlines).borderPreset()]).toEqual([
    2,
    'drop',
    'thick',
  ]);
  await expectKept(() => bridge.use(PagePictures).replaceImage(png(1000, 1000)));
  expect(picture.scaleX).toBeCloseTo(0.1);
  await bridge.undo();
  await bridge.undo();
  expect(bridge.find('p')!.scaleX).toBe(0.5);
});

test('nothing is seen through a line, so none is offered as a mask', async () => {
  const { bridge } = await page();
  bridge.use(Lines).addLine();
  expect(bridge.selection()!.mask).toBeNull();
  const names = bridge.use(Masks).readMask(bridge.find('p')!) as { masks: { id: string }[] };
  expect(names.masks.map(({ id }) => id)).toEqual(['m', 't']);
});

test('elements that were stored without handles at their sides have them once they are chosen', async () => {
  const hidden = { _controlsVisibility: { ml: false, mr: false, mt: false, mb: false } };
  const { bridge } = await board([
    box('shape', hidden),
    words('text', 'Hello', hidden),
    { ...PICTURE, id: 'p' },
  ]);
  const sides = (id: string) => {
    bridge.use(Choosing).selectLayer(id);
    return ['ml', 'mr', 'mt', 'mb'].filter((side) => bridge.find(id)!.isControlVisible(side));
  };
  expect([sides('shape'), sides('text')]).toEqual([
    ['ml', 'mr', 'mt', 'mb'],
    ['ml', 'mr'],
  ]);
  // They would stretch the letters that it shows through.
  await bridge.use(Masks).maskImage('text', 'p');
  expect(sides('p')).toEqual([]);
});

test('letters stay upright when the mirrored picture in them is copied', async () => {
  const { bridge } = await page();
  await bridge.use(Masks).maskImage('t', 'p');
  bridge.use(Choosing).selectLayer('p');
  bridge.use(Placing).flip('x');
  await bridge.use(PageClipboard).copy();
  await bridge.use(PageClipboard).paste();
  const texts = bridge.pageElements().filter(bridge.isText);
  expect(texts.map(({ angle, flipX, flipY }) => [angle, flipX, flipY])).toEqual([
    [0, false, false],
    [0, false, false],
  ]);
});

/** Red letters that a picture fills, and how many of their pixels it leaves bare. */
async function filledLetters(text: string, more: object = {}) {
  const look = { fill: '#ff0000', fontSize: 60, left: 60, top: 60, width: 300, lineHeight: 1, ...more };
  const { bridge } = await board([words('t', text, look), { ...PICTURE, id: 'p' }]);
  await bridge.use(Masks).maskImage('t', 'p');
  const bare = (): number => {
    const canvas = bridge.canvas!;
    canvas.renderAll();
    const { width, height } = canvas.lowerCanvasEl;
    const { data } = canvas.getContext().getImageData(0, 0, width, height);
    return data.filter((red, at) => at % 4 === 0 && red > 200 && data[at + 1]! < 60).length;
  };
  const photo = () => {
    const { left, top, width, height, scaleX, cropX, cropY } = bridge.find('p') as FabricImage & SceneObject;
    return [left, top, width, height, scaleX, cropX, cropY].map((value) => Math.round(value * 1000));
  };
  return { bridge, bare, photo };
}

test('a picture fills letters up to their accents, and those of other letters later', async () => {
  const { bridge, bare } = await filledLetters('ẾǺ fỹ');
  bridge.canvas!.discardActiveObject();
  expect(bare()).toBe(0);
  bridge.use(Choosing).selectLayer('t');
  bridge.use(Words).setTextCase('upper');
  bridge.canvas!.discardActiveObject();
  expect(bare()).toBe(0);
});

const type = (bridge: CanvasBridge, text: string) => {
  const element = bridge.activeObject() as IText;
  bridge.use(Words).startTyping();
  element.selectAll();
  bridge.use(Words).insertText(text);
  element.exitEditing();
};

test.each<[string, (bridge: CanvasBridge) => unknown]>([
  ['more words', (bridge) => type(bridge, 'Hi\nthere\nyou')],
  ['larger letters', (bridge) => bridge.use(TextSizes).setTextSize(110)],
  ['a bend', (bridge) => bridge.use(Bending).setCurved(true)],
])('a picture that is in letters fills %s too, as one step', async (_, change) => {
  const { bridge, bare, photo } = await filledLetters('Hi you all now', { fontSize: 40 });
  const before = photo();
  // Who clicks words twice to type them has opened the pair.
  bridge.use(OpenGroups).enterIsolation(bridge.find('t'));
  bridge.use(OpenGroups).isoChoose('mask');
  await change(bridge);
  const after = photo();
  expect(bare()).toBe(0);
  await bridge.undo();
  expect([bare(), photo()]).toEqual([0, before]);
  await bridge.redo();
  expect([bare(), photo()]).toEqual([0, after]);
});

test('a picture shows again what it did once its letters are fewer again', async () => {
  const { bridge, photo } = await filledLetters('Hi', { fontSize: 40 });
  const before = photo();
  bridge.use(Choosing).selectLayer('t');
  type(bridge, 'Hi\nthere\nyou\nthree\nand\nfour');
  expect(photo()).not.toEqual(before);
  type(bridge, 'Hi');
  expect(photo()).toEqual(before);
});

test('a picture that was moved in its letters shows the same part of itself there when these are typed anew', async () => {
  const { bridge, bare, photo } = await filledLetters('Hi', { fontSize: 40 });
  const [, , , height, scale, , cropY] = photo();
  bridge.use(OpenGroups).enterIsolation(bridge.find('p'));
  bridge.use(Placing).nudge(0, 15);
  expect(bare()).toBeGreaterThan(0);
  bridge.use(OpenGroups).isoChoose('mask');
  type(bridge, 'Ho');
  expect(bare()).toBeGreaterThan(0);
  type(bridge, 'Hi\nyou');
  expect(bare()).toBe(0);
  type(bridge, 'Hi');
  const now = photo();
  expect([now[3], now[4]]).toEqual([height, scale]);
  // It was moved down, so that the letters show what lies higher in it.
  expect(now[6]! / 1000).toBeCloseTo(cropY! / 1000 - 15_000 / scale!, 1);
});
