/*
 * Packs files from disk into a ZIP on disk while holding the content of only one at a time. Each
 * file is read, compressed off the main thread and handed to `Zip`, whose callback collects the
 * finished parts in `ready`; `flush` then writes them in order before the next file is read.
 */
import fs from 'node:fs/promises';
import { promisify } from 'node:util';
import { crc32, deflateRaw } from 'node:zlib';
import { Zip, type ZipInputFile } from 'fflate';
import { packingLevel } from './write-package.ts';
import { zipTime } from './zip-time.ts';

const packed = promisify(deflateRaw) as (
  bytes: Uint8Array,
  options: { level: number },
) => Promise<Buffer<ArrayBuffer>>;

const DEFLATED = 8;

/** Writes files into a ZIP, one after the other and beside other work. Two of one name are an error: one would be lost. */
export async function zipFiles(
  files: readonly { name: string; path: string }[],
  outFile: string,
): Promise<void> {
  // Lower case makes `A.png` and `a.png` clash, as they would on a disk that ignores case. The
  // check precedes `open`, which would empty an existing file.
  const names = new Set(files.map(({ name }) => name.toLowerCase()));
  if (names.size < files.length) throw new Error('Two files of a ZIP have the same name.');
  const output = await fs.open(outFile, 'w');
  try {
    let ready: Uint8Array[] = [];
    const zip = new Zip((error, part) => {
      if (error) throw error;
      ready.push(part);
    });
    // The callback of `Zip` can't wait for a write, so the parts are written here.
    const flush = async (): Promise<void> => {
      for (const part of ready) await output.writeFile(part);
      ready = [];
    };
    for (const { name, path } of files) {
      const bytes = await fs.readFile(path);
      const content = await packed(bytes, { level: packingLevel(bytes) });
      const entry: ZipInputFile = {
        filename: name,
        size: bytes.length,
        crc: crc32(bytes),
        compression: DEFLATED,
        mtime: zipTime(),
      };
      zip.add(entry);
      // `zip.add` has to come first, as it sets `ondata`.
      entry.ondata?.(null, content, true);
      await flush();
    }
    zip.end();
    // `end` produces the archive's directory, which still has to be written.
    await flush();
  } finally {
    await output.close();
  }
}
