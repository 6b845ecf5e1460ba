import fs from 'node:fs';
import path from 'node:path';
import type { DesignDocument } from '@vantelle/design-format';
import { refuseNewer } from '@vantelle/design-format/documents/newer-version';
import { PACKAGE_ID } from '@vantelle/package-io';
import { designFolder, isIndexed, readManifest } from '../designs/design-files.ts';
import { readRow } from '../designs/design-rows.ts';
import { inSlices } from '../in-slices.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';
import { namesIn, type Naming } from './naming.ts';

const DAY_MS = 24 * 60 * 60 * 1000;
const DOCUMENT = 'document.json';

/**
 * The documents in the designs' folder that the index doesn't know as they are now: new ones, changed ones, parts of them that
 * are on their way, damaged ones.
 */
export async function unlistedDocuments(library: Library): Promise<Naming[]> {
  const entries = await fs.promises.readdir(library.absolute('designs'), { withFileTypes: true });
  const found: Naming[] = [];
  await inSlices(
    entries.filter((entry) => !entry.isFile()),
    ({ name }) => found.push(...documentsIn(library, name)),
  );
  return found;
}

function documentsIn(library: Library, id: string): Naming[] {
  const folder = library.absolute(designFolder(id));
  const files = fs.statSync(folder, { throwIfNoEntry: false })?.isDirectory() ? fs.readdirSync(folder) : [];
  // People look for it with their system's file manager.
  const name = readRow(library, id)?.name ?? folder;
  const documents = files
    // Programs that keep folders in step write beside the document, and leave there what was changed in two places.
    .filter((file) => /document/i.test(file) && !(file === DOCUMENT && isIndexed(library, id)))
    .map((file) => ({ file, id, name, names: namesInDocument(library, id, path.join(folder, file)) }))
    .filter(({ file, names }) => names || file === DOCUMENT || isNew(path.join(folder, file), 30));
  const isComing =
    PACKAGE_ID.test(id) && !files.includes(DOCUMENT) && isNew(folder, files.length > 0 ? 30 : 1);
  return isComing ? [...documents, { id, name, names: null }] : documents;
}

/** Whether something was put or changed here within some days, whatever dates it brought with it. */
function isNew(place: string, days: number): boolean {
  const found = fs.lstatSync(place, { throwIfNoEntry: false });
  return found !== undefined && Date.now() - found.ctimeMs < days * DAY_MS;
}

/** Null for a document that can't be read in full, be it half written or from a newer version of the application. */
function namesInDocument(library: Library, id: string, file: string): Set<string> | null {
  try {
    const text = fs.readFileSync(libraryFile(library.root, file), 'utf8');
    refuseNewer(JSON.parse(text) as DesignDocument, formatOf(library, id));
    return namesIn(text);
  } catch {
    return null;
  }
}

function formatOf(library: Library, id: string): unknown {
  try {
    return readManifest(library, id).formatVersion;
  } catch {
    return undefined;
  }
}
