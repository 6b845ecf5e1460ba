/** The widest sheet that every graphics card still draws in one piece. */
const MOST_WIDTH = 16_384;

/** The frames of an animated picture side by side. */
export interface GifSprite {
  /** PNG. */
  bytes: Uint8Array<ArrayBuffer>;
  /** The size of one frame. */
  width: number;
  height: number;
  frames: number;
  /** Milliseconds that each frame shows. */
  frameTime: number;
  /** Whether frames had to be left out. */
  trimmed: boolean;
}

const DEFAULT_TIME = 30;

async function openGif(address: string): Promise<ImageDecoder> {
  const response = await fetch(address);
  const decoder = new ImageDecoder({ data: await response.arrayBuffer(), type: 'image/gif' });
  await decoder.tracks.ready;
  return decoder;
}

async function layOut(decoder: ImageDecoder): Promise<GifSprite | null> {
  const total = decoder.tracks.selectedTrack?.frameCount ?? 0;
  if (total < 2) return null;
  const { image: first } = await decoder.decode();
  const { displayWidth: width, displayHeight: height, duration } = first;
  first.close();
  const frames = Math.min(total, Math.max(1, Math.floor(MOST_WIDTH / width)));
  const step = total / frames;
  const sheet = new OffscreenCanvas(width * frames, height);
  const context = sheet.getContext('2d')!;
  for (let index = 0; index < frames; index++) {
    const { image } = await decoder.decode({ frameIndex: Math.min(total - 1, Math.round(index * step)) });
    context.drawImage(image, index * width, 0, width, height);
    image.close();
  }
  const bytes = new Uint8Array(await (await sheet.convertToBlob({ type: 'image/png' })).arrayBuffer());
  // Those that stay stand in for those left out, or it would play too fast.
  const frameTime = Math.round((Math.round((duration ?? 0) / 1000) || DEFAULT_TIME) * step);
  return { bytes, width, height, frames, frameTime, trimmed: frames < total };
}

/** The sheet from which an animated GIF is played; null for a still one, and for one that can't be read. */
export async function gifSprite(address: string): Promise<GifSprite | null> {
  try {
    const decoder = await openGif(address);
    return await layOut(decoder).finally(() => decoder.close());
  } catch {
    return null;
  }
}
