import { runningVideos } from '../pictures/running-videos.ts';

/** Seconds. A video that is further off jumps to its moment; others run a little faster or slower until they are there. */
const FAR = 1;

/** How much faster a video runs for each second that it is late, and its slowest and fastest speed. */
const HASTE = 3;
const SLOWEST = 0.3;
const FASTEST = 3;

/** Seconds by which a video that rests may be off. */
const NEAR = 1e-3;

/** How far a video is behind its moment. One that goes round may be about to begin anew. */
function lateness(video: HTMLVideoElement, moment: number): number {
  const late = moment - video.currentTime;
  const { duration } = video;
  if (!Number.isFinite(duration) || Math.abs(late) < duration / 2) return late;
  return late - Math.sign(late) * duration;
}

/** Lets a video run by the clock of its film, whatever has been done to it meanwhile. */
export function runAt(video: HTMLVideoElement, moment: number): void {
  runningVideos.add(video);
  const late = lateness(video, moment);
  if (Math.abs(late) > FAR && !video.seeking) video.currentTime = moment;
  const haste = Math.min(FASTEST, Math.max(SLOWEST, 1 + HASTE * late));
  const speed = Math.abs(late) > FAR ? 1 : Math.round(haste * 10) / 10;
  if (video.playbackRate !== speed) video.playbackRate = speed;
  // One that can't play shows its first moment.
  if (video.paused) video.play().catch(() => {});
}

/** Lets a video rest at a moment. */
export function restAt(video: HTMLVideoElement, moment: number): void {
  runningVideos.add(video);
  if (!video.paused) video.pause();
  if (Math.abs(video.currentTime - moment) > NEAR && !video.seeking) video.currentTime = moment;
}

/** Lets a video go that its film doesn't show any more. */
export function letGo(video: HTMLVideoElement): void {
  runningVideos.delete(video);
  video.pause();
  video.playbackRate = 1;
}
