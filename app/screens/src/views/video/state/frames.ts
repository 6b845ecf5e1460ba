import {
  frameCount,
  onFrame,
  ticksPerFrame,
  tickOfFrame,
  type FrameRate,
  type Ticks,
  type VideoProject,
} from '@vantelle/design-format/video/index';

/** The first tick of the first frame that begins at or after a tick. */
export const frameFrom = (ticks: number, fps: FrameRate): Ticks =>
  onFrame(ticks + ticksPerFrame(fps) - 1, fps);

/** Where the last frame of a video begins. */
export const lastFrame = ({ duration, fps }: Pick<VideoProject, 'duration' | 'fps'>): Ticks =>
  tickOfFrame(frameCount(duration, fps) - 1, fps);
