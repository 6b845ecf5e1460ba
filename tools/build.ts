// npm run build: everything that the application runs, into app/dist or, with --out, another folder of app.
// --debug keeps the pages' scripts readable; --if-changed builds only when a source has changed since the last time,
// and the screens, which take longest, only when one of theirs has.
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { build } from 'esbuild';
import { copyAssets } from './build/assets.ts';
import { writeNotices } from './build/notices.ts';
import { buildScreens, keepScreens } from './build/screens.ts';
import { scripts } from './build/scripts.ts';
import { isUpToDate, sourcesNow } from './build/sources.mjs';

const { values: choices } = parseArgs({
  options: {
    debug: { type: 'boolean', default: false },
    'if-changed': { type: 'boolean' },
    out: { type: 'string', default: path.join(import.meta.dirname, '../app/dist') },
  },
});
const { debug } = choices;
const finished = path.resolve(choices.out);
/** A build that fails leaves the last one as it was. */
const dist = `${finished}-new`;

if (choices['if-changed'] && isUpToDate(finished)) process.exit();
const sources = sourcesNow();
const started = performance.now();
if (choices['if-changed']) console.log('Building Vantelle …');
fs.rmSync(dist, { recursive: true, force: true });
fs.mkdirSync(dist, { recursive: true });
const hasScreens = choices['if-changed'] && !debug && keepScreens(dist, finished);
await Promise.all([
  Promise.all(scripts(dist, debug).map((part) => build(part))),
  copyAssets(dist),
  hasScreens || buildScreens(dist, debug),
])
  .then(([built]) => writeNotices(dist, built))
  .catch((failure: Error) => {
    console.error(failure.message);
    process.exit(1);
  });
if (!debug) fs.writeFileSync(path.join(dist, 'built-from'), sources);
fs.rmSync(finished, { recursive: true, force: true });
fs.renameSync(dist, finished);
console.log(`built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
