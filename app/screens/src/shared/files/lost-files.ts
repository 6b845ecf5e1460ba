import type { LostFiles, PlatformBridge, SaveResult } from '@vantelle/host-bridge';
import { hashesIn } from './asset-actions/asset-words.ts';

/** What the browser still has of a file, whether or not it is stored anywhere. */
async function remembered(address: string): Promise<Uint8Array | null> {
  const answer = await fetch(address, { cache: 'force-cache' }).catch(() => null);
  return answer?.ok ? new Uint8Array(await answer.arrayBuffer()) : null;
}

function wordsFor(returned: number, gone: number): string {
  const files = (count: number): string => (count === 1 ? '1 file' : `${count} files`);
  const back =
    returned &&
    `${files(returned)} of this design had been deleted or damaged, and ${returned === 1 ? 'is' : 'are'} in your library again.`;
  const lost =
    gone &&
    `${files(gone)} of this design ${gone === 1 ? 'is' : 'are'} missing from your library, or damaged. Add ${gone === 1 ? 'it' : 'them'} once more, or the design will lack ${gone === 1 ? 'it' : 'them'}.`;
  return [back, lost].filter(Boolean).join(' ');
}

/**
 * Tells when a saved design names files that the library has lost since it was opened, and gives back those that the window
 * still has.
 */
export function withLostFiles(host: PlatformBridge, tell: (words: string) => void): PlatformBridge {
  const { loadDesign, saveDesign, returnFile } = host;
  if (!loadDesign || !saveDesign || !returnFile) return host;
  /** By their hashes. A notice tells of those that were missing from the start. */
  const told = new Set<string>();

  async function giveBack(lost: readonly string[]): Promise<void> {
    const news = lost.filter((address) => hashesIn([address]).some((hash) => !told.has(hash)));
    let returned = 0;
    for (const address of news) {
      const bytes = await remembered(address);
      if (bytes && (await returnFile!(address, bytes))) returned++;
      else for (const hash of hashesIn([address])) told.add(hash);
    }
    // After the word that it is saved, which would take the place of this one.
    if (news.length) setTimeout(() => tell(wordsFor(returned, news.length - returned)));
  }

  return {
    ...host,
    async loadDesign(id) {
      const design = await loadDesign(id);
      for (const hash of hashesIn(design.missingAssets ?? [])) told.add(hash);
      return design;
    },
    async saveDesign(...asked) {
      const result: SaveResult & LostFiles = await saveDesign(...asked);
      // It's saved either way.
      await giveBack(result.lost ?? []).catch(() => {});
      return result;
    },
  };
}
