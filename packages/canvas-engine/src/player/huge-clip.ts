/** Twice what a frame of 8K has. A small file may hold larger ones, and a decoder takes gigabytes for a few of them. */
const MOST_PIXELS = 70e6;

/** Whether frames of this size are more than a clip may have. */
export const isHuge = (width = 0, height = 0): boolean => width * height > MOST_PIXELS;

/** Has a player fail for such a clip as for one that it can't read, as soon as it knows the size. */
export function refuseHuge(player: HTMLVideoElement): void {
  player.addEventListener('loadedmetadata', (event) => {
    if (!isHuge(player.videoWidth, player.videoHeight)) return;
    event.stopImmediatePropagation();
    player.src = '';
  });
}
