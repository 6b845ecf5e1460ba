import type { Vault } from '@vantelle/vault';

const STORED = /\/([0-9a-f]{64})\.\w+$/;

/** Pages show deleted files on from the library's bin: undo may bring them back to the board. */
export const deletedFiles = (vault: Vault) => ({
  find: ({ pathname }: URL): string | null => vault.deletedFile(STORED.exec(pathname)?.[1] ?? ''),
});
