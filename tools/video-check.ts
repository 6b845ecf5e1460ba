// Shows that videos look in their files as in the studio, and that each motion and overlay does what it should:
// npx node tools/video-check.ts [--only=19 | --only=20 | --only=21 …] [--keep=<folder>]
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { StageAndFile } from '../app/bench/stage-and-file.ts';
import { allKinds } from './video-check/all-kinds.ts';
import { checkMirrored, checkMotions } from './video-check/check-motions.ts';
import { CheckRun } from './video-check/check-run.ts';
import { CINEMATIC, EFFECTS, REVEALS, WILDER_REVEALS } from './video-check/motions.ts';
import { checkOverlays, OVERLAYS_ONE, OVERLAYS_TWO } from './video-check/overlays.ts';
import { checkRipples } from './video-check/ripple.ts';
import { checkShatter } from './video-check/shatter.ts';

/**
 * A check tells its results through `run.check`, which counts the failures, and returns nothing.
 * If its promise rejects, the loop below turns that into one failed check.
 */
type Check = (run: CheckRun) => Promise<void>;

/** The names that `--only` takes, and what is checked for each. */
const SETS: Record<string, readonly Check[]> = {
  kinds: [
    (run) => run.compare('All kinds of clips', allKinds(run.made.media), [0, 7, 29, 30, 45, 60, 89], ', aac'),
  ],
  17: [(run) => checkMotions(run, REVEALS)],
  18: [(run) => checkMotions(run, WILDER_REVEALS)],
  cinematic: [(run) => checkMotions(run, CINEMATIC), (run) => checkMirrored(run, CINEMATIC)],
  19: [checkRipples],
  20: [
    checkShatter,
    (run) => checkMotions(run, EFFECTS),
    (run) => checkMirrored(run, EFFECTS),
    (run) => checkOverlays(run, OVERLAYS_ONE),
  ],
  21: [(run) => checkOverlays(run, OVERLAYS_TWO)],
};

const { values } = parseArgs({ options: { only: { type: 'string' }, keep: { type: 'string' } } });
/**
 * An empty `--only=` counts as none, so all sets run. Keys that are whole numbers come first in an
 * object, so the order is then 17 to 21, `kinds`, `cinematic`, not the order in which they are
 * written.
 */
const names = values.only ? [values.only] : Object.keys(SETS);
// `Object.hasOwn` refuses inherited names such as `toString`, which a plain lookup would find.
// This comes before the folder and the stage are made, so a wrong name leaves neither behind.
if (!names.every((name) => Object.hasOwn(SETS, name))) {
  console.error(`--only takes one of these: ${Object.keys(SETS).join(', ')}`);
  process.exit(1);
}
const folder = values.keep
  ? path.resolve(values.keep)
  : fs.mkdtempSync(path.join(os.tmpdir(), 'video-check-'));
fs.mkdirSync(folder, { recursive: true });

const made = await StageAndFile.open();
const run = new CheckRun(made, folder);
// The checks share one stage and run one after another. A check that throws is counted under its
// set's name, and the next still runs.
try {
  for (const name of names)
    for (const check of SETS[name]!)
      await check(run).catch((failure: Error) => run.check(`set ${name}`, false, failure.message));
} finally {
  await made.end();
}
console.log(`${folder}\nRESULT: ${run.failed ? `FAIL, ${run.failed} of the checks` : 'PASS'}`);
// Setting the code, instead of calling `process.exit`, lets Node write out what is still waiting
// to be printed.
process.exitCode = run.failed ? 1 : 0;
