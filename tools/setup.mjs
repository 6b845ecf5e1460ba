// Makes a fresh machine ready: the packages, then the browser and the system's helper programs.
// Plain JavaScript, because it runs under whatever Node the machine has. `--tests` adds what only the tests need,
// `--packages` what makes the packages that people install.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const file = fileURLToPath(import.meta.url);
const root = path.resolve(path.dirname(file), '..');
const modules = path.join(root, 'node_modules');
const marker = path.join(modules, '.installed-from');

/** Programs of the project come first, the Node that it is written for among them. */
export const ownPrograms = {
  ...process.env,
  PATH: [path.join(modules, '.bin'), process.env.PATH].join(path.delimiter),
  // The model runtime would fetch half a gigabyte for graphics cards that it isn't used with.
  ONNXRUNTIME_NODE_INSTALL: 'skip',
};

/** Runs a program in the project's folder; when it fails, this process ends as it did. */
export function run(program, args) {
  const shell = process.platform === 'win32';
  const { status } = spawnSync(program, args, { cwd: root, stdio: 'inherit', shell, env: ownPrograms });
  if (status !== 0) process.exit(status ?? 1);
}

const textOf = (place) => (fs.existsSync(place) ? fs.readFileSync(place, 'utf8') : '');

const wantedPackages = () =>
  createHash('sha256')
    .update(fs.readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');

/** Whether the packages are those of the lock file, and the programs that were found last are still there. */
export function isSetUp() {
  const programs = textOf(path.join(modules, '.programs-found'));
  return programs !== '' && programs.split('\n').every(fs.existsSync) && textOf(marker) === wantedPackages();
}

export function setUp(...choices) {
  const wanted = wantedPackages();
  if (textOf(marker) !== wanted) {
    console.log('Installing packages …');
    run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
    fs.writeFileSync(marker, wanted);
  }
  run('node', ['tools/system-programs.ts', ...choices]);
}

if (process.argv[1] && fs.realpathSync(process.argv[1]) === file) setUp(...process.argv.slice(2));
