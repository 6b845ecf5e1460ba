import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

/** What the small program says that some systems put in the place of a browser that came as a snap. */
const STARTS_SNAP = /^#![^]*\/snap\/bin\/([\w-]+)/;
const LONGEST_SCRIPT = 10_000;

/** The name of the snap that a program belongs to; undefined for any other program. */
function snapOf(program: string): string | undefined {
  const file = fs.realpathSync(program);
  // Every program of a snap is a link to the one that starts them all, or lies in the snap itself.
  if (path.basename(file) === 'snap') return path.basename(program);
  if (file.startsWith('/snap/')) return file.split('/')[2];
  if (fs.statSync(file).size > LONGEST_SCRIPT) return undefined;
  return STARTS_SNAP.exec(fs.readFileSync(file, 'utf8'))?.[1];
}

/** The one folder that a browser from a snap shares with other programs: hidden and temporary ones are closed to it. Undefined for other browsers. */
export function snapFolder(browser: string, home = os.homedir()): string | undefined {
  const snap = process.platform === 'linux' ? snapOf(browser) : undefined;
  return snap && path.join(home, 'snap', snap, 'common');
}
