import type { VideoProject } from '@vantelle/design-format/video/index';

/** What people set while they listen: how loud and how fast something is, and how long that makes its clip. */
const BY_EAR = new Set(['volume', 'muted', 'speed', 'duration']);

function isAlike(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return false;
  const keys = new Set([...Object.keys(one), ...Object.keys(other)]) as Set<never>;
  return [...keys].every((key) => BY_EAR.has(key) || isAlike(one[key], other[key]));
}

/** Whether two videos are one film but for what is set by ear: the change then is heard while it plays. */
export const isSameFilm = (one: VideoProject, other: VideoProject): boolean => isAlike(one, other);
