// Makes a fresh machine ready: the packages, then the browser and the system's helper programs.
// Plain JavaScript, because it runs under whatever Node the machine has. `--tests` adds what only the tests need.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

const root = path.resolve(import.meta.dirname ?? path.dirname(new URL(import.meta.url).pathname), '..');
const marker = path.join(root, 'node_modules', '.installed-from');
const shell = process.platform === 'win32';
/** The project's own programs come first, the Node that it is written for among them. */
const PATH = [path.join(root, 'node_modules', '.bin'), process.env.PATH].join(path.delimiter);

const run = (program, args) => {
  const { status } = spawnSync(program, args, {
    cwd: root,
    stdio: 'inherit',
    shell,
    env: { ...process.env, PATH },
  });
  if (status !== 0) process.exit(status ?? 1);
};

const wanted = createHash('sha256')
  .update(fs.readFileSync(path.join(root, 'package-lock.json')))
  .digest('hex');
const installed = fs.existsSync(marker) ? fs.readFileSync(marker, 'utf8') : '';
if (installed !== wanted) {
  console.log('Installing packages …');
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  fs.writeFileSync(marker, wanted);
}
run('node', ['tools/system-programs.ts', ...process.argv.slice(2)]);
