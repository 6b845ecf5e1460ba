import { keepFontsOfKept } from '../assets/kept-fonts.ts';
import { linkedHashes } from '../assets/links.ts';
import { isInUse, isOwn, removeFile } from '../assets/unused-files.ts';
import type { Library } from '../library.ts';
import type { DesignRemoval } from '../records.ts';
import { coverFolder, designFolder } from './design-files.ts';
import { hasDesign } from './design-rows.ts';
import { removeSearchEntry } from './search-entries.ts';

/**
 * Deletes a design with the files that came with it and that nothing else uses; reads none of its own, so that a damaged one
 * can go too.
 */
export function removeDesign(library: Library, id: string): DesignRemoval {
  const removal = { removed: false, assetsDeleted: 0, assetsKept: 0, bytesFreed: 0 };
  if (!hasDesign(library, id)) return removal;
  keepFontsOfKept(library);
  return library.files.run((files) => {
    const linked = linkedHashes(library, id);
    removeSearchEntry(library, id);
    library.database.run('DELETE FROM designs WHERE id = ?', id);
    for (const hash of linked) {
      if (isInUse(library, hash) || isOwn(library, hash)) removal.assetsKept++;
      else {
        removal.assetsDeleted++;
        removal.bytesFreed += removeFile(library, files, hash);
      }
    }
    files.remove(designFolder(id));
    files.remove(coverFolder(id));
    return { ...removal, removed: true };
  });
}
