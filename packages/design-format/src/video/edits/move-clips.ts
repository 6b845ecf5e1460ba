import { clipEnd } from '../ticks.ts';
import type { Ticks, VideoProject, VideoTrack } from '../types.ts';
import { byStart, fits, openClips, trackTakes } from './clips.ts';

type Placed = ReturnType<typeof openClips>[number];

/** How many tracks down the target lies from the anchor; undefined when it isn't there. */
function trackShift(
  { tracks }: VideoProject,
  moving: readonly Placed[],
  target: string | undefined,
  anchor: string | undefined,
): number | undefined {
  if (target === undefined) return 0;
  const place = tracks.findIndex(({ id }) => id === target);
  const from = (moving.find(({ clip }) => clip.id === anchor) ?? moving[0]!).place;
  return place < 0 ? undefined : place - from;
}

function received(moved: readonly Placed[], track: VideoTrack, place: number): VideoTrack {
  const away = new Set(moved.map(({ clip }) => clip.id));
  const arrived = moved.filter((each) => each.place === place).map(({ clip }) => clip);
  const stayed = track.clips.filter(({ id }) => !away.has(id));
  if (!arrived.length && stayed.length === track.clips.length) return track;
  return { ...track, clips: [...stayed, ...arrived].toSorted(byStart) };
}

/** Whether the track that a clip has come to is open, takes it and has room for it. */
function isAtHome(project: VideoProject, { place, clip }: Placed): boolean {
  const track = project.tracks[place];
  if (!track || track.locked || !trackTakes(track, clip) || clipEnd(clip) > project.duration) return false;
  return fits(track.clips, clip, [clip.id]);
}

/**
 * Moves clips and their groups in time, and by as many tracks as take the anchor to the target. They stop at the start of
 * the video; where one of them has no room, all stay.
 */
export function moveClips(
  project: VideoProject,
  ids: readonly string[],
  delta: Ticks,
  target?: string,
  anchor: string | undefined = ids[0],
): VideoProject {
  const moving = openClips(project, ids);
  const down = moving.length ? trackShift(project, moving, target, anchor) : undefined;
  const shift = Math.max(Math.round(delta), -Math.min(...moving.map(({ clip }) => clip.start)));
  if (down === undefined || (down === 0 && shift === 0)) return project;
  const moved = moving.map(({ place, clip }) => ({
    place: place + down,
    clip: { ...clip, start: clip.start + shift },
  }));
  const next = {
    ...project,
    tracks: project.tracks.map((track, place) => received(moved, track, place)),
  };
  return moved.every((each) => isAtHome(next, each)) ? next : project;
}
