import fs from 'node:fs';
import type { DesignDocument } from '@vantelle/design-format';
import { line } from '@vantelle/design-format/record-fields';
import { indexDesign } from '../arrivals/index-design.ts';
import type { ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import type { SaveResult } from '../records.ts';
import { secondFiles } from '../second-versions.ts';
import {
  documentPath,
  isIndexed,
  isStored,
  manifestPath,
  readableDocument,
  storedContent,
  storedVersion,
} from './design-files.ts';
import { hasDesign } from './design-rows.ts';
import { removeDesign } from './remove-design.ts';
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

/**
 * Saves what an editor has made of a design. Where another program has stored it anew meanwhile, that stays, and the editor goes on with
 * a design of its own: two that save over each other would leave one more version each time.
 */
export function saveEdited(
  library: Library,
  id: string,
  document: DesignDocument,
  pagesText?: Uint8Array,
): SaveResult {
  // A program that holds the database may bring a version meanwhile: so the wait for it comes before the look.
  library.database.transaction(() => {});
  const isOther = hasDesign(library, id) && hasOtherVersion(library, id);
  // What nobody could open is no version.
  if (isOther && readableDocument(library, id)) return saveApart(library, id, document, pagesText);
  return changeEdited(library, id, () => saveDocument(library, id, document, pagesText));
}

/** What a version of a design is called that stands beside it. */
export const otherName = (name: unknown): string => `${line(name, 180) || 'Untitled'} (other version)`;

function saveApart(
  library: Library,
  id: string,
  document: DesignDocument,
  pagesText?: Uint8Array,
): SaveResult {
  const name = otherName(document.name);
  const apart = { id: duplicateDesign(library, id, name, document)!, name };
  try {
    const result = saveDocument(library, apart.id, { ...document, name }, pagesText);
    for (const file of setAside(library, id)) fs.rmSync(file, { force: true });
    library.editedVersions.delete(id);
    beginEditing(library, apart.id);
    return { ...result, apart };
  } catch (failure) {
    // The next try makes it anew.
    removeDesign(library, apart.id);
    throw failure;
  }
}

/** The second versions of a design that are what its editor began from: another computer's has taken the place of that. */
export function setAside(library: Library, id: string): string[] {
  const began = library.editedVersions.get(id)?.content;
  const all = began ? secondFiles(library.root, documentPath(id)) : [];
  return all.filter((file) => storedContent(library, id, file) === began);
}
