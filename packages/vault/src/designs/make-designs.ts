import type { ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import { documentPath, manifestPath } from './design-files.ts';
import { removeDesign } from './remove-design.ts';

/** Runs a change that makes designs of these ids, as `FileChanges.run` does. */
export function makeDesigns<Result>(
  library: Library,
  ids: readonly string[],
  work: (files: ChangingFiles) => Result,
  staged?: string[],
): Result {
  try {
    return library.files.run(work, staged);
  } catch (failure) {
    for (const id of ids) leaveOut(library, id);
    throw failure;
  }
}

/** What the disk has refused would come later, when the person has long made the design anew. */
function leaveOut(library: Library, id: string): void {
  try {
    if (!removeDesign(library, id)) return;
    for (const place of [documentPath(id), manifestPath(id)]) library.files.giveUp(place);
  } catch {
    // It comes later after all, and why it didn't at once is what the person has to hear.
  }
}
