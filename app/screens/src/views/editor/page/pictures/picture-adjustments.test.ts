/*
 * Drives the adjustments of a photo as the panel would and reads the outcome in three places: the
 * stored filters with their `qtvStyles`, the selection, and the drawn pixels. It covers the order
 * of filters, the merging of slider moves, a blended second picture, and copying a look. Most
 * checks depend on which element is chosen, so the tests switch between 'photo' and 'other' to see
 * that work goes to the right one.
 */
import { expect, test, vi } from 'vitest';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { blendFit } from './blended-pictures.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PictureAdjustments } from './picture-adjustments.ts';
import { BlendedPictures } from './blended-pictures.ts';
import { StyleClipboard } from '../looks/style-clipboard.ts';

async function photoBoard(more: object = {}) {
  const picture = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const page = await board([box('photo', { ...picture, ...more }), box('other', { ...picture })]);
  page.openPage.use(Choosing).selectLayer('photo');
  // Reads the first element of the page, which is 'photo' because it is put on the board first.
  const stored = () => page.openPage.serialisePage()!.elements[0]! as any;
  const types = () => stored().filters.map(({ type }: { type: string }) => type);
  return { ...page, stored, types, photo: page.openPage.activeObject() as FabricImage };
}

const now = (openPage: { selection(): { adjustments?: unknown } | null }) =>
  openPage.selection()!.adjustments;

test('adjustments work in one order, below what covers the picture; other filters stay', async () => {
  const { openPage, stored, types } = await photoBoard({
    filters: [{ type: 'Painted' }, { type: 'Invert' }, { type: 'CutOut' }],
  });
  // Set roughly from last to first on purpose: the order of the list must come from the kinds of
  // filter, not from the order of the calls.
  openPage.use(PictureAdjustments).setAdjustments({ outline: { on: true, width: 3 } });
  openPage.use(PictureAdjustments).setAdjustments({ tint: { on: true, color: '#00ff00' } });
  openPage.use(PictureAdjustments).setAdjustments({ noise: 0.25, sepia: true });
  openPage.use(PictureAdjustments).setAdjustments({ contrast: 0.2 });
  openPage.use(PictureAdjustments).setAdjustments({ brightness: 0.1 });
  const adjusted = ['Brightness', 'Contrast', 'Sepia', 'Noise'];
  const over = ['BlendColor', 'ImageStroke'];
  expect(types()).toEqual(['Painted', ...adjusted, 'Invert', 'CutOut', ...over]);
  expect(stored().qtvStyles).toMatchObject({ brightnessChecked: true, noiseValue: 0.25, sepiaChecked: true });
  expect(now(openPage)).toMatchObject({ noise: 0.25, other: ['Invert'], outline: { on: true, width: 3 } });
  openPage.use(PictureAdjustments).resetAdjustments();
  expect(types()).toEqual(['Painted', 'Invert', 'CutOut']);
  // A reset switches the tint off but keeps its colour for the next time.
  expect(now(openPage)).toMatchObject({ tint: { on: false, color: '#00ff00', mode: 'tint', alpha: 0.5 } });
  await openPage.undo();
  // One undo brings back the whole set: Painted, four adjustments, Invert, CutOut and the two on
  // top.
  expect(types()).toHaveLength(9);
});

test('a moving slider filters once a frame, and is one step', async () => {
  const { openPage, photo } = await photoBoard();
  const filtered = vi.spyOn(photo, 'applyFilters');
  const start = openPage.historyMark();
  // Live calls stand for a slider on the move; the call after the loop, without `live`, ends the
  // move and closes the step.
  for (const brightness of [0.1, 0.2, 0.3])
    openPage.use(PictureAdjustments).setAdjustments({ brightness }, { live: true });
  openPage.use(PictureAdjustments).setAdjustments({ brightness: 0.4 });
  // Filtering waits for a frame, so the count is polled; four changes must lead to a single run.
  await expect.poll(() => filtered.mock.calls.length).toBe(1);
  const canvas = photo.getElement() as unknown as HTMLCanvasElement;
  // Brightness 0.4 adds 0.4 × 255 = 102 to the red value of 0x33. Only the last of the four values
  // shows.
  expect(canvas.getContext('2d')!.getImageData(5, 5, 1, 1).data[0]).toBe(0x33 + 102);
  expect(openPage.historyMark() - start).toBe(1);
});

test('a second picture lies under the outline, and goes to the picture that it was chosen for', async () => {
  const { openPage, stored, types } = await photoBoard();
  openPage.use(PictureAdjustments).setAdjustments({ outline: { on: true } });
  const late = openPage.use(BlendedPictures).setBlendImage(png(10, 10));
  // Chosen before the file has loaded, so a blend that went by the current choice would land on
  // 'other'.
  openPage.use(Choosing).selectLayer('other');
  expect(await late).toBe(true);
  openPage.use(Choosing).selectLayer('photo');
  expect(types()).toEqual(['BlendImage', 'ImageStroke']);
  // A 10×10 picture on 40×20 takes half the width at scale 1, so it needs scale 2 to cover. Its
  // height is then twice the photo's, and it moves up by a quarter of its own 10 pixels, read here
  // as -2.
  expect(now(openPage)).toMatchObject({ blend: { on: true, mode: 'multiply', scale: 2, left: 0, top: -2 } });
  openPage.use(BlendedPictures).setBlendOptions({ scale: 1, mode: 'mask' });
  // Back at scale 1 the picture is half as wide as the photo, yet `left` stays 0: a new scale
  // alone doesn't centre it again.
  expect(stored().filters[0]).toMatchObject({ mode: 'mask', image: { scaleX: 0.5, scaleY: 1, left: 0 } });
  expect(await openPage.use(BlendedPictures).setBlendImage('/none.png')).toBe(false);
  openPage.use(BlendedPictures).removeBlendImage();
  expect([types(), stored().qtvStyles.blendImageUrl]).toEqual([['ImageStroke'], undefined]);
  // An upright target turns the rule round: the width is the shorter side and is covered, and the
  // square fills half the height.
  expect(blendFit({ width: 100, height: 200 }, { width: 100, height: 100 }, 1)).toMatchObject({
    scaleX: 1,
    scaleY: 0.5,
  });
});

test('a copied look brings the adjustments of its photo along, in one step', async () => {
  const { openPage } = await photoBoard({ filters: [{ type: 'Invert' }] });
  openPage.use(PictureAdjustments).setAdjustments({ contrast: 0.2, tint: { on: true, color: '#00ff00' } });
  openPage.use(StyleClipboard).copyStyle();
  openPage.use(Choosing).selectLayer('other');
  // Taken after the choice has moved, so that the difference counts the paste alone.
  const before = openPage.historyStep();
  expect(openPage.use(StyleClipboard).pasteStyle()!.applied).toContain('adjustments');
  // Invert is no adjustment, so it stays behind and `other` is empty.
  expect(now(openPage)).toMatchObject({ contrast: 0.2, tint: { on: true, color: '#00ff00' }, other: [] });
  expect(openPage.historyStep() - before).toBe(1);
});
