import { createHash } from 'node:crypto';
import fs from 'node:fs';
import { sha256Hex } from '@vantelle/package-io';
import type { Library } from '../library.ts';
import type { FileContent } from '../records.ts';
import { isHeld, type NewFile } from './stored-files.ts';

const PIECE_BYTES = 1024 * 1024;

/** A file that is ready to be stored: its hash is known, and its content stands on the library's disk or in memory. */
export type ReadyFile = Pick<NewFile, 'hash' | 'bytes' | 'content'>;

/** Hashes a file and writes it beside the library's files, a piece at a time, so that nothing else has to wait. */
export async function stageFile(library: Library, content: FileContent): Promise<ReadyFile> {
  if (!(content instanceof Uint8Array)) return copyFile(library, content.path);
  return stageBytes(library, await sha256Hex(content), content);
}

/** Writes bytes of a known hash beside the library's files, unless the library holds them. */
export async function stageBytes(library: Library, hash: string, bytes: Uint8Array): Promise<ReadyFile> {
  if (isHeld(library, hash)) return { hash, bytes: bytes.length, content: bytes };
  const staged = library.files.newStagedFile();
  await removingOnFailure(staged, () => fs.promises.writeFile(staged, bytes, { flush: true }));
  return { hash, bytes: bytes.length, content: staged };
}

async function copyFile(library: Library, from: string): Promise<ReadyFile> {
  const staged = library.files.newStagedFile();
  const digest = createHash('sha256');
  let bytes = 0;
  await removingOnFailure(staged, async () => {
    await using source = await fs.promises.open(from);
    await using target = await fs.promises.open(staged, 'w');
    const pieces = source.createReadStream({ highWaterMark: PIECE_BYTES, autoClose: false });
    for await (const piece of pieces as AsyncIterable<Buffer>) {
      digest.update(piece);
      bytes += piece.length;
      await target.appendFile(piece);
    }
    await target.sync();
  });
  return { hash: digest.digest('hex'), bytes, content: staged };
}

async function removingOnFailure(file: string, write: () => Promise<void>): Promise<void> {
  try {
    await write();
  } catch (error) {
    fs.rmSync(file, { force: true });
    throw error;
  }
}

/** The staged files among these: `FileChanges.run` clears away those that the change doesn't need after all. */
export function stagedPaths(files: ReadyFile[]): string[] {
  return files.flatMap(({ content }) => (typeof content === 'string' ? content : []));
}
