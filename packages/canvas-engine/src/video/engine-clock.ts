import { TICKS_PER_SECOND, type Ticks } from '@vantelle/design-format/video/index';
import type { VideoClock } from './engine-types.ts';

/** A clock that begins at a tick, some milliseconds from now. */
export function clockFrom(from: Ticks, wait = 0): VideoClock {
  const begin = performance.now() + wait;
  return () => from + (Math.max(0, performance.now() - begin) / 1000) * TICKS_PER_SECOND;
}

/** Seconds. An output that is further off than this has no working device: its time stands still, or jumps. */
const TRUSTED = 0.25;

/** The second of an audio output that is heard now; nothing before it has begun, and without a device. */
export function heardNow(context: AudioContext): number | undefined {
  const { contextTime = 0, performanceTime = 0 } = context.getOutputTimestamp();
  return contextTime > 0 ? contextTime + (performance.now() - performanceTime) / 1000 : undefined;
}

/**
 * A clock that follows what is heard, which began at a time of the audio output. Over a long video that and the computer's
 * own clock drift apart.
 */
export function clockOf(context: AudioContext, from: Ticks, startsAt: number): VideoClock {
  const plain = clockFrom(from, (startsAt - context.currentTime + context.outputLatency) * 1000);
  return () => {
    const expected = plain();
    const heard = heardNow(context);
    if (heard === undefined) return expected;
    const ticks = from + (heard - startsAt) * TICKS_PER_SECOND;
    const isTrusted = Math.abs(ticks - expected) < TRUSTED * TICKS_PER_SECOND;
    return isTrusted ? Math.max(from, ticks) : expected;
  };
}
