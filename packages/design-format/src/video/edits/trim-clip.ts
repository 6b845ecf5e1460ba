import { sourceLength } from '../check-clip.ts';
import type { VideoClip } from '../clip-types.ts';
import { clipEnd } from '../ticks.ts';
import type { Ticks, VideoProject } from '../types.ts';
import { byStart, findClip, replaceClip, shortest, type FoundClip, type NewId } from './clips.ts';
import { downTo, ROUNDED, settled } from './fit-clip.ts';

/** Clips of the shortest sounds are less than a frame long: they stay so. */
const leastOf = (project: VideoProject, { duration }: VideoClip): Ticks =>
  Math.min(shortest(project), duration);

const speedOf = (clip: VideoClip): number => ('speed' in clip ? clip.speed : 1);

function trimmedEnd(project: VideoProject, { track, clip }: FoundClip, delta: Ticks): VideoClip {
  const end = clipEnd(clip);
  const starts = track.clips
    .filter(({ id, start }) => id !== clip.id && start >= end)
    .map(({ start }) => start);
  const length = sourceLength(project, clip);
  const trimIn = 'trimIn' in clip ? clip.trimIn : 0;
  const mediaEnd = length === null ? Infinity : clip.start + downTo((length - trimIn) / speedOf(clip));
  const furthest = Math.min(project.duration, Math.max(mediaEnd, end), ...starts);
  const next = Math.max(Math.min(end + delta, furthest), clip.start + leastOf(project, clip));
  return next === end ? clip : settled({ ...clip, duration: next - clip.start });
}

/** The earliest tick at which a clip may begin: what its media has before it came off by trimming. */
function mediaStart(project: VideoProject, clip: VideoClip): Ticks {
  if (!('trimIn' in clip) || clip.kind === 'gif') return 0;
  const before = clip.trimIn && Math.floor((clip.trimIn + ROUNDED) / clip.speed);
  const most = Math.floor(((sourceLength(project, clip) ?? Infinity) + 1) / clip.speed);
  return Math.max(clip.start - before, Math.min(clipEnd(clip) - most, clip.start));
}

function trimmedStart(project: VideoProject, { track, clip }: FoundClip, delta: Ticks): VideoClip {
  const { start, duration } = clip;
  const ends = track.clips.filter((each) => each.id !== clip.id && clipEnd(each) <= start).map(clipEnd);
  const earliest = Math.max(0, mediaStart(project, clip), ...ends);
  const next = Math.min(Math.max(start + delta, earliest), clipEnd(clip) - leastOf(project, clip));
  const moved = next - start;
  if (moved === 0) return clip;
  const trimmed = { ...clip, start: next, duration: duration - moved };
  return settled(
    'trimIn' in trimmed ? { ...trimmed, trimIn: downTo(trimmed.trimIn + moved * trimmed.speed) } : trimmed,
  );
}

/** Moves one edge of a clip, as far as its neighbours, the video and its media let it. */
export function trimClip(
  project: VideoProject,
  id: string,
  edge: 'start' | 'end',
  delta: Ticks,
): VideoProject {
  const found = findClip(project, id);
  if (!found || found.track.locked) return project;
  const trimmed = (edge === 'end' ? trimmedEnd : trimmedStart)(project, found, Math.round(delta));
  return trimmed === found.clip ? project : replaceClip(project, trimmed);
}

const without = <Clip extends VideoClip>(clip: Clip, ...fields: string[]): Clip =>
  Object.fromEntries(Object.entries(clip).filter(([field]) => !fields.includes(field))) as Clip;

/** The part of a clip from a tick on. It plays on where the first part stops. */
function tailOf(clip: VideoClip, at: Ticks, id: string): VideoClip {
  const played = at - clip.start;
  const tail = {
    ...without(clip, 'fadeIn', 'in', 'transition'),
    id,
    start: at,
    duration: clip.duration - played,
  };
  return 'trimIn' in tail ? { ...tail, trimIn: downTo(tail.trimIn + played * tail.speed) } : tail;
}

/** Cuts a clip in two; each part is at least a frame long. */
export function splitClip(project: VideoProject, id: string, tick: Ticks, newId: NewId): VideoProject {
  const found = findClip(project, id);
  const at = Math.round(tick);
  if (!found || found.track.locked) return project;
  const { track, clip } = found;
  if (at < clip.start + shortest(project) || at > clipEnd(clip) - shortest(project)) return project;
  const head = settled({ ...without(clip, 'fadeOut', 'out'), duration: at - clip.start });
  const others = track.clips.filter((each) => each !== clip);
  const clips = [...others, head, settled(tailOf(clip, at, newId()))].toSorted(byStart);
  return { ...project, tracks: project.tracks.map((each) => (each === track ? { ...track, clips } : each)) };
}
