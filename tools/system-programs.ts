// Sees to the programs of the operating system; on Debian and its relatives the missing ones are installed.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { APPLICATION, onPath, PACKAGES, TESTS } from './system-programs.table.ts';

/**
 * False means that the programs are still missing, whether nothing could be tried or `apt-get`
 * failed; the caller then names them for installing by hand.
 */
function installWithApt(packages: string[]): boolean {
  if (process.platform !== 'linux' || !onPath('apt-get')) return false;
  // An empty list means that no helper is needed and still counts as true below; only null, no way
  // to become root, gives up.
  const asRoot =
    process.getuid?.() === 0 ? [] : onPath('sudo') ? ['sudo'] : onPath('pkexec') ? ['pkexec'] : null;
  if (!asRoot) return false;
  const apt = (...args: string[]): boolean => {
    // `env` comes after `sudo` because `sudo` normally drops variables that are set outside it.
    const [first, ...rest] = [
      ...asRoot,
      'env',
      'DEBIAN_FRONTEND=noninteractive',
      'apt-get',
      '-qq',
      ...args,
    ] as [string, ...string[]];
    // Input stays connected so that a password can be typed. A command that can't start has the
    // status null, which counts as failed.
    return spawnSync(first, rest, { stdio: ['inherit', 'ignore', 'inherit'] }).status === 0;
  };
  console.log(`Installing ${packages.join(', ')} …`);
  return apt('update') && apt('install', '-y', '--no-install-recommends', ...packages);
}

const needed = process.platform === 'linux' ? APPLICATION : APPLICATION.slice(0, 1);
const wanted = [
  ...needed,
  ...(process.argv.includes('--tests') ? TESTS : []),
  ...(process.argv.includes('--packages') ? PACKAGES : []),
];
const missing = wanted.filter(({ found }) => !found());
if (missing.length && !installWithApt(missing.map(({ debian }) => debian))) {
  console.error('Please install these programs, then start again:');
  for (const { debian, use } of missing) console.error(`  ${debian} (${use})`);
  process.exitCode = 1;
} else {
  // Later starts only look whether these files are there.
  const list = needed.map(({ found }) => found());
  // Holds what `needed` found, one path a line, whatever flags were given; programs for tests and
  // packages never get in.
  fs.writeFileSync(path.join(import.meta.dirname, '../node_modules/.programs-found'), list.join('\n'));
}
