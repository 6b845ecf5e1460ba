// npm start: opens Vantelle, after setting up and building what is missing or older than its sources. Plain JavaScript
// that only looks at files, because every start waits for it, under whatever Node the machine has.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { isUpToDate } from './build/sources.mjs';
import { isSetUp, ownPrograms, run, setUp } from './setup.mjs';

const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
const built = path.join(root, 'app/dist');
const main = path.join(built, 'main.js');
/** Holds a file for each application that runs from here, named by its process. */
const open = path.join(root, 'node_modules/.open');

/** Numbers of processes are used again. */
const isRunning = (id) => {
  try {
    process.kill(Number(id), 0);
    return (
      process.platform !== 'linux' || fs.readFileSync(`/proc/${id}/cmdline`, 'utf8').includes('start.mjs')
    );
  } catch {
    return false;
  }
};

if (!isSetUp()) setUp();
fs.mkdirSync(open, { recursive: true });
const others = fs.readdirSync(open).filter((one) => isRunning(one) || fs.rmSync(path.join(open, one)));
if (!isUpToDate(built)) {
  // An open application goes on loading its files: another build would take them away.
  if (others.length && fs.existsSync(main))
    console.log('Vantelle is open. Close it and start it again to see what has changed in its sources.');
  else run('node', ['tools/build.ts', '--if-changed']);
}

const mark = path.join(open, String(process.pid));
fs.writeFileSync(mark, '');
process.on('exit', (code) => {
  fs.rmSync(mark, { force: true });
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  if (code && !process.argv[2] && process.platform === 'linux' && !DISPLAY && !WAYLAND_DISPLAY)
    console.log('Without a screen, `npm run smoke` tries it on a virtual one.');
});

const own = path.join(root, 'node_modules/.bin/node');
if (fs.existsSync(own) && fs.realpathSync(own) === process.execPath) {
  process.argv[1] = main;
  await import(pathToFileURL(main));
} else {
  const shell = process.platform === 'win32';
  const { status } = spawnSync('node', [main, ...process.argv.slice(2)], {
    stdio: 'inherit',
    shell,
    env: ownPrograms,
  });
  process.exitCode = status ?? 1;
}
