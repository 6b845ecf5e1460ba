/*
 * Checks how pictures are fitted into shapes and texts, how they are released, and how a pair
 * behaves when one half of it changes. Tests build a board of stored elements, work on it through
 * the parts that openPage.use hands out, and compare places, scales, layer order or drawn pixels.
 * Where a picture fills letters, the text is red, so red pixels that are left show where the
 * picture doesn't reach. Undo loads the page again, so elements are looked up anew by id after it.
 */
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricImage, IText } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import type { OpenPage } from '../open-page.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Bending } from '../texts/bending.ts';
import { OpenGroups } from './open-groups.ts';
import { TextSizes } from '../texts/text-size.ts';
import { Masks } from './masks.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Outlines } from '../effects/outlines.ts';
import { PagePictures } from '../pictures/pictures.ts';
import { Lines } from '../lines-and-tables/lines.ts';
import { Placing } from '../arranging/placing.ts';
import { PageClipboard } from '../incoming/clipboard.ts';
import { Words } from '../texts/words.ts';

/**
 * Twice as wide as it is tall, so a square mask has to crop it: to cover 100 by 100 it needs the
 * scale 0.5, at which 200 of its 400 pixels in width are seen.
 */
const PICTURE = {
  type: 'image',
  qtvElementType: 'image',
  src: png(400, 200),
  width: 400,
  height: 200,
  left: 5,
  top: 5,
};

/**
 * From bottom to top: m, p, t, q. The order counts, because q has the text right below it and m
 * has nothing below.
 */
const page = () =>
  board([
    box('m', { left: 100, top: 100, width: 100, height: 100 }),
    { ...PICTURE, id: 'p' },
    words('t', 'Hi'),
    { ...PICTURE, id: 'q' },
  ]);

test('a picture covers its mask right above it, and a second one takes its place', async () => {
  const { openPage, ids } = await page();
  await openPage.use(Masks).maskImage('m', 'q');
  const picture = openPage.find('q')!;
  // Covering takes the larger of 100 / 400 and 100 / 200. From the top, q moves to just above m,
  // and p and t go up by one.
  expect([picture.scaleX, picture.left, picture.top, ids()]).toEqual([0.5, 100, 100, ['m', 'q', 'p', 't']]);
  expect(openPage.selection()!.mask).toMatchObject({ role: 'image', clippedTo: { id: 'm' } });
  await openPage.use(Masks).maskImage('m', 'p');
  expect([picture.clipPath, picture.scaleX]).toEqual([undefined, 0.5]);
  expect(openPage.use(Masks).readMask(openPage.find('m')!)).toMatchObject({
    role: 'mask',
    filled: { id: 'p' },
  });
  // Letting go of q and taking in p are one change, so a single undo puts q back into the mask.
  await openPage.undo();
  expect(openPage.use(Masks).readMask(openPage.find('m')!)).toMatchObject({ filled: { id: 'q' } });
});

test('a picture that leaves its mask shows all of itself again, at the size that it had there', async () => {
  const { openPage } = await page();
  await openPage.use(Masks).maskImage('m', 'p');
  const picture = openPage.find('p')!;
  const shown = () => [picture.width, picture.height, picture.scaleX, picture.left, picture.top];
  expect(shown()).toEqual([200, 200, 0.5, 100, 100]);
  openPage.use(Masks).releaseMask('m');
  // The crop had taken 100 pixels from either side. At the scale 0.5 that is 50 on the page, so
  // the left edge goes from 100 to 50 and the part that was seen doesn't move.
  expect(shown()).toEqual([400, 200, 0.5, 50, 100]);
});

test('an inverted mask hides, and shows again when its picture is released', async () => {
  const { openPage } = await page();
  await openPage.use(Masks).maskImage('m', 'p');
  openPage.use(Masks).setMaskInverted('m', true);
  expect([openPage.find('m')!.opacity, openPage.find('p')!.clipPath!.inverted]).toEqual([0, true]);
  // The picture's id does here what the mask's id did above: releaseMask finds the other half from
  // either one.
  openPage.use(Masks).releaseMask('p');
  expect([openPage.find('m')!.opacity, openPage.find('p')!.clipPath]).toEqual([1, undefined]);
});

test('a picture is cut out where its mask lies, also when that was chosen with others', async () => {
  const { openPage } = await page();
  // While several elements are chosen, each counts its place from their common frame. The copy
  // that clips the picture is made in that state, so it must be given the mask's place on the page
  // afterwards.
  openPage.use(Choosing).selectAll();
  await openPage.use(Masks).maskImage('m', 'p');
  expect(openPage.find('p')!.clipPath!.getCenterPoint()).toEqual(openPage.find('m')!.getCenterPoint());
});

