import { expect, test, vi } from 'vitest';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { board, box } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { blendFit } from './blended-pictures.ts';
import { Choosing } from './choosing.ts';
import { PictureAdjustments } from './adjustments.ts';
import { BlendedPictures } from './blended-pictures.ts';
import { StyleClipboard } from './style-clipboard.ts';

async function photoBoard(more: object = {}) {
  const picture = { type: 'image', qtvElementType: 'image', src: png(40, 20), width: 40, height: 20 };
  const page = await board([box('photo', { ...picture, ...more }), box('other', { ...picture })]);
  page.bridge.use(Choosing).selectLayer('photo');
  const stored = () => page.bridge.serialisePage()!.elements[0]! as any;
  const types = () => stored().filters.map(({ type }: { type: string }) => type);
  return { ...page, stored, types, photo: page.bridge.activeObject() as FabricImage };
}

const now = (bridge: { selection(): { adjustments?: unknown } | null }) => bridge.selection()!.adjustments;

test('adjustments work in one order, below what covers the picture; other filters stay', async () => {
  const { bridge, stored, types } = await photoBoard({
    filters: [{ type: 'Painted' }, { type: 'Invert' }, { type: 'CutOut' }],
  });
  bridge.use(PictureAdjustments).setAdjustments({ outline: { on: true, width: 3 } });
  bridge.use(PictureAdjustments).setAdjustments({ tint: { on: true, color: '#00ff00' } });
  bridge.use(PictureAdjustments).setAdjustments({ noise: 0.25, sepia: true });
  bridge.use(PictureAdjustments).setAdjustments({ contrast: 0.2 });
  bridge.use(PictureAdjustments).setAdjustments({ brightness: 0.1 });
  const adjusted = ['Brightness', 'Contrast', 'Sepia', 'Noise'];
  const over = ['BlendColor', 'ImageStroke'];
  expect(types()).toEqual(['Painted', ...adjusted, 'Invert', 'CutOut', ...over]);
  expect(stored().qtvStyles).toMatchObject({ brightnessChecked: true, noiseValue: 0.25, sepiaChecked: true });
  expect(now(bridge)).toMatchObject({ noise: 0.25, other: ['Invert'], outline: { on: true, width: 3 } });
  bridge.use(PictureAdjustments).resetAdjustments();
  expect(types()).toEqual(['Painted', 'Invert', 'CutOut']);
  expect(now(bridge)).toMatchObject({ tint: { on: false, color: '#00ff00', mode: 'tint', alpha: 0.5 } });
  await bridge.undo();
  expect(types()).toHaveLength(9);
});

test('a moving slider filters once a frame, and is one step', async () => {
  const { bridge, photo } = await photoBoard();
  const filtered = vi.spyOn(photo, 'applyFilters');
  const start = bridge.historyMark();
  for (const brightness of [0.1, 0.2, 0.3])
    bridge.use(PictureAdjustments).setAdjustments({ brightness }, { live: true });
  bridge.use(PictureAdjustments).setAdjustments({ brightness: 0.4 });
  await expect.poll(() => filtered.mock.calls.length).toBe(1);
  const canvas = photo.getElement() as unknown as HTMLCanvasElement;
  expect(canvas.getContext('2d')!.getImageData(5, 5, 1, 1).data[0]).toBe(0x33 + 102);
  expect(bridge.historyMark() - start).toBe(1);
});

test('a second picture lies under the outline, and goes to the picture that it was chosen for', async () => {
  const { bridge, stored, types } = await photoBoard();
  bridge.use(PictureAdjustments).setAdjustments({ outline: { on: true } });
  const late = bridge.use(BlendedPictures).setBlendImage(png(10, 10));
  bridge.use(Choosing).selectLayer('other');
  expect(await late).toBe(true);
  bridge.use(Choosing).selectLayer('photo');
  expect(types()).toEqual(['BlendImage', 'ImageStroke']);
  expect(now(bridge)).toMatchObject({ blend: { on: true, mode: 'multiply', scale: 2, left: 0, top: -2 } });
  bridge.use(BlendedPictures).setBlendOptions({ scale: 1, mode: 'mask' });
  expect(stored().filters[0]).toMatchObject({ mode: 'mask', image: { scaleX: 0.5, scaleY: 1, left: 0 } });
  expect(await bridge.use(BlendedPictures).setBlendImage('/none.png')).toBe(false);
  bridge.use(BlendedPictures).removeBlendImage();
  expect([types(), stored().qtvStyles.blendImageUrl]).toEqual([['ImageStroke'], undefined]);
  expect(blendFit({ width: 100, height: 200 }, { width: 100, height: 100 }, 1)).toMatchObject({
    scaleX: 1,
    scaleY: 0.5,
  });
});

test('a copied look brings the adjustments of its photo along, in one step', async () => {
  const { bridge } = await photoBoard({ filters: [{ type: 'Invert' }] });
  bridge.use(PictureAdjustments).setAdjustments({ contrast: 0.2, tint: { on: true, color: '#00ff00' } });
  bridge.use(StyleClipboard).copyStyle();
  bridge.use(Choosing).selectLayer('other');
  const before = bridge.historyStep();
  expect(bridge.use(StyleClipboard).pasteStyle()!.applied).toContain('adjustments');
  expect(now(bridge)).toMatchObject({ contrast: 0.2, tint: { on: true, color: '#00ff00' }, other: [] });
  expect(bridge.historyStep() - before).toBe(1);
});
