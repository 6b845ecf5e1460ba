import fs from 'node:fs';
import path from 'node:path';
import { record } from '@vantelle/design-format/records';
import { jsonOrNull } from '../json-or-null.ts';
import { APP_FOLDER } from '../../base/paths.ts';

const LOOK_EVERY_MS = 2000;

/** Tells the new version when an installer has put it in the place of the running one. */
export function onReplaced(
  tell: (version: string) => void,
  file = path.join(APP_FOLDER, '../package.json'),
): void {
  const running = fs.statSync(file).ino;
  const look = (): void => {
    const about = fs.statSync(file, { throwIfNoEntry: false });
    // Without one, the application was removed.
    if (!about || about.ino === running) return;
    clearInterval(looking);
    const { version } = record(jsonOrNull(fs.readFileSync(file, 'utf8')));
    tell(String(version));
  };
  const looking = setInterval(look, LOOK_EVERY_MS).unref();
}
