import { refuseHuge } from '../../player/huge-clip.ts';
import { seek } from '../../player/seek.ts';
import type { HostPicture } from '../host.ts';
import { FramePixels } from './frame-pixels.ts';
import { FrameReader } from './frame-reader.ts';
import type { Footage, MediaFile } from './open-file.ts';
import { LateMoment, type OpenPicture, type OpenPictureFile } from './open-picture.ts';
import { upright } from './upright.ts';

/** Milliseconds without any frame after which a moment is given up. */
const PATIENCE = 5000;

/** A clip in the browser's own player, which shows what can't be read frame by frame. It takes far longer. */
async function openElement(url: string): Promise<OpenPicture> {
  const video = document.createElement('video');
  video.muted = true;
  video.preload = 'auto';
  refuseHuge(video);
  const { promise, resolve, reject } = Promise.withResolvers<void>();
  video.onloadeddata = () => resolve();
  video.onerror = () => reject(new Error('The clip can’t be read.'));
  video.src = url;
  await promise;
  const { videoWidth: width, videoHeight: height } = video;
  if (!width) throw new Error('The file has no picture.');
  return {
    async at(seconds) {
      if (!(await seek(video, Math.min(seconds, video.duration || Infinity)))) throw new LateMoment(seconds);
      return { source: video, width, height };
    },
    close() {
      video.removeAttribute('src');
      video.load();
    },
  };
}

function readForwards({ footage, close }: MediaFile & { footage: Footage }): OpenPicture {
  let alive = (): void => {};
  const begin = (): FrameReader => new FrameReader(footage, () => alive());
  let reader = begin();
  const pixels = new FramePixels();
  const frameAt = async (seconds: number): Promise<HostPicture | null> => {
    const frame = await reader.at(seconds);
    if (!frame) return null;
    const { displayWidth, displayHeight } = frame;
    return upright(await pixels.of(frame), displayWidth, displayHeight, footage.turn);
  };
  const inTime = async (seconds: number): Promise<HostPicture | null> => {
    const { promise: late, reject } = Promise.withResolvers<never>();
    let timer: ReturnType<typeof setTimeout> | undefined;
    alive = () => {
      clearTimeout(timer);
      timer = setTimeout(() => reject(new LateMoment(seconds)), PATIENCE);
    };
    alive();
    try {
      return await Promise.race([frameAt(seconds), late]);
    } catch (failure) {
      reader.close();
      reader = begin();
      throw failure;
    } finally {
      alive = () => {};
      clearTimeout(timer);
    }
  };
  let last: Promise<unknown> = Promise.resolve();
  return {
    at(seconds) {
      const picture = last.then(() => inTime(seconds));
      last = picture.catch(() => {});
      return picture;
    },
    close() {
      reader.close();
      close();
    },
  };
}

/** Opens a clip; its frames are read forwards wherever they can be. */
export const openClip: OpenPictureFile = async (url) => {
  const { openFile } = await import('./open-file.ts');
  const file = await openFile(url).catch(() => null);
  if (file?.footage) return readForwards({ ...file, footage: file.footage });
  file?.close();
  return openElement(url);
};
