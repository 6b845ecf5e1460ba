const SEEK_MS = 5000;

/** Files round the time at which a picture begins. This much later it has surely come, and the next hasn't. */
const INSIDE = 1e-3;

/** Seconds. Pictures from before a jump are further away, as are those of clips that hardly move. */
const NEAR = 0.5;
/** A clip that has found its moment shows it after this time at the latest. */
const PICTURE_MS = 300;

/** Settles when a picture from about this moment can be drawn, which may be a little after the video has found it. */
function pictureAt(video: HTMLVideoElement, moment: number): Promise<void> {
  return new Promise((resolve) => {
    const look = (_now: number, { mediaTime }: VideoFrameCallbackMetadata): void => {
      if (Math.abs(mediaTime - moment) < NEAR) resolve();
      else video.requestVideoFrameCallback(look);
    };
    video.requestVideoFrameCallback(look);
  });
}

/** Puts a video at a moment, and waits until its picture can be drawn; false when that isn't found within the limit. */
export async function seek(video: HTMLVideoElement, moment: number, limit = SEEK_MS): Promise<boolean> {
  const inside = moment + INSIDE;
  if (Math.abs(video.currentTime - inside) < INSIDE / 2) return true;
  const { promise: done, resolve } = Promise.withResolvers<boolean>();
  const fail = (): void => resolve(false);
  let timer = setTimeout(fail, limit);
  void pictureAt(video, inside).then(() => resolve(true));
  const found = (): void => {
    clearTimeout(timer);
    timer = setTimeout(resolve, PICTURE_MS, true);
  };
  video.addEventListener('seeked', found, { once: true });
  video.addEventListener('error', fail, { once: true });
  video.currentTime = inside;
  try {
    return await done;
  } finally {
    clearTimeout(timer);
    video.removeEventListener('error', fail);
  }
}