test('a picture is clipped to the layer below it, and released', async () => {
  const { openPage } = await page();
  // The list of layers starts at the top, where q lies. It stays there when clipped, since t is
  // already right below it.
  expect([await openPage.use(Masks).toggleClipBelow('q'), openPage.layers()[0]!.clippedTo?.id]).toEqual([
    'clipped',
    't',
  ]);
  expect([await openPage.use(Masks).toggleClipBelow('q'), openPage.layers()[0]!.clippedTo]).toEqual([
    'released',
    null,
  ]);
  // m is no picture, so the call ends before it looks for a layer below.
  expect(await openPage.use(Masks).toggleClipBelow('m')).toBeUndefined();
});

test('a border and a shadow stay as large as they are while the picture grows in its mask or gets a larger file', async () => {
  const { openPage } = await page();
  await openPage.use(Masks).maskImage('m', 'p');
  // maskImage leaves the picture chosen, and the presets go to what is chosen.
  openPage.use(Outlines).setShadowPreset('drop');
  openPage.use(Outlines).setBorderPreset('thick', '#ff0000');
  const picture = openPage.find('p')!;
  // Effects are kept in the picture's own pixels, so only the product with its scale tells how
  // large they look on the page.
  const sizes = (): number[] => {
    const { shadow, scaleX, qtvStyles } = picture;
    return [shadow!.blur, shadow!.offsetX, qtvStyles!.strokeValue!].map((size) => size * scaleX);
  };
  /** Effects measure in whole pixels of the picture. */
  const expectKept = async (change: () => unknown): Promise<void> => {
    const before = sizes();
    await change();
    // Rounding is off by half a pixel at most, which is half the scale on the page. The scale is
    // read after the change: 1.01 is allowed at the scale 2, and 0.06 at 0.1.
    const most = picture.scaleX / 2 + 0.01;
    sizes().forEach((size, index) => expect(Math.abs(size - before[index]!)).toBeLessThanOrEqual(most));
  };
  // 50 pixels now have to fill 100, so the scale goes from 0.5 to 2 and the stored sizes must
  // shrink to a quarter.
  await expectKept(() => openPage.use(PagePictures).setCrop({ x: 100, y: 50, width: 50, height: 50 }));
  expect([
    picture.scaleX,
    openPage.use(Outlines).shadowPreset(),
    openPage.use(Outlines).borderPreset(),
  ]).toEqual([2, 'drop', 'thick']);
  await expectKept(() => openPage.use(PagePictures).replaceImage(png(1000, 1000)));
  expect(picture.scaleX).toBeCloseTo(0.1);
  // The crop and the new file are a step each.
  await openPage.undo();
  await openPage.undo();
  expect(openPage.find('p')!.scaleX).toBe(0.5);
});

test('nothing is seen through a line, so none is offered as a mask', async () => {
  const { openPage } = await page();
  openPage.use(Lines).addLine();
  expect(openPage.selection()!.mask).toBeNull();
  const names = openPage.use(Masks).readMask(openPage.find('p')!) as { masks: { id: string }[] };
  expect(names.masks.map(({ id }) => id)).toEqual(['m', 't']);
});

test('elements that were stored without handles at their sides have them once they are chosen', async () => {
  const hidden = { _controlsVisibility: { ml: false, mr: false, mt: false, mb: false } };
  const { openPage } = await board([
    box('shape', hidden),
    words('text', 'Hello', hidden),
    { ...PICTURE, id: 'p' },
  ]);
  const sides = (id: string) => {
    // Choosing is what brings the handles back, so it comes before they are asked for.
    openPage.use(Choosing).selectLayer(id);
    return ['ml', 'mr', 'mt', 'mb'].filter((side) => openPage.find(id)!.isControlVisible(side));
  };
  expect([sides('shape'), sides('text')]).toEqual([
    ['ml', 'mr', 'mt', 'mb'],
    ['ml', 'mr'],
  ]);
  // They would stretch the letters that it shows through.
  await openPage.use(Masks).maskImage('text', 'p');
  expect(sides('p')).toEqual([]);
});

test('letters stay upright when the mirrored picture in them is copied', async () => {
  const { openPage } = await page();
  await openPage.use(Masks).maskImage('t', 'p');
  openPage.use(Choosing).selectLayer('p');
  openPage.use(Placing).flip('x');
  await openPage.use(PageClipboard).copy();
  await openPage.use(PageClipboard).paste();
  const texts = openPage.pageElements().filter(isText);
  // Only the picture was chosen, but its letters are pasted with it, which makes two texts.
  expect(texts.map(({ angle, flipX, flipY }) => [angle, flipX, flipY])).toEqual([
    [0, false, false],
    [0, false, false],
  ]);
});

