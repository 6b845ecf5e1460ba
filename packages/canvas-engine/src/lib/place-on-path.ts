import { type IText, type Path, util } from '../scene.ts';

/** A point of a path, and the direction in which the path runs there, in radians. */
export interface PlaceOnPath {
  x: number;
  y: number;
  angle: number;
}

export const lengthOf = ({ segmentsInfo }: Path): number => segmentsInfo?.at(-1)?.length ?? 0;

/** Where a text of this width begins on a path, counted along the path; before its start where the text is longer. */
export function startOnPath(text: IText, length: number, width: number): number {
  const isBackwards = text.pathSide === 'right';
  const free = length - width;
  const starts: Readonly<Record<string, number>> = {
    center: free / 2,
    left: isBackwards ? free : 0,
    right: isBackwards ? 0 : free,
  };
  return (starts[text.textAlign] ?? 0) + text.pathStartOffset * (isBackwards ? -1 : 1);
}

/** So near its ends, a path still has a direction. */
const WITHIN = 0.001;

const pointAt = ({ path, segmentsInfo }: Path, at: number): PlaceOnPath =>
  util.getPointOnPath(path, at, segmentsInfo) as PlaceOnPath;

/** Ends that are nearer than this share of the path are one point. */
const SAME = 0.001;

function isClosed(path: Path, length: number): boolean {
  const start = pointAt(path, WITHIN * length);
  const end = pointAt(path, (1 - WITHIN) * length);
  return Math.hypot(start.x - end.x, start.y - end.y) < (2 * WITHIN + SAME) * length;
}

/** A place along a path. Beyond its ends a closed path goes round once more, and an open one goes straight on. */
export function placeOnPath(path: Path, at: number): PlaceOnPath {
  const length = lengthOf(path);
  if (at >= 0 && at <= length) return pointAt(path, at);
  if (isClosed(path, length)) return pointAt(path, ((at % length) + length) % length);
  const end = pointAt(path, (at < 0 ? WITHIN : 1 - WITHIN) * length);
  const beyond = at < 0 ? at : at - length;
  return { ...end, x: end.x + beyond * Math.cos(end.angle), y: end.y + beyond * Math.sin(end.angle) };
}
