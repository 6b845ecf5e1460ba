import type { VideoClip } from './clip-types.ts';
import type { ClipMotion, MotionSide } from './motion-types.ts';
import { clipEnd, isVisual } from './ticks.ts';
import type { Ticks } from './types.ts';

/** How long a motion keeps a clip from being at rest; counted from the clip's start or end. */
export const motionLength = (motion: ClipMotion | undefined): Ticks =>
  motion ? motion.delay + motion.duration : 0;

/** The tick of the project at which a clip is first whole, and at the latest when it begins to go. */
export function clipRevealTick(clip: VideoClip): Ticks {
  const { start, duration, fadeIn = 0, fadeOut = 0 } = clip;
  if (!isVisual(clip)) return start;
  const arrived = Math.max(motionLength(clip.in), clip.transition?.duration ?? 0, fadeIn);
  const leaving = duration - Math.max(motionLength(clip.out), fadeOut);
  return start + Math.max(0, Math.min(arrived, leaving, duration - 1));
}

/** What to play to see one motion, and where to stop afterwards; ticks of the project. */
export interface MotionSpan {
  from: Ticks;
  until: Ticks;
  rest: Ticks;
}

/** The span of a motion with some time at rest beside it; undefined for a clip without. */
export function motionSpan(clip: VideoClip, side: MotionSide, hold: Ticks): MotionSpan | undefined {
  const motion = isVisual(clip) ? clip[side] : undefined;
  if (!motion) return undefined;
  const start = clip.start;
  const end = clipEnd(clip);
  if (side === 'in') {
    const until = Math.min(end, start + motionLength(motion) + hold);
    return { from: start, until, rest: clipRevealTick(clip) };
  }
  const begins = end - motionLength(motion);
  return { from: Math.max(start, begins - hold), until: end, rest: Math.max(start, begins - 1) };
}
