import { frameOf, TICKS_PER_SECOND, type FrameRate, type Ticks } from '@vantelle/design-format/video/index';

const two = (value: number): string => String(value).padStart(2, '0');

/** Minutes and seconds: "1:05". */
export const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${two(Math.floor(seconds) % 60)}`;

/** A moment with the frame within its second: "1:05.12". */
export function timeCode(ticks: Ticks, fps: FrameRate): string {
  const seconds = Math.floor(ticks / TICKS_PER_SECOND);
  return `${clock(seconds)}.${two(frameOf(ticks, fps) - seconds * fps)}`;
}
