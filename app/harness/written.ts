import fs from 'node:fs';
import path from 'node:path';

/** The file that an export writes, whatever it is called. */
export async function written(folder: string, write: () => Promise<unknown>): Promise<string> {
  const before = new Set(fs.readdirSync(folder));
  await write();
  return path.join(
    folder,
    fs.readdirSync(folder).find((name) => !before.has(name))!,
  );
}
