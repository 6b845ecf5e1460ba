import { afterEach, beforeEach, expect, test } from 'vitest';
import { canvasPixel, overWhite, pixelAt, solid } from './pixel-at.ts';

/** A canvas of 20 × 20 pixels shown 10 × 10 at (100, 100): its left half #12ab34, then half-faint black, then nothing. */
const makeCanvas = (): HTMLCanvasElement => {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 20;
  canvas.style.cssText = 'position: fixed; left: 100px; top: 100px; width: 10px; height: 10px';
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#12ab34';
  context.fillRect(0, 0, 10, 20);
  context.fillStyle = '#00000080';
  context.fillRect(10, 0, 2, 20);
  return canvas;
};

const stage = document.createElement('div');

beforeEach(() => {
  stage.style.cssText = 'position: fixed; inset: 0; background: rgb(10, 20, 30)';
  document.body.append(stage);
});

afterEach(() => {
  stage.replaceChildren();
  stage.remove();
});

test('a canvas gives its own pixel, over white, up to its right and bottom edges', async () => {
  const canvas = makeCanvas();
  stage.append(canvas);
  const at = (x: number, y = 105): Promise<string | null> => canvasPixel(canvas, x, y);
  expect(await at(100)).toBe('#12ab34');
  expect(await at(104.9)).toBe('#12ab34');
  expect(await at(105)).toBe('#7f7f7f');
  expect(await at(109)).toBe('#ffffff');
  expect([await at(99.9), await at(110), await at(105, 110)]).toEqual([null, null, null]);
});

test('on the open page the drawing is read, never the handles over it', async () => {
  const drawing = makeCanvas();
  const handles = makeCanvas();
  const marks = handles.getContext('2d')!;
  marks.fillStyle = '#ff0000';
  marks.fillRect(0, 0, 20, 20);
  stage.append(drawing, handles);
  expect(await pixelAt(101, 101, { drawing, handles })).toBe('#12ab34');
  expect(await pixelAt(101, 101)).toBe('#ff0000');
});

test('a picture gives the pixel shown there; around it and through it the background shows', async () => {
  const picture = new Image();
  picture.src = makeCanvas().toDataURL();
  picture.style.cssText = 'position: fixed; left: 0; top: 0; width: 40px; height: 20px; object-fit: contain';
  await picture.decode();
  stage.append(picture);
  expect([await pixelAt(11, 5), await pixelAt(5, 5), await pixelAt(29, 5)]).toEqual([
    '#12ab34',
    '#0a141e',
    '#0a141e',
  ]);
});

test('elsewhere the first solid background counts, and the eyedropper itself is looked through', async () => {
  const panel = document.createElement('div');
  panel.style.cssText = 'position: fixed; inset: 0; background: #ff000080';
  const sampler = document.createElement('div');
  sampler.className = 'sampler';
  sampler.style.cssText = 'position: fixed; inset: 0; background: #00ff00';
  stage.append(panel, sampler);
  expect(await pixelAt(50, 50)).toBe('#0a141e');
  expect(await pixelAt(-5, 50)).toBeNull();
});

test('colours over white, and what counts as solid', () => {
  expect([overWhite(255, 0, 0, 0.5), overWhite(18, 171, 52, 1), overWhite(0, 0, 0, 0)]).toEqual([
    '#ff8080',
    '#12ab34',
    '#ffffff',
  ]);
  expect([solid('rgb(1, 2, 3)'), solid('transparent'), solid('color(srgb 1 0 0)')]).toEqual([
    '#010203',
    null,
    '#ff0000',
  ]);
});
