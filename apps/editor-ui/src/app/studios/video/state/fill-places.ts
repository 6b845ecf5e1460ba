import {
  findClip,
  type MediaEntry,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { replaceCheck, withReplaced } from './replace-media.ts';

/** Whether a clip is a template's place for a photo or clip of the person's own. */
export const isPlace = (clip: VideoClip | undefined): boolean =>
  clip !== undefined && 'slot' in clip && !!clip.slot;

/** The places that still show what the template put there, in the order in which they come. */
function emptyPlaces({ tracks, media }: VideoProject): string[] {
  const own = new Set(media.filter(({ source }) => source === 'generated').map(({ id }) => id));
  const places = tracks.flatMap(({ clips }) =>
    clips.filter((clip) => isPlace(clip) && 'media' in clip && own.has(clip.media)),
  );
  return places.toSorted((one, other) => one.start - other.start).map(({ id }) => id);
}

/** A video whose places show files, and what found none. */
interface Filled {
  project: VideoProject;
  ids: readonly string[];
  left: readonly MediaEntry[];
}

/** Puts files into the place that they were dropped on, and into the empty ones that come after it. */
export function withPlacesFilled(
  project: VideoProject,
  files: readonly MediaEntry[],
  place: string | undefined,
): Filled {
  const nothing = { project, ids: [], left: files };
  const at = place === undefined ? undefined : findClip(project, place)?.clip;
  if (!at || !isPlace(at)) return nothing;
  const later = emptyPlaces(project).filter(
    (id) => id !== place && findClip(project, id)!.clip.start >= at.start,
  );
  return [at.id, ...later].reduce<Filled>((done, id) => {
    const [file, ...left] = done.left;
    if (!file || replaceCheck(done.project, id, file) !== '') return done;
    return { project: withReplaced(done.project, id, file), ids: [...done.ids, id], left };
  }, nothing);
}
