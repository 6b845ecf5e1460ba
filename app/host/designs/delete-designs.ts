import type { RemovalResult } from '@vantelle/host-bridge';
import { CollectionStore } from '@vantelle/vault';
import { chatsOf } from '../chat/history.ts';
import type { HostContext } from '../../base/context.ts';
import { EtsyFolder } from '../etsy/etsy-folder.ts';
import type { RecoveryFiles } from './recovery.ts';

const LAST_WORD =
  'This cannot be undone. The pictures and fonts in it stay in your library; a month from now, “Assets” offers to delete those that nothing else uses.';

/** Names of the products and product families that print any of these designs. */
export type UsingDesigns = (ids: string[]) => { products: string[]; families: string[] };

export interface DeletionServices {
  usingDesigns: UsingDesigns;
  recovery: RecoveryFiles;
}

const artworkNames = (using: UsingDesigns, ids: string[]): string[] => {
  const { products, families } = using(ids);
  return [...products, ...families.map((family) => `${family} (family)`)];
};

const firstFive = (names: string[]): string => names.slice(0, 5).join(', ') + (names.length > 5 ? '…' : '');

const artworkNote = (names: string[], several: boolean): string => {
  if (!names.length) return '';
  const what = names.length > 1 ? `${names.length} products` : 'a product';
  const [subject, kept] = several ? ['They are', 'Those'] : ['It is', 'They'];
  return `${subject} the artwork of ${what}: ${firstFive(names)}. ${kept} will be kept, but cannot be made until you choose another design.\n\n`;
};

/** Listings belong to their designs, and go with them. */
function listingsNote({ vault }: HostContext, ids: string[]): string {
  const folder = new EtsyFolder(vault.root);
  if (!ids.some((id) => folder.hasDraft(id))) return '';
  const listings = ids.length > 1 ? 'Their Etsy listings go' : 'Its Etsy listing goes';
  return `${listings} as well, with prices and photos. What is on Etsy stays there.\n\n`;
}

const designNames = (names: string[]): string => {
  if (names.length < 2) return '';
  const shown = names.slice(0, 8).map((name) => `“${name}”`);
  const more = names.length > 8 ? ` and ${names.length - 8} more` : '';
  return `${shown.join(', ')}${more}.\n\n`;
};

export interface DeleteQuestion {
  message: string;
  detail: string;
  buttons: string[];
}

/** The question before several designs go. */
export function deleteManyQuestion(names: string[], artwork: string[], listings = ''): DeleteQuestion {
  const one = names.length === 1;
  return {
    message: one ? `Delete “${names[0]}”?` : `Delete these ${names.length} designs?`,
    detail: designNames(names) + artworkNote(artwork, true) + listings + LAST_WORD,
    buttons: ['Cancel', one ? 'Delete' : `Delete ${names.length} designs`],
  };
}

const ask = async (host: HostContext, title: string, question: DeleteQuestion): Promise<boolean> => {
  const { response } = await host.questions.askInApp({
    type: 'warning',
    title,
    ...question,
    defaultId: 0,
    cancelId: 0,
  });
  return response === 1;
};

/** Takes a design out of the library and every collection, with its unsaved changes, its chat and the files that were made to sell it. */
function removeDesign(host: HostContext, recovery: RecoveryFiles, id: string): RemovalResult {
  const { vault } = host;
  const removed = vault.remove(id);
  if (removed) {
    try {
      recovery.remove(id);
      chatsOf(host).remove(id);
      new CollectionStore(vault.root).forget({ designId: id });
      new EtsyFolder(vault.root).remove(id);
    } catch {
      // The collections leave out designs that are gone, and so do the lists of what is for sale.
    }
  }
  return { removed };
}

export async function deleteDesign(
  host: HostContext,
  { usingDesigns, recovery }: DeletionServices,
  id: string,
): Promise<RemovalResult> {
  const row = host.vault.rowOf(id);
  if (!row) throw new Error('design not found');
  const question = {
    message: `Delete “${row.name}”?`,
    detail: artworkNote(artworkNames(usingDesigns, [id]), false) + listingsNote(host, [id]) + LAST_WORD,
    buttons: ['Cancel', 'Delete'],
  };
  if (!(await ask(host, 'Delete design', question))) return { removed: false };
  await host.vault.takeInVersions(id);
  return removeDesign(host, recovery, id);
}

export async function deleteDesigns(
  host: HostContext,
  { usingDesigns, recovery }: DeletionServices,
  asked: string[],
): Promise<{ removed: number }> {
  const ids = [...new Set(asked)].filter((id) => host.vault.has(id));
  if (!ids.length) return { removed: 0 };
  const names = ids.map((id) => host.vault.rowOf(id)?.name ?? id);
  const question = deleteManyQuestion(names, artworkNames(usingDesigns, ids), listingsNote(host, ids));
  if (!(await ask(host, 'Delete designs', question))) return { removed: 0 };
  for (const id of ids) await host.vault.takeInVersions(id);
  return { removed: ids.filter((id) => removeDesign(host, recovery, id).removed).length };
}
