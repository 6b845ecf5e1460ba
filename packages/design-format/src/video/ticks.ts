import type { ClipKind, OverlayClip, VideoClip, VisualClip } from './clip-types.ts';
import type { FrameRate, Ticks } from './types.ts';

/** Frames of every rate are a whole number of ticks long. */
export const TICKS_PER_SECOND = 120;

/** The ticks nearest to a time in seconds. */
export const seconds = (time: number): Ticks => Math.round(time * TICKS_PER_SECOND);

export const toSeconds = (ticks: number): number => ticks / TICKS_PER_SECOND;

export const ticksPerFrame = (fps: FrameRate): Ticks => TICKS_PER_SECOND / fps;

/** The number of the frame that shows at a tick, counted from 0. */
export const frameOf = (ticks: number, fps: FrameRate): number => Math.floor(ticks / ticksPerFrame(fps));

export const tickOfFrame = (frame: number, fps: FrameRate): Ticks => frame * ticksPerFrame(fps);

/** How many frames it takes to show so long a time. */
export const frameCount = (duration: Ticks, fps: FrameRate): number =>
  Math.ceil(duration / ticksPerFrame(fps));

/** The first tick of the frame that shows at a tick; whatever plays may stand between two ticks. */
export const onFrame = (ticks: number, fps: FrameRate): Ticks => tickOfFrame(frameOf(ticks, fps), fps);

export const clipEnd = ({ start, duration }: { start: Ticks; duration: Ticks }): Ticks => start + duration;

export const isVisual = (clip: VideoClip): clip is VisualClip => clip.kind !== 'audio';

/** Whether a clip has a place and a look of its own. Overlays only lie over others. */
export const isThing = (clip: VideoClip): clip is Exclude<VisualClip, OverlayClip> =>
  isVisual(clip) && clip.kind !== 'overlay';

const TIMED: readonly ClipKind[] = ['video', 'gif', 'audio'];

/** Whether the clip plays something that has a time of its own. */
export const isTimedMedia = ({ kind }: Pick<VideoClip, 'kind'>): boolean => TIMED.includes(kind);
