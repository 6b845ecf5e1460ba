import {
  rewrite,
  type MediaEntry,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { mediaHash } from './video-files.ts';

/** The files that the person brought, without what the application makes itself. */
export const ownMedia = ({ media }: Pick<VideoProject, 'media'>): MediaEntry[] =>
  media.filter(({ source }) => source !== 'generated');

/** The video's own record of a file that comes in again, else the new one: nothing is listed twice. */
export const knownFile = ({ media }: Pick<VideoProject, 'media'>, entry: MediaEntry): MediaEntry =>
  media.find(({ ref, kind }) => ref === entry.ref && kind === entry.kind) ?? entry;

/** A video that knows these files, each once. */
export function withMedia(project: VideoProject, entries: readonly MediaEntry[]): VideoProject {
  const added = entries.filter(({ id }) => !project.media.some((known) => known.id === id));
  return added.length ? { ...project, media: [...project.media, ...added] } : project;
}

/** Adds files of the library that the video doesn't have yet. */
export function withNewFiles(project: VideoProject, entries: readonly MediaEntry[]): VideoProject {
  const isSound = ({ kind }: MediaEntry): boolean => kind === 'audio';
  const isThere = (entry: MediaEntry): boolean =>
    project.media.some((one) => mediaHash(one) === mediaHash(entry) && isSound(one) === isSound(entry));
  return withMedia(
    project,
    entries.filter((entry) => !isThere(entry)),
  );
}

const uses = (clip: VideoClip, ids: readonly string[]): boolean =>
  'media' in clip && ids.includes(clip.media);

/** A video without these files and the clips that use them, on locked tracks too. */
export function withoutMedia(project: VideoProject, ids: readonly string[]): VideoProject {
  const next = rewrite(project, (track) => {
    const clips = track.clips.filter((clip) => !uses(clip, ids));
    return clips.length < track.clips.length ? { ...track, clips } : track;
  });
  const media = project.media.filter(({ id }) => !ids.includes(id));
  return media.length < project.media.length ? { ...next, media } : next;
}

/** The clips of a file on one track. */
export interface MediaUse {
  track: string;
  locked: boolean;
  clips: number;
}

/** Where a video uses a file. */
export const usesOf = ({ tracks }: VideoProject, id: string): MediaUse[] =>
  tracks
    .map(({ name, locked, clips }) => ({
      track: name,
      locked,
      clips: clips.filter((clip) => uses(clip, [id])).length,
    }))
    .filter(({ clips }) => clips > 0);
