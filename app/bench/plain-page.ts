// Draws the same pages with nothing but the browser's own calls.
import type { ElementRecord } from '@vantelle/design-format';
import { drawPlain } from '../../packages/canvas-engine/bench/workload.ts';

const pictures = new Map<string, HTMLImageElement>();

async function loadPictures(addresses: string[]): Promise<void> {
  for (const address of addresses) {
    const picture = Object.assign(new Image(), { src: address });
    await picture.decode();
    pictures.set(address, picture);
  }
}

function drawPage(width: number, height: number, ground: string, records: ElementRecord[]): Uint8Array {
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  context.fillStyle = ground;
  context.fillRect(0, 0, width, height);
  for (const record of records) drawPlain(context as never, record, pictures);
  return new Uint8Array(context.getImageData(0, 0, width, height).data.buffer);
}

/** Draws a page to its last pixel and leaves it at that. */
const drawOnly = (...given: Parameters<typeof drawPage>): number => drawPage(...given).length;

Object.assign(window, { loadPictures, drawPage, drawOnly });
