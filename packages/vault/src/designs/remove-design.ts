import { withSpareRoom } from '../database/spare-room.ts';
import type { Library } from '../library.ts';
import { keepOfDesign } from './away-designs.ts';
import { coverFolder, designFolder } from './design-files.ts';
import { hasDesign } from './design-rows.ts';
import { removeSearchEntry } from './search-entries.ts';

/**
 * Deletes a design; false when there is none. Reads none of its files, so that a damaged one can go too. The pictures and fonts
 * that it showed stay for now: a copy of it on another computer, a clipboard or a step back may need them.
 */
export function removeDesign(library: Library, id: string): boolean {
  if (!hasDesign(library, id)) return false;
  withSpareRoom(library, () =>
    library.files.run((files) => {
      keepOfDesign(library, id, ' (deleted)');
      removeSearchEntry(library, id);
      library.database.run('DELETE FROM designs WHERE id = ?', id);
      files.remove(designFolder(id));
      files.remove(coverFolder(id));
    }),
  );
  library.editedVersions.delete(id);
  return true;
}
