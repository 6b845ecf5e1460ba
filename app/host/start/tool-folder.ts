import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

/** Settings and library of a tool run: new ones, which go with it, so that it never touches a person's own. */
export function toolFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-run-'));
  process.on('exit', () => fs.rmSync(folder, { recursive: true, force: true }));
  return folder;
}
