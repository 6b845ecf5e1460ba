import {
  findClip,
  isVisual,
  patchClip,
  ticksPerFrame,
  type ClipPatch,
  type MediaEntry,
  type Ticks,
  type TrackKind,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { FULL_VOLUME } from '../../../shared/studio/items/media-item.ts';
import { withMedia } from './media-use.ts';

/** Why something can't take a clip's place; empty when it can. */
export type Refusal = '' | 'kind' | 'locked' | 'same';

type PlayingClip = Extract<VideoClip, { media: string }>;

/** Whether a clip shows or plays a file, which another one can replace. */
export const hasMedia = (clip: VideoClip): clip is PlayingClip => 'media' in clip;

/** The track for a sound that the application makes; the person's own sounds fit both kinds. */
const partOf = ({ source, recipe }: MediaEntry): TrackKind | null => {
  if (source !== 'generated') return null;
  return recipe?.type === 'pads' ? 'audio' : 'sfx';
};

/** Whether a file can take the place of what a clip shows or plays. */
export function replaceCheck(project: VideoProject, id: string, entry: MediaEntry): Refusal {
  const { clip, track } = findClip(project, id) ?? {};
  if (!clip || !track) return 'kind';
  if (track.locked) return 'locked';
  if (!hasMedia(clip) || (clip.kind === 'audio') !== (entry.kind === 'audio')) return 'kind';
  const part = clip.kind === 'audio' && partOf(entry);
  if (part && part !== track.kind) return 'kind';
  return clip.media === entry.id ? 'same' : '';
}

/** How long a clip may stay with another file: a sound that repeats fills any time. */
function lengthWith(clip: PlayingClip, { kind, duration }: MediaEntry, frame: Ticks): Ticks {
  const isBounded = kind === 'video' || (kind === 'audio' && !(clip.kind === 'audio' && clip.loop));
  const room = isBounded && duration ? duration / clip.speed : Infinity;
  return room < clip.duration ? Math.max(frame, Math.floor(room / frame) * frame) : clip.duration;
}

/** How loud a clip is with another file: a film in the place of something silent sounds as one that is added. */
function volumeWith({ media }: VideoProject, clip: PlayingClip, { kind }: MediaEntry): number {
  const before = media.find(({ id }) => id === clip.media);
  const wasFilm = clip.kind === 'video' && before?.source !== 'generated';
  return kind === 'video' && !wasFilm ? FULL_VOLUME : clip.volume;
}

/** A video in which a clip shows another file, from its beginning; the clip ends with a file that is shorter. */
export function withReplaced(project: VideoProject, id: string, entry: MediaEntry): VideoProject {
  const clip = findClip(project, id)?.clip;
  if (!clip || !hasMedia(clip)) return project;
  const duration = lengthWith(clip, entry, ticksPerFrame(project.fps));
  const volume = volumeWith(project, clip, entry);
  const patch: ClipPatch = { media: entry.id, trimIn: 0, duration, volume };
  const known = withMedia(project, [entry]);
  const next = patchClip(known, id, isVisual(clip) ? { ...patch, kind: entry.kind, crop: undefined } : patch);
  return next === known ? project : next;
}

/** A template's media with the person's own files: each once, under an id that nothing else has. */
export function withKept(
  template: readonly MediaEntry[],
  own: readonly MediaEntry[],
  newId: () => string,
): MediaEntry[] {
  const kept = [...template];
  for (const entry of own) {
    if (entry.ref && kept.some(({ ref }) => ref === entry.ref)) continue;
    const isTaken = kept.some(({ id }) => id === entry.id);
    kept.push(isTaken ? { ...entry, id: newId() } : entry);
  }
  return kept;
}

/** The clip of a track that its Replace button is for, or why there is none. */
export function replaceTarget(
  { tracks }: Pick<VideoProject, 'tracks'>,
  trackId: string,
  chosen: readonly string[],
): { clip: string | null; why: string } {
  const track = tracks.find(({ id }) => id === trackId);
  if (!track) return { clip: null, why: '' };
  if (track.locked) return { clip: null, why: 'Unlock the track to replace' };
  if (!track.clips.length) return { clip: null, why: 'Nothing on this track to replace' };
  const own = track.clips.filter(({ id }) => chosen.includes(id));
  const [clip, ...more] = own.length ? own : track.clips;
  if (more.length) return { clip: null, why: 'Select one clip to replace' };
  return hasMedia(clip!)
    ? { clip: clip!.id, why: '' }
    : { clip: null, why: 'That clip has no picture or clip to replace' };
}
