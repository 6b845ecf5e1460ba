import { TICKS_PER_SECOND } from '@vantelle/design-format/video/index';
import type { Stretch } from './timeline-view.ts';

/** Seconds between two time marks. */
const STEPS = [1, 2, 5, 10, 15, 30, 60, 120, 300, 600, 1200, 1800, 3600];
/** Pixels that a mark with its time needs. */
const LEAST_ROOM = 56;

/** The seconds that are marked in a stretch of the timeline, at a scale in pixels of a second. */
export function marksIn({ from, until }: Stretch, pps: number): number[] {
  const step = STEPS.find((seconds) => seconds * pps >= LEAST_ROOM) ?? STEPS.at(-1)!;
  const first = Math.max(0, Math.floor(from / TICKS_PER_SECOND / step));
  const last = Math.ceil(until / TICKS_PER_SECOND / step);
  return Array.from({ length: last - first + 1 }, (_, index) => (first + index) * step);
}
