import {
  addClip,
  clipEnd,
  onFrame,
  setProjectDuration,
  type MediaEntry,
  type NewId,
  type Ticks,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { itemOf } from '../../../shared/studio/items/media-item.ts';
import { withMedia } from './media-use.ts';
import { afterPictures, placed, withTrack } from './placing.ts';
import type { TimelinePlace } from './studio-types.ts';

/** A video with new clips, and their ids. */
interface Batch {
  project: VideoProject;
  ids: readonly string[];
}

/** "Photos", then "Photos 2", "Photos 3" … */
export function batchName({ tracks }: Pick<VideoProject, 'tracks'>, base: string): string {
  const numbers = tracks.flatMap(({ name }) => {
    if (name === base) return 1;
    const number = name.startsWith(`${base} `) ? name.slice(base.length + 1) : '';
    return /^\d+$/.test(number) ? Number(number) : [];
  });
  return numbers.length ? `${base} ${Math.max(...numbers) + 1}` : base;
}

/** Puts files on a track one after the other; the video grows with them. */
function run(
  { project, ids }: Batch,
  entries: readonly MediaEntry[],
  { trackId, ticks, newId }: { trackId: string; ticks: Ticks; newId: NewId },
): Batch {
  let [next, start] = [project, ticks];
  const made = entries.map((entry) => {
    const clip = itemOf(entry).make(next, newId(), start);
    start = clipEnd(clip);
    const long = start > next.duration ? setProjectDuration(next, start) : next;
    next = addClip(long, trackId, clip);
    return clip.id;
  });
  return { project: next, ids: [...ids, ...made] };
}

/** From the tick on, or after all that is there where that would be in the way. */
function onTrack(
  batch: Batch,
  entries: readonly MediaEntry[],
  place: Required<TimelinePlace>,
  newId: NewId,
): Batch {
  const { project } = batch;
  const track = project.tracks.find(({ id }) => id === place.trackId);
  if (!track || track.locked) return batch;
  const start = onFrame(Math.max(0, place.ticks), project.fps);
  const length = entries.reduce((sum, entry) => sum + itemOf(entry).make(project, '', 0).duration, 0);
  const isFree = track.clips.every((clip) => clipEnd(clip) <= start || clip.start >= start + length);
  const ticks = isFree ? start : Math.max(start, ...track.clips.map(clipEnd));
  return run(batch, entries, { trackId: track.id, ticks, newId });
}

/** A single file goes like one that is added alone; several get a track together. */
function onNewTrack(
  batch: Batch,
  entries: readonly MediaEntry[],
  { kind, base, ticks, newId }: { kind: 'image' | 'video'; base: string; ticks: Ticks; newId: NewId },
): Batch {
  const { project, ids } = batch;
  if (!entries.length) return batch;
  const after = afterPictures(project, ticks);
  if (after) return run(batch, entries, { ...after, newId });
  if (entries.length === 1) {
    const id = newId();
    return { project: placed(project, itemOf(entries[0]!), { id, newId, ticks })!, ids: [...ids, id] };
  }
  const name = batchName(project, base);
  const made = withTrack(project, kind, newId, { onTop: true, name });
  return run({ project: made.project, ids }, entries, { trackId: made.trackId, ticks, newId });
}

/** Puts files into a video: on a track that was pointed at, else photos and clips on new tracks, or after those that show. */
export function putBatch(
  project: VideoProject,
  entries: readonly MediaEntry[],
  { ticks, trackId }: TimelinePlace,
  newId: NewId,
): Batch {
  const batch: Batch = { project: withMedia(project, entries), ids: [] };
  if (trackId !== undefined) return onTrack(batch, entries, { ticks, trackId }, newId);
  const at = { ticks: onFrame(ticks, project.fps), newId };
  const photos = entries.filter(({ kind }) => kind === 'image');
  const clips = entries.filter(({ kind }) => kind !== 'image');
  const withPhotos = onNewTrack(batch, photos, { kind: 'image', base: 'Photos', ...at });
  return onNewTrack(withPhotos, clips, { kind: 'video', base: 'Videos', ...at });
}
