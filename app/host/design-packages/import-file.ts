import fs from 'node:fs/promises';
import { PACKAGE_LIMITS } from '@vantelle/package-io';

const REASONS: Readonly<Record<string, string>> = {
  ENOENT: 'it is no longer there',
  ENOTDIR: 'it is no longer there',
  EISDIR: 'it is a folder',
  EACCES: 'you may not read it',
  EPERM: 'you may not read it',
  EBUSY: 'another program has it open',
};

/** The bytes of a file that was chosen or dropped for an import; fails with the reason in words. */
export async function readImportFile(file: string): Promise<Buffer> {
  try {
    const { size } = await fs.stat(file);
    // Before all of it is in memory.
    if (size > PACKAGE_LIMITS.bytes) throw new Error('it is larger than Vantelle accepts (1 GB)');
    return await fs.readFile(file);
  } catch (failure) {
    const reason = REASONS[(failure as NodeJS.ErrnoException).code ?? ''];
    throw reason ? new Error(reason, { cause: failure }) : failure;
  }
}
