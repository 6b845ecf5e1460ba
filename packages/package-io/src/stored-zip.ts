import { zipSync } from 'fflate';
import { zipTime } from './zip-time.ts';

/** A ZIP file of files as they are: pictures and the like don't get smaller. Their names have to differ. */
export function storedZip(files: readonly { name: string; bytes: Uint8Array }[]): Uint8Array {
  return zipSync(Object.fromEntries(files.map(({ name, bytes }) => [name, bytes])), {
    level: 0,
    mtime: zipTime(),
  });
}
