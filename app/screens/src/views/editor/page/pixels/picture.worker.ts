import type { ReadRequest } from './picture-reader.ts';

/** How long a decoded picture is kept for the next size of it, in milliseconds: it takes a lot of memory. */
const KEPT_FOR = 2000;

let last: { address: string; picture: ImageBitmap } | undefined;
let forgetting: ReturnType<typeof setTimeout> | undefined;

function forget(): void {
  last?.picture.close();
  last = undefined;
}

async function decoded({ address, file }: ReadRequest): Promise<ImageBitmap> {
  clearTimeout(forgetting);
  if (last?.address !== address) {
    forget();
    last = { address, picture: await createImageBitmap(file) };
  }
  forgetting = setTimeout(forget, KEPT_FOR);
  return last.picture;
}

async function read(request: ReadRequest): Promise<ImageData | null> {
  try {
    const { width, height } = request.size;
    const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
    context.imageSmoothingQuality = 'high';
    context.drawImage(await decoded(request), 0, 0, width, height);
    return context.getImageData(0, 0, width, height);
  } catch {
    return null;
  }
}

/** One after the other: each finds the picture that the one before has decoded. */
let reading: Promise<unknown> = Promise.resolve();

addEventListener('message', ({ data }: MessageEvent<ReadRequest>) => {
  reading = reading.then(async () => {
    const pixels = await read(data);
    postMessage(pixels, { transfer: pixels ? [pixels.data.buffer] : [] });
  });
});
