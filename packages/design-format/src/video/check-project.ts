import { clipProblems, hasBadTimes, isWhole } from './check-clip.ts';
import { record } from '../records.ts';
import { clipEnd } from './ticks.ts';
import type { MediaEntry, ProjectProblem, VideoProject, VideoScene, VideoTrack } from './types.ts';
import { ASPECT_RATIOS, FRAME_RATES, TRACK_KINDS, VIDEO_SCHEMA } from './values.ts';

type Found = string | false;

const at = (where: string, problems: readonly Found[]): ProjectProblem[] =>
  problems.flatMap((problem) => (problem === false ? [] : [{ where, problem }]));

/** Remembers the ids of scenes, tracks and clips, and finds those that come again. */
function idsOnce(): (id: string) => Found {
  const met = new Set<string>();
  return (id) => {
    if (met.has(id)) return `id ${id} used twice`;
    met.add(id);
    return false;
  };
}

const settingProblems = ({ schema, aspectRatio, fps, duration }: VideoProject): ProjectProblem[] =>
  at('project', [
    schema !== VIDEO_SCHEMA && `schema is ${String(schema)}`,
    !Object.hasOwn(ASPECT_RATIOS, aspectRatio) && `aspect ratio ${aspectRatio}`,
    !FRAME_RATES.includes(fps) && `frame rate ${fps}`,
    (!isWhole(duration) || duration === 0) && `duration ${duration}`,
  ]);

const areNotes = (value: unknown): boolean => Array.isArray(value) && value.every(Number.isFinite);

/** Whether a generated sound has notes that are none. */
function hasDamagedNotes(recipe: MediaEntry['recipe']): boolean {
  const { chords = [], notes = [] } = record(recipe);
  return !areNotes(notes) || !Array.isArray(chords) || !chords.every(areNotes);
}

function mediaProblems(media: readonly MediaEntry[]): ProjectProblem[] {
  const hasRepeats = new Set(media.map(({ id }) => id)).size < media.length;
  const entries = media.flatMap(({ id, source, recipe, ref, licence }) =>
    at(`media ${id}`, [
      !(source === 'generated' ? recipe : ref) && 'nothing to draw it from',
      source === 'generated' && hasDamagedNotes(recipe) && 'its notes are damaged',
      source === 'provider' && !licence && 'from a provider with no licence recorded',
    ]),
  );
  return [...at('media', [hasRepeats && 'two items share an id']), ...entries];
}

function sceneProblems({ scenes, duration }: VideoProject, once: (id: string) => Found): ProjectProblem[] {
  const endBefore = (index: number): number => (index ? clipEnd(scenes[index - 1]!) : 0);
  const problems = scenes.flatMap((scene: VideoScene, index) =>
    at(`scene ${scene.id}`, [
      once(scene.id),
      hasBadTimes(scene) && 'bad times',
      scene.start !== endBefore(index) &&
        `starts at ${scene.start}, the one before ended at ${endBefore(index)}`,
    ]),
  );
  const end = endBefore(scenes.length);
  const isShort = scenes.length > 0 && end !== duration;
  return [...problems, ...at('scenes', [isShort && `end at ${end}, the project at ${duration}`])];
}

function trackProblems(
  project: VideoProject,
  track: VideoTrack,
  once: (id: string) => Found,
): ProjectProblem[] {
  const clips = track.clips.toSorted((one, other) => one.start - other.start);
  return [
    ...at(`track ${track.id}`, [once(track.id), !TRACK_KINDS.includes(track.kind) && `kind ${track.kind}`]),
    ...clips.flatMap((clip, index) =>
      at(`clip ${clip.id}`, [once(clip.id), ...clipProblems(project, clip, clips[index - 1])]),
    ),
  ];
}

/** Everything that keeps a video from being exported; nothing when it can be. */
export function checkProject(project: VideoProject): ProjectProblem[] {
  const once = idsOnce();
  return [
    ...settingProblems(project),
    ...mediaProblems(project.media),
    ...sceneProblems(project, once),
    ...project.tracks.flatMap((track) => trackProblems(project, track, once)),
  ];
}
