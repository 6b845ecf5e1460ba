import { spawn, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';

const ROOT = path.resolve(import.meta.dirname, '../..');
const SCREENS = path.join(ROOT, 'apps/editor-ui');
const BUILDER = path.join(ROOT, 'node_modules/@angular/cli/bin/ng.js');

const TOO_MUCH = `The window would load too much before the first click: something that it shows at first now imports the editor
or another large part of the program. Load that where it is first used, with LazyEditor, @defer or import(); "The window"
in ARCHITECTURE.md says more.`;

/** Before a script: the browser compiles all of it at once and keeps that for later starts, not only what runs first. */
const NEEDED_WHOLE = '//# allFunctionsCalledOnLoad\n';

/** Angular's own builder, in a process of its own that ends when it is told to. */
export const buildAngular = (...args: string[]): ChildProcess =>
  spawn(process.execPath, [BUILDER, 'build', ...args], {
    cwd: SCREENS,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, NG_CLI_ANALYTICS: 'false' },
  });

/** Builds the screens into `editor` in this folder. */
export async function buildScreens(folder: string, debug: boolean): Promise<void> {
  const built = path.join(folder, 'screens');
  await runBuilder('--configuration', debug ? 'development' : 'production', '--output-path', built);
  // They come in a folder of the builder's own making.
  fs.renameSync(path.join(built, 'browser'), path.join(folder, 'editor'));
  const first = path.join(folder, 'editor/main.js');
  if (!debug) fs.writeFileSync(first, NEEDED_WHOLE + fs.readFileSync(first, 'utf8'));
  const notices = path.join(built, '3rdpartylicenses.txt');
  fs.writeFileSync(
    path.join(folder, 'licences-of-the-screens.txt'),
    fs.existsSync(notices) ? fs.readFileSync(notices) : '',
  );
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
