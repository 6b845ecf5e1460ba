import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { HostContext } from '../base/context.ts';
import { APP_FOLDER } from '../base/paths.ts';

/** Pictures the window, and answers the file. An installed copy can't write beside itself. */
export async function pictureWindow({ desktop, mainWindow }: HostContext, name: string): Promise<string> {
  const folder = desktop.packaged
    ? path.join(os.tmpdir(), 'vantelle-pictures')
    : path.join(APP_FOLDER, '..', 'bench-out');
  const file = path.join(folder, `${name.replace(/[^A-Za-z0-9_-]+/g, '-')}.png`);
  const picture = await mainWindow!.capture();
  fs.mkdirSync(folder, { recursive: true });
  fs.writeFileSync(file, picture);
  return path.relative('.', file);
}
