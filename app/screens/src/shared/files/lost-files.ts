import type { LostFiles, PlatformBridge, SaveResult } from '@vantelle/host-bridge';
import { hashesIn } from './asset-actions/asset-words.ts';

function wordsFor(returned: number, gone: number): string {
  const files = (count: number): string => (count === 1 ? '1 file' : `${count} files`);
  const back =
    returned &&
    `${files(returned)} of this design had been deleted, and ${returned === 1 ? 'is' : 'are'} in your library again.`;
  const lost =
    gone &&
    `${files(gone)} of this design ${gone === 1 ? 'is' : 'are'} missing from your library, or damaged. Add ${gone === 1 ? 'it' : 'them'} once more, or the design will lack ${gone === 1 ? 'it' : 'them'}.`;
  return [back, lost].filter(Boolean).join(' ');
}

/** Tells when a design is saved that names deleted files, which it brings back, or some that the library has lost since it was opened. */
export function withLostFiles(host: PlatformBridge, tell: (words: string) => void): PlatformBridge {
  const { loadDesign, saveDesign } = host;
  if (!loadDesign || !saveDesign) return host;
  /** By their hashes. A notice tells of those that were missing from the start. */
  const told = new Set<string>();

  return {
    ...host,
    async loadDesign(id) {
      const design = await loadDesign(id);
      for (const hash of hashesIn(design.missingAssets ?? [])) told.add(hash);
      return design;
    },
    async saveDesign(...asked) {
      const result: SaveResult & LostFiles = await saveDesign(...asked);
      const gone = hashesIn(result.lost ?? []).filter((hash) => !told.has(hash));
      for (const hash of gone) told.add(hash);
      const words = wordsFor(result.returned ?? 0, gone.length);
      // After the word that it is saved, which would take the place of this one.
      if (words) setTimeout(() => tell(words));
      return result;
    },
  };
}
