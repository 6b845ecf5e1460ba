// npm run try:package: installs the package for Debian into an empty folder, keeps a secret with it, installs a later version
// while its window is open, and removes it again. Nothing may stay behind. `--built=` names another build than app/dist.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { startAsPerson } from './package/installed.ts';
import { packLinux } from './package/linux.ts';
import { ROOT, run } from './package/stage.ts';

const { values } = parseArgs({
  options: { built: { type: 'string', default: path.join(ROOT, 'app/dist') } },
});
const built = path.resolve(values.built);
process.umask(0o022);
const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-package-'));
const inside = (name: string): string => {
  const made = path.join(folder, name);
  fs.mkdirSync(made, { recursive: true, mode: 0o755 });
  return made;
};
const system = inside('system');
const program = path.join(system, 'usr/bin/vantelle');
const TOKEN = 'a-token-that-nobody-else-may-read';

/** Works on the folder as on a whole system; what the package depends on is this computer's. */
function dpkg(...args: string[]): void {
  const anywhere = ['--force-not-root', '--force-depends', '--force-unsafe-io', '--force-bad-path'];
  run('dpkg', [`--root=${system}`, '--log=/dev/null', ...anywhere, ...args]);
}

/** Makes a package and installs it. */
async function install(version: string, from: string): Promise<void> {
  const work = inside('work');
  const out = inside('out');
  const file = await packLinux({ version, forTrial: true, built: from, out, work });
  fs.rmSync(work, { recursive: true });
  dpkg('--install', path.join(out, file));
}

/** The build as a later version would be: the parts of its screens have other names. */
function laterBuild(): string {
  const later = path.join(folder, 'later');
  fs.cpSync(built, later, { recursive: true });
  const screens = path.join(later, 'editor');
  const rename = (text: string): string => text.replaceAll('chunk-', 'later-');
  for (const name of fs.readdirSync(screens).filter((one) => /\.(js|html|css)$/.test(one))) {
    const text = fs.readFileSync(path.join(screens, name), 'utf8');
    fs.rmSync(path.join(screens, name));
    fs.writeFileSync(path.join(screens, rename(name)), rename(text));
  }
  return later;
}

/** Whether the installed application finds its files. */
function smoke(): void {
  const command = ['--auto-servernum', program, '--smoke', `--vault=${inside('library')}`];
  const env = { ...process.env, HOME: inside('home'), XDG_CONFIG_HOME: inside('home/settings') };
  const { status } = spawnSync('xvfb-run', command, { stdio: 'inherit', env, timeout: 120_000 });
  if (status !== 0) throw new Error('The installed application has failed.');
}

const expect = (holds: boolean, otherwise: string): void => {
  if (!holds) throw new Error(otherwise);
};

/** Keeps a token, and goes on working while a later version is installed. */
async function upgradeWhileOpen(home: string): Promise<void> {
  const { window, close, kill } = await startAsPerson(program, home);
  try {
    await window.getByLabel('What shall we call you?').fill('Robin');
    await window.getByRole('button', { name: 'Continue' }).click();
    const kept = `window.pellu.products.merchizeSave('https://shop.merchize.store/bo-api', '${TOKEN}')`;
    const answer = JSON.stringify(await window.evaluate(kept));
    expect(answer.includes('shop.merchize.store'), `The token was not kept: ${answer}`);
    await install('0.0.2', laterBuild());
    await window.getByText('was installed while this window was open').waitFor();
    await window.getByRole('button', { name: 'OK' }).click();
    // The editor is loaded only now, from files that are gone.
    await window.getByRole('button', { name: 'New design' }).first().click();
    await window.getByRole('button', { name: 'Create', exact: true }).click();
    await window.waitForFunction('window.quorrinCanvas');
    await close();
  } finally {
    kill();
  }
}

/** The later version finds what the earlier one has kept. */
async function readToken(home: string): Promise<void> {
  const { window, close, kill } = await startAsPerson(program, home);
  try {
    const { current } = await window.evaluate<{ current: string }>('window.pellu.updateState()');
    expect(current === '0.0.2', `Version ${current} has started after the update.`);
    const answer = JSON.stringify(await window.evaluate('window.pellu.products.merchizeStatus()'));
    expect(answer.includes('shop.merchize.store'), `The token can't be read any more: ${answer}`);
    await close();
  } finally {
    kill();
  }
  const files = fs.globSync('**', { cwd: home, withFileTypes: true }).filter((one) => one.isFile());
  const open = files.find((one) => fs.readFileSync(path.join(one.parentPath, one.name)).includes(TOKEN));
  expect(!open, `The token can be read in ${open?.name}.`);
}

/** What is in the system's folder, but for dpkg's own notes. */
const installed = (): string[] =>
  fs
    .readdirSync(system, { recursive: true, encoding: 'utf8' })
    .filter((name) => !/^var(\/lib(\/dpkg(\/.*)?)?)?$/.test(name));

try {
  for (const notes of ['info', 'updates', 'triggers']) inside(`system/var/lib/dpkg/${notes}`);
  fs.writeFileSync(path.join(system, 'var/lib/dpkg/status'), '');
  await install('0.0.1', built);
  smoke();
  const home = inside('person');
  await upgradeWhileOpen(home);
  await readToken(home);
  dpkg('--purge', 'vantelle');
  const left = installed();
  expect(left.length === 0, `The package has left behind: ${left.slice(0, 10).join(', ')}`);
  console.log(
    'The package was installed, kept a secret, was updated while open and removed without a trace.',
  );
} finally {
  fs.rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
}
