import { beforeEach, expect, test, vi } from 'vitest';
import { drawPage, pixel, rectangle } from '../testing/page.ts';
import { picture } from '../testing/records.ts';
import { VIDEO } from '../testing/video.ts';
import { CanvasHelper } from './canvas-helper.ts';

const video = (more: object = {}) =>
  rectangle({ type: 'image', id: 'video', src: '', videoSrc: VIDEO, width: 16, height: 16, ...more });
const isRed = ([red, , blue]: number[]) => red! > 200 && blue! < 50;
const isBlue = ([red, , blue]: number[]) => red! < 50 && blue! > 200;

beforeEach(() => CanvasHelper.videoElemObjects.clear());

test('a video stands in its place in the stack and shows its moment, also in a group', async () => {
  const member = video({ id: 'member', left: 0, top: 0, qtvCurrentTime: 0.1 });
  const group = rectangle({ type: 'group', left: 200, width: 16, height: 16, objects: [member] });
  const page = [rectangle({ id: 'below' }), video({ qtvCurrentTime: '1.5' }), group];
  const { canvas } = await drawPage(page);
  expect(canvas.getObjects().map(({ id }) => id)).toEqual(['below', 'video', 'rect']);
  expect(isBlue(pixel(canvas, 18, 28))).toBe(true);
  expect(isRed(pixel(canvas, 212, 32))).toBe(true);
  expect(canvas.toObject().objects[1]).toMatchObject({ src: '', videoSrc: VIDEO, width: 16 });
});

test('a video fills its element, also one that is larger than its file', async () => {
  const { canvas } = await drawPage([video({ left: 10, top: 20, width: 60, height: 40 })]);
  expect([pixel(canvas, 12, 22), pixel(canvas, 66, 56)].map(isRed)).toEqual([true, true]);
});

test('a picture whose record names no video file is a picture', async () => {
  const src = picture(16, 16);
  const { canvas } = await drawPage([video({ src, videoSrc: null })]);
  expect(pixel(canvas, 12, 22)).toEqual([255, 136, 0, 255]);
  expect(canvas.toObject().objects).toMatchObject([{ src }]);
});

test('a video that was played in between shows its moment again', async () => {
  const request = { url: `${VIDEO}#t=0.1`, currentTime: 0.1 };
  const [element, same] = await Promise.all([1, 2].map(() => CanvasHelper.getVideoElement(request)));
  expect(same).toBe(element);
  element!.currentTime = 1.5;
  await new Promise((resolve) => element!.addEventListener('seeked', resolve, { once: true }));
  await element!.play();
  const { canvas } = await drawPage([video({ qtvCurrentTime: 0.1 })]);
  expect(element!.paused).toBe(true);
  expect(isRed(pixel(canvas, 18, 28))).toBe(true);
});

test('on screens a video that shows next to nothing at first stands at a later moment, but not in files', async () => {
  // It is red, then blue.
  const colourOf = async (isOnScreen: boolean) => {
    CanvasHelper.showsTellingMoments = isOnScreen;
    const { canvas } = await drawPage([video({ qtvCurrentTime: 0.1 })]);
    return isRed(pixel(canvas, 18, 28)) ? 'red' : 'blue';
  };
  expect([await colourOf(true), await colourOf(true), await colourOf(false)]).toEqual([
    'blue',
    'blue',
    'red',
  ]);
});

test('a video that cannot be had keeps its element, and the page is drawn', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { canvas } = await drawPage([
    video({ videoSrc: '/none.mp4' }),
    rectangle({ id: 'above', left: 200 }),
  ]);
  expect(warned).toHaveBeenCalledWith('video did not load, drawing without it:', '/none.mp4#t=0');
  expect(canvas.toObject().objects).toMatchObject([{ videoSrc: '/none.mp4', width: 16 }, { id: 'above' }]);
  expect(pixel(canvas, 210, 40)).toEqual([255, 0, 0, 255]);
  warned.mockRestore();
});
