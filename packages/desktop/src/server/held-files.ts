import { open, readdir, type FileHandle } from 'node:fs/promises';
import path from 'node:path';

/**
 * Opens every file of these folders for as long as the application runs. A new version may be installed in the meantime, and
 * pages would then miss the parts that they haven't loaded yet: an open file outlives its name.
 */
export async function holdFiles(folders: readonly string[], held: Map<string, FileHandle>): Promise<void> {
  for (const folder of folders)
    for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
      const file = path.join(entry.parentPath, entry.name);
      if (entry.isFile()) held.set(file, await open(file));
    }
}
