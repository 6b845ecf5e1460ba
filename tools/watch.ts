// npm run watch: opens Vantelle and keeps it as its sources are while one types. A change of the screens loads the window
// afresh, any other starts the application again. Arguments go to the application; closing its window ends all.
import { spawn, type ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { context, type BuildOptions, type PluginBuild } from 'esbuild';
import { copyAssets } from './build/assets.ts';
import { buildAngular } from './build/screens.ts';
import { scripts } from './build/scripts.ts';

const folder = path.resolve(import.meta.dirname, '../app/dist-watch');
/** Several parts are built for one change. */
const PAUSE = 100;

let application: ChildProcess | undefined;
let next: NodeJS.Timeout | undefined;
let needsStart = true;

/** Starts the application, once the one before has put its things in order. */
function start(): void {
  const before = application;
  application = undefined;
  if (before) return void before.once('exit', start).kill();
  needsStart = false;
  const started = spawn(process.execPath, [path.join(folder, 'main.js'), ...process.argv.slice(2)], {
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
  });
  started.on('exit', (code) => started === application && process.exit(code ?? 1));
  application = started;
}

function show(): void {
  clearTimeout(next);
  next = setTimeout(() => (needsStart ? start() : application?.send('reload')), PAUSE);
}

/** Builds now and after every change; settles with the first build that works. */
const watchScripts = (options: BuildOptions): Promise<void> =>
  new Promise((resolve, reject) => {
    const tell = ({ errors }: { errors: unknown[] }): void => {
      if (errors.length > 0) return;
      needsStart = true;
      if (application) show();
      resolve();
    };
    const plugins = [{ name: 'tell', setup: (building: PluginBuild) => building.onEnd(tell) }];
    context({ ...options, plugins }).then((one) => one.watch(), reject);
  });

const watchScreens = (): Promise<void> =>
  new Promise((resolve, reject) => {
    const building = buildAngular('--configuration', 'development,watch');
    building.stderr!.pipe(process.stderr);
    building.stdout!.on('data', (text: Buffer) => {
      if (!text.includes('generation complete')) return;
      if (application) show();
      resolve();
    });
    building.on('exit', () => reject(new Error('The builder of the screens has ended.')));
    process.on('exit', () => building.kill());
  });

fs.rmSync(folder, { recursive: true, force: true });
console.log('Building Vantelle …');
await Promise.all([copyAssets(folder), watchScreens(), ...scripts(folder, true).map(watchScripts)]);
start();
