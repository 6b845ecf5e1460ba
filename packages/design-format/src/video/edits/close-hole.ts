import { clipEnd, isThing, onFrame } from '../ticks.ts';
import type { Ticks, VideoProject, VideoTrack } from '../types.ts';
import { byStart } from './clips.ts';
import { setProjectDuration } from './reshape.ts';

/** A time before the last picture in which only the background shows, with overlays or without. */
export interface Hole {
  from: Ticks;
  until: Ticks;
}

/** The first hole that shows in at least one frame. */
export function findHole({ tracks, fps }: VideoProject): Hole | null {
  const seen = tracks.flatMap(({ hidden, clips }) => (hidden ? [] : clips.filter(isThing)));
  let from = 0;
  for (const clip of seen.toSorted(byStart)) {
    if (clip.start > from && onFrame(clip.start - 1, fps) >= from) return { from, until: clip.start };
    from = Math.max(from, clipEnd(clip));
  }
  return null;
}

/** Lets what comes after a hole begin where that began. A sound that plays through it stays, and so does what follows on its track. */
export function closeHole(project: VideoProject, { from, until }: Hole): VideoProject {
  const sooner = (tick: Ticks): Ticks => Math.min(tick, Math.max(from, tick - until + from));
  const isLater = ({ start }: { start: Ticks }): boolean => start >= until;
  const moves = ({ clips }: VideoTrack): boolean =>
    clips.some(isLater) && clips.every((clip) => isLater(clip) || clipEnd(clip) <= from);
  if (project.tracks.some((track) => track.locked && moves(track))) return project;
  const tracks = project.tracks.map((track) =>
    moves(track)
      ? { ...track, clips: track.clips.map((clip) => ({ ...clip, start: sooner(clip.start) })) }
      : track,
  );
  const scenes = project.scenes
    .map((scene) => ({
      ...scene,
      start: sooner(scene.start),
      duration: sooner(clipEnd(scene)) - sooner(scene.start),
    }))
    .filter(({ duration }) => duration > 0);
  const duration = sooner(project.duration);
  return setProjectDuration({ ...project, tracks, scenes, duration }, duration);
}
