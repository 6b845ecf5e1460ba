import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { PAGE, rectangle } from '../../testing/page.ts';
import { CanvasHelper } from '../canvas-helper.ts';
import { Canvas } from '../canvas.ts';
import type { ElementRecord } from '../element-record.ts';
import { setStylePainter } from '../filters/styled-looks.ts';
import { FabricImage, type Group, StaticCanvas } from '../scene.ts';
import { Sprite } from './sprite.ts';

beforeAll(() => Canvas.registerHooks());
afterEach(() => vi.useRealTimers());

const COLOURS = ['#ff0000', '#00ff00', '#0000ff'];

/** Frames of 20 × 10 pixels side by side, each in its colour; the last may be cut off. */
function sheet(width: number): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height: 10 });
  const context = canvas.getContext('2d')!;
  COLOURS.forEach((colour, index) => {
    context.fillStyle = colour;
    context.fillRect(index * 20, 0, 20, 10);
  });
  return canvas.toDataURL();
}

const gif = (more: object = {}): ElementRecord =>
  rectangle({
    type: 'image',
    id: 'gif',
    left: 0,
    top: 0,
    width: 20,
    height: 10,
    src: sheet(20),
    qtvMineType: 'image/gif',
    spriteSrc: sheet(60),
    qtvFrameTime: 40,
    ...more,
  });

async function load(objects: ElementRecord[], asSprites = true) {
  const canvas = new StaticCanvas(undefined, { width: 100, height: 50, enableRetinaScaling: false });
  await CanvasHelper.loadFromJSONWithVideos(canvas, { ...PAGE, objects }, asSprites);
  const colourAt = (x: number, y: number) => [
    ...canvas.getContext().getImageData(x, y, 1, 1).data.slice(0, 3),
  ];
  return { canvas, sprite: canvas.getObjects()[0] as Sprite, colourAt };
}

test('an animated picture plays its frames over and over, and stops at the first', async () => {
  const { canvas, sprite, colourAt } = await load([gif()]);
  vi.useFakeTimers();
  const shown: number[][] = [];
  const show = () => {
    canvas.renderAll();
    shown.push(colourAt(5, 5));
  };
  show();
  sprite.play();
  for (let step = 0; step < 3; step++) {
    vi.advanceTimersByTime(40);
    show();
  }
  expect(shown).toEqual([
    [255, 0, 0],
    [0, 255, 0],
    [0, 0, 255],
    [255, 0, 0],
  ]);
  vi.advanceTimersByTime(40);
  sprite.stop();
  vi.advanceTimersByTime(400);
  expect(sprite.spriteIndex).toBe(0);
});

test.each([
  [60, 3],
  [50, 3],
  [40, 2],
])('a sheet %s wide has %s frames', async (width, frames) => {
  expect((await load([gif({ spriteSrc: sheet(width) })])).sprite.frameCount).toBe(frames);
});

test('a cropped one shows the same part of every frame', async () => {
  const frames = Object.assign(document.createElement('canvas'), { width: 60, height: 10 });
  const context = frames.getContext('2d')!;
  COLOURS.forEach((colour, index) => {
    context.fillStyle = colour;
    context.fillRect(index * 20 + 12, 4, 8, 6);
  });
  const crop = { cropX: 12, cropY: 4, width: 8, height: 6 };
  const { canvas, sprite, colourAt } = await load([gif({ spriteSrc: frames.toDataURL(), ...crop })]);
  expect([sprite.frameCount, sprite.width, sprite.height]).toEqual([3, 8, 6]);
  sprite.set({ spriteIndex: 2, dirty: true });
  canvas.renderAll();
  expect([colourAt(2, 2), colourAt(6, 4)]).toEqual([
    [0, 0, 255],
    [0, 0, 255],
  ]);
});

test('its filters are on every frame', async () => {
  const { canvas, sprite, colourAt } = await load([gif({ filters: [{ type: 'Invert' }] })]);
  const shown = [0, 1, 0].map((spriteIndex) => {
    sprite.set({ spriteIndex, dirty: true });
    canvas.renderAll();
    return colourAt(5, 5);
  });
  expect(shown).toEqual([
    [0, 255, 255],
    [255, 0, 255],
    [0, 255, 255],
  ]);
});

test('its outline follows what each frame shows', async () => {
  const frames = Object.assign(document.createElement('canvas'), { width: 40, height: 10 });
  const context = frames.getContext('2d')!;
  context.fillStyle = '#ff0000';
  context.fillRect(0, 0, 4, 10);
  context.fillRect(36, 0, 4, 10);
  const qtvStyles = { strokeChecked: true, strokeValue: 6, strokeColor: '#0000ff' };
  const { canvas, sprite, colourAt } = await load([gif({ spriteSrc: frames.toDataURL(), qtvStyles })]);
  const outlined = [0, 1].map((spriteIndex) => {
    sprite.set({ spriteIndex, dirty: true });
    canvas.renderAll();
    return [5, 14].filter((x) => colourAt(x, 5).join() === '0,0,255');
  });
  expect(outlined).toEqual([[5], [14]]);
});

test('each frame is painted in its style; while that takes its time, the last one that was painted stands', async () => {
  const finish: (() => void)[] = [];
  setStylePainter((pixels) => {
    const painted = { ...pixels, data: pixels.data.map((value, at) => (at % 4 === 3 ? 255 : 255 - value)) };
    return new Promise((resolve) => finish.push(() => resolve(painted)));
  });
  const { canvas, sprite, colourAt } = await load([gif({ filters: [{ type: 'Stylize', style: 'comic' }] })]);
  const shown = () => {
    sprite.set({ spriteIndex: 1, dirty: true });
    canvas.renderAll();
    return colourAt(5, 5);
  };
  shown();
  finish[0]!();
  await expect.poll(shown).toEqual([0, 255, 255]);
  finish[1]?.();
  await expect.poll(shown).toEqual([255, 0, 255]);
});

test('one whose record names a video, too, plays its own frames', async () => {
  const { sprite, colourAt } = await load([gif({ videoSrc: '/none.mp4' })]);
  expect([sprite.frameCount, sprite.videoSrc, colourAt(5, 5)]).toEqual([3, undefined, [255, 0, 0]]);
});

test('a repeated one covers its page', async () => {
  const layout = ['HorizontalSpacing', 'VerticalSpacing', 'HorizontalOffset', 'VerticalOffset'];
  const repeated = Object.fromEntries(layout.map((key) => [`imagePattern${key}`, 0]));
  const { colourAt } = await load([gif({ type: 'imagePattern', ...repeated })]);
  expect(colourAt(45, 25)).toEqual([255, 0, 0]);
});

test('one without a usable sheet shows its still picture, and can be played all the same', async () => {
  for (const spriteSrc of [null, '/none.png']) {
    const { sprite, colourAt } = await load([gif({ spriteSrc })]);
    expect([sprite instanceof Sprite, sprite.frameCount, colourAt(5, 5)]).toEqual([true, 1, [255, 0, 0]]);
    sprite.play();
    sprite.stop();
  }
});

test('it plays in a group too, and is an ordinary picture while a page is edited', async () => {
  const group = rectangle({ type: 'group', width: 20, height: 10, objects: [gif({ left: -10, top: -5 })] });
  const played = await load([group]);
  expect((played.canvas.getObjects()[0] as Group).getObjects()[0]).toBeInstanceOf(Sprite);
  const edited = await load([gif()], false);
  expect(edited.sprite).toBeInstanceOf(FabricImage);
  expect(edited.sprite).not.toBeInstanceOf(Sprite);
});
