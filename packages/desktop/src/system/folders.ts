import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

/** The system's per-user data folder of an application. Its name never changes, or the user's data would seem lost. */
export function userDataFolder(packageName: string): string {
  const home = os.homedir();
  const { APPDATA, XDG_CONFIG_HOME } = process.env;
  const root =
    process.platform === 'win32'
      ? (APPDATA ?? path.join(home, 'AppData', 'Roaming'))
      : process.platform === 'darwin'
        ? path.join(home, 'Library', 'Application Support')
        : XDG_CONFIG_HOME || path.join(home, '.config');
  return path.join(root, ...packageName.split('/'));
}

/** The folder of the library that opens when none is named, beside the settings. */
export const USUAL_LIBRARY = 'vault';

/**
 * Applications on two libraries run side by side: what each of them keeps for itself in the user's folder has this at
 * the end of its name. It is empty for the library that opens by itself.
 */
export function libraryMark(library: string, userData: string): string {
  const named = path.resolve(library);
  if (named === path.join(userData, USUAL_LIBRARY)) return '';
  return `-${createHash('sha256').update(realPath(named)).digest('hex').slice(0, 8)}`;
}

/** A library that is yet to be made has the name that it will have then. */
function realPath(place: string): string {
  if (fs.existsSync(place)) return fs.realpathSync(place);
  const parent = path.dirname(place);
  return parent === place ? place : path.join(realPath(parent), path.basename(place));
}

/** The folder where the user's browser puts what it saves. */
export function downloadsFolder(): string {
  const usual = path.join(os.homedir(), 'Downloads');
  if (process.platform !== 'linux') return usual;
  try {
    // Without a setting of its own the program answers the home folder.
    const named = execFileSync('xdg-user-dir', ['DOWNLOAD'], { encoding: 'utf8', timeout: 1000 }).trim();
    return named && named !== os.homedir() ? named : usual;
  } catch {
    return usual;
  }
}
