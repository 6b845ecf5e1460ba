import {
  addClip,
  addTrack,
  clipEnd,
  covers,
  fillsFrame,
  isVisual,
  onFrame,
  setProjectDuration,
  trackTakes,
  type NewId,
  type Ticks,
  type TrackKind,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { inFreePlace } from './free-place.ts';
import { withMedia } from './media-use.ts';
import type { StudioItem } from '../../../shared/studio/items/studio-item.ts';
import type { TimelinePlace } from './studio-types.ts';
import { STACK, TRACK_NAMES } from './tracks.table.ts';

export interface NewTrack {
  project: VideoProject;
  trackId: string;
}

/** Adds a track, in front of all others or where its kind belongs. */
export function withTrack(
  project: VideoProject,
  kind: TrackKind,
  newId: NewId,
  { onTop = false, name }: { onTop?: boolean; name?: string } = {},
): NewTrack {
  const { tracks } = project;
  const before = new Set(STACK.slice(0, STACK.indexOf(kind) + 1));
  const place = onTop ? 0 : tracks.findLastIndex((track) => before.has(track.kind)) + 1;
  const alike = tracks.filter((track) => track.kind === kind).length;
  const trackId = newId();
  const title = name ?? (alike ? `${TRACK_NAMES[kind]} ${alike + 1}` : TRACK_NAMES[kind]);
  return { project: addTrack(project, kind, title, () => trackId, place), trackId };
}

const isFree = ({ tracks }: VideoProject, trackId: string, clip: VideoClip): boolean => {
  const track = tracks.find(({ id }) => id === trackId);
  if (!track || track.locked || !trackTakes(track, clip)) return false;
  return track.clips.every((other) => clipEnd(other) <= clip.start || other.start >= clipEnd(clip));
};

/**
 * Where a photo or a film goes that is added at a tick: after those that fill the picture there, so that none hides another.
 * Null where there are none.
 */
export function afterPictures(project: VideoProject, ticks: Ticks): Required<TimelinePlace> | null {
  const own = new Set(project.media.flatMap(({ id, source }) => (source === 'generated' ? [] : id)));
  const isInTheWay = (clip: VideoClip): boolean =>
    isVisual(clip) &&
    'media' in clip &&
    own.has(clip.media) &&
    covers(clip, ticks) &&
    fillsFrame(clip, project);
  const track = project.tracks.find(({ locked, clips }) => !locked && clips.some(isInTheWay));
  return track ? { trackId: track.id, ticks: clipEnd(track.clips.at(-1)!) } : null;
}

/** A video that has an item of a panel as its clip `id`; null when the wished track has no room for it. */
export function placed(
  project: VideoProject,
  item: StudioItem,
  { id, newId, ticks, trackId }: TimelinePlace & { id: string; newId: NewId },
): VideoProject | null {
  const { media } = item;
  const known = withMedia(project, media ? [media] : []);
  const made = item.make(known, id, onFrame(ticks, project.fps));
  const clip = isVisual(made) ? inFreePlace(project, made) : made;
  const end = clipEnd(clip);
  const long = end > known.duration ? setProjectDuration(known, end) : known;
  const isPicture = media && media.kind !== 'audio' && media.source !== 'generated';
  const after = trackId === undefined && isPicture ? afterPictures(project, ticks) : null;
  if (after) return placed(project, item, { id, newId, ...after });
  if (trackId !== undefined) return isFree(long, trackId, clip) ? addClip(long, trackId, clip) : null;
  const onNew = withTrack(long, item.track, newId, { onTop: !item.behind });
  return addClip(onNew.project, onNew.trackId, clip);
}
