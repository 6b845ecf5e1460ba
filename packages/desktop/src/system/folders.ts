import { execFileSync } from 'node:child_process';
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
        : (XDG_CONFIG_HOME ?? path.join(home, '.config'));
  return path.join(root, ...packageName.split('/'));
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