/** Red letters that a picture fills, and how many of their pixels it leaves bare. */
async function filledLetters(text: string, more: object = {}) {
  // What a test passes in `more` comes last and wins over these values.
  const look = { fill: '#ff0000', fontSize: 60, left: 60, top: 60, width: 300, lineHeight: 1, ...more };
  const { openPage } = await board([words('t', text, look), { ...PICTURE, id: 'p' }]);
  await openPage.use(Masks).maskImage('t', 'p');
  const bare = (): number => {
    const canvas = openPage.canvas!;
    canvas.renderAll();
    const { width, height } = canvas.lowerCanvasEl;
    const { data } = canvas.getContext().getImageData(0, 0, width, height);
    // A pixel is four bytes, red first, so the index after a red value holds its green. Strong red
    // with hardly any green counts as a bare letter.
    return data.filter((red, at) => at % 4 === 0 && red > 200 && data[at + 1]! < 60).length;
  };
  const photo = () => {
    // Whole thousandths, so that tiny differences in the arithmetic don't fail a comparison.
    const { left, top, width, height, scaleX, cropX, cropY } = openPage.find('p') as FabricImage &
      SceneObject;
    return [left, top, width, height, scaleX, cropX, cropY].map((value) => Math.round(value * 1000));
  };
  return { openPage, bare, photo };
}

test('a picture fills letters up to their accents, and those of other letters later', async () => {
  const { openPage, bare } = await filledLetters('ẾǺ fỹ');
  openPage.canvas!.discardActiveObject();
  expect(bare()).toBe(0);
  openPage.use(Choosing).selectLayer('t');
  // Capitals take up other room than small letters, and the picture has to follow without another
  // call of maskImage.
  openPage.use(Words).setTextCase('upper');
  openPage.canvas!.discardActiveObject();
  expect(bare()).toBe(0);
});

/**
 * Replaces all words of the chosen text, which must be chosen beforehand. Without selectAll the
 * new words would join the old ones.
 */
const type = (openPage: OpenPage, text: string) => {
  const element = openPage.activeObject() as IText;
  openPage.use(Words).startTyping();
  element.selectAll();
  openPage.use(Words).insertText(text);
  element.exitEditing();
};

test.each<[string, (openPage: OpenPage) => unknown]>([
  ['more words', (openPage) => type(openPage, 'Hi\nthere\nyou')],
  ['larger letters', (openPage) => openPage.use(TextSizes).setTextSize(110)],
  ['a bend', (openPage) => openPage.use(Bending).setCurved(true)],
])('a picture that is in letters fills %s too, as one step', async (_, change) => {
  const { openPage, bare, photo } = await filledLetters('Hi you all now', { fontSize: 40 });
  const before = photo();
  // Who clicks words twice to type them has opened the pair.
  openPage.use(OpenGroups).enterIsolation(openPage.find('t'));
  openPage.use(OpenGroups).isoChoose('mask');
  // A bend swaps the text for another element with the same id, which has to take the old one's
  // place in the open pair.
  await change(openPage);
  const after = photo();
  expect(bare()).toBe(0);
  // One undo takes back the letters and the new fit of the picture together; with two steps the
  // numbers would differ from those before.
  await openPage.undo();
  expect([bare(), photo()]).toEqual([0, before]);
  await openPage.redo();
  expect([bare(), photo()]).toEqual([0, after]);
});

test('a picture shows again what it did once its letters are fewer again', async () => {
  const { openPage, photo } = await filledLetters('Hi', { fontSize: 40 });
  const before = photo();
  openPage.use(Choosing).selectLayer('t');
  type(openPage, 'Hi\nthere\nyou\nthree\nand\nfour');
  expect(photo()).not.toEqual(before);
  type(openPage, 'Hi');
  // The fit must not build on the one for six lines, or the picture would come back at another
  // scale or crop.
  expect(photo()).toEqual(before);
});

test('a picture that was moved in its letters shows the same part of itself there when these are typed anew', async () => {
  const { openPage, bare, photo } = await filledLetters('Hi', { fontSize: 40 });
  const [, , , height, scale, , cropY] = photo();
  openPage.use(OpenGroups).enterIsolation(openPage.find('p'));
  // In an open pair the picture moves by itself, so 15 down leaves the tops of the letters bare.
  openPage.use(Placing).nudge(0, 15);
  expect(bare()).toBeGreaterThan(0);
  openPage.use(OpenGroups).isoChoose('mask');
  // Words of one line still fit the moved picture's place, so the gap stays; a second line needs
  // more room, and the picture is fitted to cover it all.
  type(openPage, 'Ho');
  expect(bare()).toBeGreaterThan(0);
  type(openPage, 'Hi\nyou');
  expect(bare()).toBe(0);
  type(openPage, 'Hi');
  const now = photo();
  expect([now[3], now[4]]).toEqual([height, scale]);
  // It was moved down, so that the letters show what lies higher in it.
  expect(now[6]! / 1000).toBeCloseTo(cropY! / 1000 - 15_000 / scale!, 1);
});
