import type { Size } from '../print/print.ts';

/** Frames of 16 × 16 pixel blocks: the most that video players are made for, and the longest side that they take. */
const MOST_BLOCKS = 36_864;
const LONGEST_SIDE = 4096;

/** The shorter side of a video that looks sharp on a telephone and a television. */
export const USUAL_VIDEO_SIDE = 1080;

const toEven = (side: number): number => Math.max(2, Math.round(side / 2) * 2);

/** The pixels of a design's video whose shorter side is about `shortSide`. Its sides are even, as video needs them. */
export function videoSize({ width, height }: Size, shortSide: number): Size {
  const wanted = shortSide / Math.min(width, height);
  const most = Math.min(
    LONGEST_SIDE / Math.max(width, height),
    Math.sqrt((MOST_BLOCKS * 256) / (width * height)) * 0.99,
  );
  const scale = Math.min(wanted, most);
  return { width: toEven(width * scale), height: toEven(height * scale) };
}
