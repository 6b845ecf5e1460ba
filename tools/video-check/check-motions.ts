import { likeness } from '../../app/bench/likeness.ts';
import { sizeOf, type CheckRun } from './check-run.ts';
import { partOf } from './measures.ts';
import { cellOf, motionProject, type MotionOptions, type MotionSet } from './motions.ts';

/** Decibels below which something has changed: what only looks smoother is nearly the same. */
const CHANGED = 50;
/** Its start and end, the middles of both motions, and the moments between which it rests. */
const MOMENTS = [0, 0.5, 1, 2, 2.5, 2.96];
const RESTS = [1, 2];
/** Frames of both motions, of the emphasis between, and of the clip that lasts one. */
const FRAMES = [0, 3, 8, 15, 22, 29, 30, 37, 45, 52, 60, 61, 68, 75, 82, 89];

/** Compares each clip's own part of pictures. */
async function likenesses(
  run: CheckRun,
  set: MotionSet,
  options: readonly [MotionOptions, MotionOptions],
  moments: readonly [readonly number[], readonly number[]],
): Promise<number[][]> {
  const projects = options.map((each) => motionProject(set, { footage: false, ...each }));
  const [one, other] = await Promise.all(projects.map((project, at) => run.shown(project, moments[at]!)));
  const { width } = sizeOf(projects[0]!, run.side);
  return set.rows.map((_, clip) =>
    one!.map((picture, at) => {
      const parts = [picture, other![at]!].map((rgb) => partOf(rgb, width, cellOf(set, clip)));
      return likeness(parts[0]!, parts[1]!);
    }),
  );
}

const named = ({ rows }: MotionSet, clips: readonly number[]): string =>
  clips.map((clip) => `${rows[clip]![0]} (clip ${clip})`).join(', ');

/** Every motion changes its clip while it comes and goes, and leaves it as it is between; files show the same. */
export async function checkMotions(run: CheckRun, set: MotionSet): Promise<void> {
  await run.compare(set.name, motionProject(set), FRAMES);
  const toStill = await likenesses(run, set, [{}, { motions: false }], [MOMENTS, MOMENTS]);
  const wrong = set.rows.flatMap((_, clip) =>
    MOMENTS.some((moment, at) => toStill[clip]![at]! > CHANGED !== RESTS.includes(moment)) ? [clip] : [],
  );
  run.check(`${set.name}: each moves its clip, and lets it rest between`, !wrong.length, named(set, wrong));
  const toNothing = await likenesses(
    run,
    set,
    [{}, { only: [] }],
    [
      [0.5, 2.5],
      [0.5, 2.5],
    ],
  );
  const gone = set.rows.flatMap((_, clip) => (Math.max(...toNothing[clip]!) > CHANGED ? [clip] : []));
  run.check(`${set.name}: each clip shows in the middle of its motions`, !gone.length, named(set, gone));
}

/** Going out with the same settings is coming in, played backwards; but a crack runs forwards on both sides. */
export async function checkMirrored(run: CheckRun, set: MotionSet): Promise<void> {
  const moments = [0.1, 0.3, 0.5, 0.8];
  const resting = { ...set, films: [] };
  const mirrored = moments.map((moment) => 3 - moment);
  const alike = await likenesses(run, resting, [{ same: true }, { same: true }], [moments, mirrored]);
  const wrong = set.rows.flatMap(([preset], clip) =>
    Math.min(...alike[clip]!) > CHANGED === (preset !== 'cinematicCrack') ? [] : [clip],
  );
  run.check(`${set.name}: going out is coming in, backwards`, !wrong.length, named(set, wrong));
}
