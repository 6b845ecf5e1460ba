import { CLASS_HOOKS } from '@vantelle/canvas-engine/hooks/index';
import { loadSVGFromURL, StaticCanvas, util } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { STICKER_INDEX, stickerUrl, type ArtEntry } from './index.ts';

// The engine draws outlines at their own width, however a shape is scaled.
for (const hook of CLASS_HOOKS) hook.hook();

/** Both drawings are compared in so many fields a side. */
const SIDE = 100;
const FIELDS = 20;
/** The engine refuses shapes whose record is larger. */
const LARGEST_RECORD = 200 * 1024;

/** The mean of each colour in each field, from 0 to 1. */
function fields(pixels: Uint8ClampedArray): Float32Array {
  const means = new Float32Array(FIELDS ** 2 * 3);
  const size = SIDE / FIELDS;
  for (let at = 0; at < SIDE ** 2; at++) {
    const field = Math.floor(at / SIDE / size) * FIELDS + Math.floor((at % SIDE) / size);
    for (let c = 0; c < 3; c++) means[field * 3 + c]! += pixels[at * 4 + c]! / 255 / size ** 2;
  }
  return means;
}

async function onTile(url: string): Promise<Float32Array> {
  const image = Object.assign(new Image(), { src: url });
  await image.decode();
  const drawing = new OffscreenCanvas(SIDE, SIDE).getContext('2d')!;
  drawing.fillStyle = '#ffffff';
  drawing.fillRect(0, 0, SIDE, SIDE);
  drawing.drawImage(image, 0, 0, SIDE, SIDE);
  return fields(drawing.getImageData(0, 0, SIDE, SIDE).data);
}

const canvas = new StaticCanvas(undefined, {
  width: SIDE,
  height: SIDE,
  backgroundColor: '#ffffff',
  enableRetinaScaling: false,
  renderOnAddRemove: false,
});

async function onPage(url: string, [width, height] = [100, 100]): Promise<[Float32Array, record: string]> {
  const { objects, options } = await loadSVGFromURL(url);
  const shape = util.groupSVGElements(
    objects.filter((part) => part !== null),
    options,
  );
  canvas.remove(...canvas.getObjects());
  canvas.setViewportTransform([SIDE / width!, 0, 0, SIDE / height!, 0, 0]);
  canvas.add(shape);
  canvas.renderAll();
  return [fields(canvas.getContext().getImageData(0, 0, SIDE, SIDE).data), JSON.stringify(shape)];
}

async function problem(entry: ArtEntry): Promise<string[]> {
  const url = stickerUrl(entry);
  const tile = await onTile(url);
  const [page, record] = await onPage(url, entry.box && [...entry.box]);
  const apart = Math.max(...tile.map((mean, at) => Math.abs(mean - page[at]!)));
  return [
    ...(apart > 0.3 ? [`${entry.id} looks different on the page`] : []),
    ...(record.length > LARGEST_RECORD ? [`${entry.id} is too large for a page`] : []),
  ];
}

test('every drawing shows on a page what its tile shows', { timeout: 120_000 }, async () => {
  const problems: string[] = [];
  for (const entry of STICKER_INDEX.values()) problems.push(...(await problem(entry)));
  expect(problems).toEqual([]);
});
