import type { DesignDocument } from '@vantelle/design-format';
import { recallLabels } from '../arrivals/earlier-databases.ts';
import { indexDesign } from '../arrivals/index-design.ts';
import { indexFiles } from '../arrivals/index-files.ts';
import { namedHashes } from '../assets/links.ts';
import type { ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import type { SaveResult } from '../records.ts';
import {
  documentPath,
  isIndexed,
  isStored,
  manifestPath,
  readDocumentText,
  storedContent,
  storedVersion,
} from './design-files.ts';
import { hasDesign, readRow } from './design-rows.ts';
import { duplicateDesign, saveDocument } from './save-design.ts';

/** Notes that an editor begins from what is stored of a design now, or from the version that it began from earlier. */
export function beginEditing(library: Library, id: string, began?: string): void {
  const isNow = began === undefined || isStored(library, id, began);
  const now = { version: storedVersion(library, id), content: storedContent(library, id) };
  library.editedVersions.set(id, isNow ? now : { version: '', content: began });
}

/** Whether another program has stored the design anew since its editor began. */
export function hasOtherVersion(library: Library, id: string): boolean {
  const began = library.editedVersions.get(id);
  const now = storedVersion(library, id);
  if (began === undefined || now === '' || now === began.version) return false;
  // Programs that keep folders in step, and copies, give a document another date without a change.
  return began.content === null || began.content !== storedContent(library, id);
}

/** Makes a change of our own to a stored document: its editor goes on from there. */
export function changeEdited<Result>(library: Library, id: string, change: () => Result): Result {
  const goesOn = library.editedVersions.has(id) && !hasOtherVersion(library, id);
  try {
    const result = change();
    if (goesOn) beginEditing(library, id);
    return result;
  } catch (failure) {
    // A library that is away tells nothing.
    if (storedVersion(library, id) === '') throw failure;
    // Our document may be in its place all the same; one that another program has put there meanwhile is not in the index.
    if (goesOn && isIndexed(library, id)) beginEditing(library, id);
    keepHeldDocument(library, id);
    throw failure;
  }
}

/**
 * A document that another program has held stays as it is. Later the change would take the place of whatever that program puts
 * there, and the person may have given it up by then. `putBack` undoes what the change has done to the files beside it.
 */
export function keepHeldDocument(
  library: Library,
  id: string,
  putBack?: (files: ChangingFiles) => unknown,
): void {
  if (!library.files.giveUp(documentPath(id))) return;
  library.files.giveUp(manifestPath(id));
  if (putBack) library.files.run(putBack);
  library.database.transaction(() => indexDesign(library, id));
}

/** Saves what an editor has made of a design. What another program has stored meanwhile is kept as a design of its own. */
export function saveEdited(
  library: Library,
  id: string,
  document: DesignDocument,
  pagesText?: Uint8Array,
): SaveResult {
  // A program that holds the database may bring a version meanwhile: so the wait for it comes before the look.
  library.database.transaction(() => {});
  if (hasDesign(library, id) && hasOtherVersion(library, id)) {
    const version = storedVersion(library, id);
    const name = keepStored(library, id);
    if (name !== null) library.untoldVersions.set(id, name);
    // The save may fail: the next try makes no second copy.
    beginEditing(library, id, version);
  }
  const result = changeEdited(library, id, () => saveDocument(library, id, document, pagesText));
  if (hasOtherVersion(library, id)) beginEditing(library, id);
  const other = library.untoldVersions.get(id);
  library.untoldVersions.delete(id);
  return other === undefined ? result : { ...result, other };
}

/** What a version of a design is called that stands beside it. */
export const otherName = (name: string): string => `${name} (other version)`;

/** Copies the stored version of a design; gives the copy's name, or null when nobody could open it. */
function keepStored(library: Library, id: string): string | null {
  const name = otherName(readRow(library, id)!.name);
  // Other files that have come wait for their own designs to be found.
  const named = namedHashes(readDocumentText(library, id));
  library.database.transaction(() => recallLabels(library, new Set(indexFiles(library, named))));
  try {
    const copy = duplicateDesign(library, id, name)!;
    library.database.transaction(() => indexDesign(library, copy));
    return name;
  } catch (error) {
    if (error instanceof SyntaxError) return null;
    throw error;
  }
}
