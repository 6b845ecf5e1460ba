import { spawn, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { isUpToDate, OF_SCREENS, sourcesNow } from './sources.mjs';

const ROOT = path.resolve(import.meta.dirname, '../..');
const SCREENS = path.join(ROOT, 'app/screens');
const BUILDER = path.join(ROOT, 'node_modules/@angular/cli/bin/ng.js');

const TOO_MUCH = `The window would load too much before the first click: something that it shows at first now imports the editor
or another large part of the program. Load that where it is first used, with LazyEditor, @defer or import().`;

/** Before a script: the browser compiles all of it at once and keeps that for later starts, not only what runs first. */
const NEEDED_WHOLE = '//# allFunctionsCalledOnLoad\n';

/** Angular's own builder, in a process of its own that ends when it is told to. */
export const buildAngular = (...args: string[]): ChildProcess =>
  spawn(process.execPath, [BUILDER, 'build', ...args], {
    cwd: SCREENS,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, NG_CLI_ANALYTICS: 'false' },
  });

/** Takes the screens of an earlier build when nothing that they are made of has changed; false when something has. */
export function keepScreens(folder: string, earlier: string): boolean {
  const screens = path.join(earlier, 'editor');
  if (!isUpToDate(screens, OF_SCREENS)) return false;
  fs.cpSync(screens, path.join(folder, 'editor'), { recursive: true });
  return true;
}

/** Builds the screens into `editor` in this folder. */
export async function buildScreens(folder: string, debug: boolean): Promise<void> {
  const sources = sourcesNow(OF_SCREENS);
  const built = path.join(folder, 'screens');
  await runBuilder('--configuration', debug ? 'development' : 'production', '--output-path', built);
  // They come in a folder of the builder's own making.
  fs.renameSync(path.join(built, 'browser'), path.join(folder, 'editor'));
  const first = path.join(folder, 'editor/main.js');
  if (!debug) fs.writeFileSync(first, NEEDED_WHOLE + fs.readFileSync(first, 'utf8'));
  const notices = path.join(built, '3rdpartylicenses.txt');
  fs.writeFileSync(
    path.join(folder, 'editor/licences.txt'),
    fs.existsSync(notices) ? fs.readFileSync(notices) : '',
  );
  if (!debug) fs.writeFileSync(path.join(folder, 'editor/built-from'), sources);
  fs.rmSync(built, { recursive: true });
}

const runBuilder = (...args: string[]): Promise<void> =>
  new Promise((resolve, reject) => {
    const building = buildAngular(...args);
    let output = '';
    for (const stream of [building.stdout, building.stderr]) stream!.on('data', (part) => (output += part));
    building.on('error', reject);
    building.on('exit', (code) => {
      if (code === 0) return resolve();
      console.error(output);
      reject(
        new Error(output.includes('bundle initial exceeded') ? TOO_MUCH : 'The editor could not be built.'),
      );
    });
  });
