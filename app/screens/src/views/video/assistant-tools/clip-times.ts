import {
  clipEnd,
  findClip,
  patchClip,
  setClipDuration,
  type Ticks,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { clamp } from '../../../controls/rounding.ts';

/** Where a clip can begin without meeting another one, as near to a moment as there is room; null when there is none. */
function nearestStart({ tracks, duration }: VideoProject, clip: VideoClip, wanted: Ticks): Ticks | null {
  const track = tracks.find(({ clips }) => clips.some(({ id }) => id === clip.id))!;
  const others = track.clips.filter(({ id }) => id !== clip.id);
  const gaps = [0, ...others.map(clipEnd)].map((from) => ({
    from,
    to:
      Math.min(duration, ...others.map(({ start }) => start).filter((start) => start >= from)) -
      clip.duration,
  }));
  const starts = gaps.filter(({ from, to }) => from <= to).map(({ from, to }) => clamp(wanted, from, to));
  const away = (start: Ticks): number => Math.abs(start - wanted);
  return starts.toSorted((one, other) => away(one) - away(other))[0] ?? null;
}

function moveTo(project: VideoProject, id: string, wanted: Ticks): VideoProject {
  const start = nearestStart(project, findClip(project, id)!.clip, wanted);
  return start === null ? project : patchClip(project, id, { start });
}

/** Gives a clip another place and length, each as far as there is room. What becomes shorter does so before it moves. */
export function retimed(
  project: VideoProject,
  id: string,
  { start, duration }: { start?: Ticks; duration?: Ticks },
): VideoProject {
  const clip = findClip(project, id)!.clip;
  const shorter =
    duration === undefined ? project : setClipDuration(project, id, Math.min(duration, clip.duration));
  const moved = start === undefined ? shorter : moveTo(shorter, id, start);
  return duration === undefined ? moved : setClipDuration(moved, id, duration);
}
