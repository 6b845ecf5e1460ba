import { isSame } from '../../project-history.ts';
import { withFields } from '../../records.ts';
import type { ClipPatch } from '../clip-types.ts';
import type { Ticks, VideoProject } from '../types.ts';
import { findClip, fits, replaceClip } from './clips.ts';
import { fitClip } from './fit-clip.ts';

/**
 * Changes fields of a clip, and cuts its times to the room that it has. The project itself when that changes nothing, or
 * when the clip can't have them: it is gone, on a locked track, or would begin within another one.
 */
export function patchClip(project: VideoProject, id: string, patch: ClipPatch): VideoProject {
  const found = findClip(project, id);
  if (!found || found.track.locked) return project;
  const { track, clip } = found;
  const patched = withFields(clip, patch);
  if (isSame(patched, clip)) return project;
  const fitted = fitClip(project, track, patched);
  const isMoved = fitted.start !== clip.start;
  return (isMoved && !fits(track.clips, fitted, [id])) || isSame(fitted, clip)
    ? project
    : replaceClip(project, fitted);
}

/** Gives a clip another length, as far as its media and its track have room. */
export const setClipDuration = (project: VideoProject, id: string, duration: Ticks): VideoProject =>
  patchClip(project, id, { duration });
