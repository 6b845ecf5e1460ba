import {
  clipEnd,
  findClip,
  type MediaEntry,
  type Ticks,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { replaceCheck, withReplaced } from './replace-media.ts';

/** Whether a clip is a template's place for a photo or clip of the person's own. */
export const isPlace = (clip: VideoClip | undefined): boolean =>
  clip !== undefined && 'slot' in clip && !!clip.slot;

/** The places that still show what the template put there, in the order in which they come. */
function emptyPlaces({ tracks, media }: VideoProject): VideoClip[] {
  const own = new Set(media.filter(({ source }) => source === 'generated').map(({ id }) => id));
  const places = tracks.flatMap(({ clips }) =>
    clips.filter((clip) => isPlace(clip) && 'media' in clip && own.has(clip.media)),
  );
  return places.toSorted((one, other) => one.start - other.start);
}

/** The place that files were dropped on, and the empty ones that come after it; none when that is no place. */
export function placesFrom(project: VideoProject, id: string): string[] {
  const at = findClip(project, id)?.clip;
  if (!at || !isPlace(at)) return [];
  const later = emptyPlaces(project).filter((place) => place.id !== id && place.start >= at.start);
  return [id, ...later.map((place) => place.id)];
}

/** All empty places, beginning with the one that shows at a moment or comes next. */
export function placesAt(project: VideoProject, ticks: Ticks): string[] {
  const places = emptyPlaces(project);
  const [over = [], coming = []] = [true, false].map((isOver) =>
    places.filter((place) => clipEnd(place) <= ticks === isOver),
  );
  return [...coming, ...over].map(({ id }) => id);
}

/** A video whose places show files, and what found none. */
interface Filled {
  project: VideoProject;
  ids: readonly string[];
  left: readonly MediaEntry[];
}

/** Puts files into places, one into each. */
export function withPlacesFilled(
  project: VideoProject,
  files: readonly MediaEntry[],
  places: readonly string[],
): Filled {
  return places.reduce<Filled>(
    (done, id) => {
      const [file, ...left] = done.left;
      if (!file || replaceCheck(done.project, id, file) !== '') return done;
      return { project: withReplaced(done.project, id, file), ids: [...done.ids, id], left };
    },
    { project, ids: [], left: files },
  );
}
