import { isSame } from '../../documents/project-history.ts';
import { withFields } from '../../records.ts';
import { sourceLength } from '../check-clip.ts';
import type { ClipPatch, VideoClip } from '../clip-types.ts';
import type { Ticks, VideoProject } from '../types.ts';
import { findClip, replaceClip, shortest } from './clips.ts';
import { fitClip, ROUNDED } from './fit-clip.ts';

/** Whether a clip plays a stretch of a file once; all else fills any time at any speed. */
function playsOnce(project: VideoProject, clip: VideoClip): boolean {
  const media = 'media' in clip && project.media.find(({ id }) => id === clip.media);
  return !!media && media.source !== 'generated' && sourceLength(project, clip) !== null;
}

/** How long a clip lasts that shows the same of its file at another speed: whole frames where it may have had them. */
function lengthAt(project: VideoProject, { duration }: VideoClip, slower: number): Ticks {
  const frame = shortest(project);
  const framed = Math.floor(((duration + ROUNDED) * slower) / frame) * frame;
  return Math.max(Math.floor(duration * slower), framed);
}

/**
 * Changes fields of a clip, and cuts its length to the room that it has. With another speed it still shows the same of its
 * file. The project itself when that changes nothing, or when the clip is gone or on a locked track.
 */
export function patchClip(project: VideoProject, id: string, patch: ClipPatch): VideoProject {
  const found = findClip(project, id);
  if (!found || found.track.locked) return project;
  const { track, clip } = found;
  const patched = withFields(clip, patch);
  if (isSame(patched, clip)) return project;
  const isPaced = 'speed' in clip && 'speed' in patched && patched.speed !== clip.speed;
  const duration =
    isPaced && !('duration' in patch) && playsOnce(project, clip)
      ? lengthAt(project, clip, clip.speed / patched.speed)
      : patched.duration;
  const fitted = fitClip(project, track, { ...patched, duration });
  return isSame(fitted, clip) ? project : replaceClip(project, fitted);
}

/** Gives a clip another length, as far as its media and its track have room. */
export const setClipDuration = (project: VideoProject, id: string, duration: Ticks): VideoProject =>
  patchClip(project, id, { duration });
