import type { PictureReader, PictureSize } from '@vantelle/canvas-engine/filters/small-copies';

export interface ReadRequest {
  address: string;
  file: Blob;
  size: PictureSize;
}

type Answer = (pixels: ImageData | null) => void;

let worker: Worker | undefined;
/** Those who wait for a picture, in the order in which they asked. */
let waiting: Answer[] = [];

function hire(): Worker {
  const hired = new Worker(new URL('./picture.worker.ts', import.meta.url), { type: 'module' });
  hired.onmessage = ({ data }: MessageEvent<ImageData | null>) => waiting.shift()?.(data);
  hired.onerror = () => {
    hired.terminate();
    worker = undefined;
    const unanswered = waiting;
    waiting = [];
    for (const answer of unanswered) answer(null);
  };
  return hired;
}

/** Reads photos beside the window: decoding one from a camera would hold it up. */
export const readPicture: PictureReader = async ({ src }, size) => {
  try {
    const file = await (await fetch(src)).blob();
    worker ??= hire();
    const { promise, resolve } = Promise.withResolvers<ImageData | null>();
    waiting.push(resolve);
    worker.postMessage({ address: src, file, size } satisfies ReadRequest);
    return await promise;
  } catch {
    return null;
  }
};
