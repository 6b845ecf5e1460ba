import { readRow } from '../designs/design-rows.ts';
import type { Library } from '../library.ts';
import type { DesignName } from '../records.ts';
import { designsUsing } from './list-assets.ts';
import { namesIn, type Naming } from './naming.ts';
import { unlistedDocuments } from './unlisted-documents.ts';
import { otherRecords } from './other-records.ts';
import { fileOfFont } from './font-ids.ts';
import { storedFile } from './stored-files.ts';
import { waitForUndo, waitingFor } from './waiting-files.ts';

/** Who may still need stored files. */
export interface FileNeeds {
  /** Designs that nobody can read in full now: they may need any file. */
  unclear: readonly DesignName[];
  /** All who may need a file. Where there is nobody, it may be deleted. */
  usersOf(hash: string): DesignName[];
}

/**
 * Finds out who may still need the library's files. Whatever deletes one asks here, and here alone. The index knows what listed
 * designs use and who is waited for; everything else that may name a file is read.
 */
export async function fileNeeds(library: Library): Promise<FileNeeds> {
  const found = [
    ...(await unlistedDocuments(library)),
    ...(await otherRecords(library)),
    ...unsaved(library),
  ];
  return {
    unclear: distinct(found.filter(({ names }) => names === null)),
    usersOf(hash) {
      const called = [hash, ...fontIds(library, hash)];
      const naming = found.filter(({ names }) => !names || called.some((name) => names.has(name)));
      return distinct([...designsUsing(library, hash), ...waitingFor(library, hash), ...naming]);
    },
  };
}

/**
 * The names of those who use files without a link in the index, by hash: a version of a design that another program has brought, or a
 * template. A file that nobody is known to use is missing.
 */
export async function unlinkedUses(
  library: Library,
  hashes: readonly string[],
): Promise<Map<string, string[]>> {
  if (hashes.length === 0) return new Map();
  const { unclear, usersOf } = await fileNeeds(library);
  const isUnclear = new Set(unclear.map(({ id }) => id));
  const uses = hashes.map((hash) => {
    const users = usersOf(hash).filter(({ id }) => !isUnclear.has(id));
    return [hash, users.map(({ name }) => name)] as const;
  });
  return new Map(uses.filter(([, names]) => names.length > 0));
}

/** Lets files and fonts wait that undo may bring back to a design, also those that no save has ever named. */
export function holdFiles(library: Library, designId: string, names: readonly string[]): void {
  const isKept = (hash: string): boolean =>
    [...designsUsing(library, hash), ...waitingFor(library, hash)].some(({ id }) => id === designId);
  const hashes = names.map((name) => fileOfFont(library, name) ?? name);
  waitForUndo(
    library,
    designId,
    hashes.filter((hash) => storedFile(library, hash) && !isKept(hash)),
  );
}

/** Changes of designs that nobody has saved yet. */
const unsaved = (library: Library): Naming[] =>
  (library.hooks.unsaved?.() ?? []).map(({ id, text }) => ({
    id,
    name: readRow(library, id)?.name ?? id,
    names: namesIn(text),
  }));

const distinct = (users: readonly DesignName[]): DesignName[] => [
  ...new Map(users.map(({ id, name }) => [id, { id, name }])).values(),
];

const fontIds = ({ database }: Library, hash: string): string[] =>
  database
    .all<{ family: string }>('SELECT family FROM fonts WHERE hash = ?', hash)
    .map(({ family }) => family.toLowerCase());
