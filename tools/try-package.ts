// npm run try:package: installs the package for Debian into an empty folder, starts it there and removes it again. Nothing
// may stay behind. `--built=` names another build than app/dist.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { packLinux } from './package/linux.ts';
import { ROOT, run } from './package/stage.ts';

const { values } = parseArgs({
  options: { built: { type: 'string', default: path.join(ROOT, 'app/dist') } },
});
process.umask(0o022);
const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-package-'));
const inside = (name: string): string => {
  const made = path.join(folder, name);
  fs.mkdirSync(made, { recursive: true, mode: 0o755 });
  return made;
};
const system = inside('system');

/** Works on the folder as on a whole system; what the package depends on is this computer's. */
function dpkg(...args: string[]): void {
  const anywhere = ['--force-not-root', '--force-depends', '--force-unsafe-io', '--force-bad-path'];
  run('dpkg', [`--root=${system}`, '--log=/dev/null', ...anywhere, ...args]);
}

/** Starts the installed application as a person who has never had it. */
function startInstalled(): void {
  const command = [path.join(system, 'usr/bin/vantelle'), '--smoke', `--vault=${inside('library')}`];
  const needsDisplay = !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY;
  const [program, ...args] = [...(needsDisplay ? ['xvfb-run', '--auto-servernum'] : []), ...command];
  const env = { ...process.env, HOME: inside('home'), XDG_CONFIG_HOME: inside('settings') };
  const { status } = spawnSync(program!, args, { stdio: 'inherit', env, timeout: 120_000 });
  if (status !== 0) throw new Error('The installed application has failed.');
}

/** What is in the system's folder, but for dpkg's own notes. */
const installed = (): string[] =>
  fs
    .readdirSync(system, { recursive: true, encoding: 'utf8' })
    .filter((name) => !/^var(\/lib(\/dpkg(\/.*)?)?)?$/.test(name));

try {
  const places = { built: path.resolve(values.built), out: inside('out'), work: inside('work') };
  const file = packLinux({ version: '0.0.1', forTrial: true, ...places });
  for (const notes of ['info', 'updates', 'triggers']) inside(`system/var/lib/dpkg/${notes}`);
  fs.writeFileSync(path.join(system, 'var/lib/dpkg/status'), '');
  dpkg('--install', path.join(places.out, file));
  startInstalled();
  dpkg('--purge', 'vantelle');
  const left = installed();
  if (left.length) throw new Error(`The package has left behind: ${left.slice(0, 10).join(', ')}`);
  console.log('The package was installed, started and removed without a trace.');
} finally {
  fs.rmSync(folder, { recursive: true, force: true });
}
