import { beforeAll, expect, test } from 'vitest';
import { PAGE, rectangle } from '../testing/page.ts';
import { VIDEO } from '../testing/video.ts';
import { CanvasThumb } from './canvas-thumb.ts';
import { Canvas } from './canvas.ts';

beforeAll(() => Canvas.registerHooks());

async function measured(address: string) {
  const picture = Object.assign(new Image(), { src: address });
  await picture.decode();
  const canvas = Object.assign(document.createElement('canvas'), {
    width: picture.width,
    height: picture.height,
  });
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, 0, 0);
  return { size: [picture.width, picture.height], corner: [...context.getImageData(0, 0, 1, 1).data] };
}

test.each([
  [1000, 400, [500, 200]],
  [250, 400, [500, 800]],
])('a page %s wide becomes a picture of 500', async (width, height, size) => {
  const page = { ...PAGE, width, height, objects: [rectangle()] };
  expect((await measured(await CanvasThumb.getThumb(page))).size).toEqual(size);
});

test('a JPEG of a page without a background is white there, and the page stays as it is', async () => {
  const page = {
    ...PAGE,
    background: undefined,
    objects: [rectangle({ type: 'image', src: '', videoSrc: VIDEO })],
  };
  const before = structuredClone(page);
  const { size, corner } = await measured(await CanvasThumb.getThumb(page, 'jpeg'));
  expect([size, corner, page]).toEqual([[400, 300], [255, 255, 255, 255], before]);
});

test('a page as SVG, and as objects in their order', async () => {
  const page = { ...PAGE, objects: [rectangle({ id: 'a' }), rectangle({ id: 'b' })] };
  expect(await CanvasThumb.getThumb(page, 'svg')).toMatch(/^<\?xml.*<rect/s);
  expect((await CanvasThumb.getThumb(page, 'objects')).map(({ id }) => id)).toEqual(['a', 'b']);
  expect(document.querySelectorAll('#wrap-qtv-canvas-thumb')).toHaveLength(0);
});
