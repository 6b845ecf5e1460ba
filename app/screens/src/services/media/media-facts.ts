import { refuseHuge } from '@vantelle/canvas-engine/player/huge-clip';

/** What can be told of a file before it is placed. */
export interface PictureFacts {
  width: number;
  height: number;
  /** The length of a clip; 0 for anything that doesn't say. */
  seconds: number;
}

/** How long a sound lasts by its own packets: a browser only guesses it from the size of many files. */
async function soundSeconds(address: string): Promise<number | undefined> {
  const { openFile } = await import('@vantelle/canvas-engine/video/media/open-file');
  const { audio, close } = await openFile(address);
  return Promise.resolve(audio?.computeDuration()).finally(close);
}

/** The metadata of a clip or a sound; rejects when it can't be read. */
export async function mediaFacts(kind: 'video' | 'audio', address: string): Promise<PictureFacts> {
  const media = Object.assign(document.createElement(kind), { muted: true, preload: 'metadata' });
  if (media instanceof HTMLVideoElement) refuseHuge(media);
  const heard = (event: string): Promise<void> =>
    new Promise((resolve, reject) => {
      media.addEventListener(event, () => resolve(), { once: true });
      media.addEventListener('error', () => reject(new Error('the file can’t be played')), { once: true });
    });
  try {
    const known = heard('loadedmetadata');
    media.src = address;
    await known;
    if (media.duration === Infinity) {
      // What a browser has recorded says only at its end how long it is.
      const end = heard('seeked');
      media.currentTime = Number.MAX_SAFE_INTEGER;
      await end;
    }
    const { videoWidth: width = 0, videoHeight: height = 0 } = media as Partial<HTMLVideoElement>;
    const told = Number.isFinite(media.duration) ? media.duration : 0;
    const exact = kind === 'audio' ? await soundSeconds(address).catch(() => undefined) : undefined;
    return { width, height, seconds: exact ?? told };
  } finally {
    // An element that is only let go keeps its connection for a while.
    media.removeAttribute('src');
    media.load();
  }
}

/** The natural size of a picture, as it is turned; rejects for one that can't be read. */
export async function pictureSize(address: string): Promise<Pick<PictureFacts, 'width' | 'height'>> {
  const picture = new Image();
  const { promise, resolve, reject } = Promise.withResolvers<unknown>();
  picture.onload = resolve;
  picture.onerror = reject;
  picture.src = address;
  await promise.catch(() => {});
  if (!picture.naturalWidth) throw new Error('That picture could not be read.');
  return { width: picture.naturalWidth, height: picture.naturalHeight };
}
