import fs from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import type { DesignDocument } from '@vantelle/design-format';
import { line, time } from '@vantelle/design-format/record-fields';
import { newDesignId } from '@vantelle/package-io';
import { namedHashes } from '../assets/links.ts';
import { storedFile } from '../assets/stored-files.ts';
import { readableText } from '../assets/unused-files.ts';
import { manifestFor } from '../designs/create-design.ts';
import { dropDesign } from '../designs/away-designs.ts';
import { designFolder, isIndexed, readManifest } from '../designs/design-files.ts';
import { readRow } from '../designs/design-rows.ts';
import { otherName } from '../designs/editing.ts';
import { importPackage } from '../designs/import-package.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';
import { takeInArrivals, takeInFiles } from './arrivals.ts';
import { recallLabels } from './earlier-databases.ts';
import { indexDesign } from './index-design.ts';
import { indexFiles } from './index-files.ts';

const REPLACED_WITHIN_MS = 60_000;

/** Lists a design anew when another program has put a different version into the library's folder. */
export function catchUp(library: Library, id: string): void {
  const listed = readRow(library, id)?.modified_at;
  // The manifest may have come long before its document, or after it.
  if (!listed || (isIndexed(library, id) && storedTime(library, id, listed) === listed)) return;
  library.database.transaction(() => indexDesign(library, id));
}

/** Takes in the files of a design that another program has brought only after the design was listed. */
export function catchUpFiles(library: Library, id: string): void {
  const text = readableText(library, id);
  const missing = [...namedHashes(text ?? '')].filter((hash) => !storedFile(library, hash));
  if (missing.length === 0) return;
  library.database.transaction(() => {
    const files = indexFiles(library, new Set(missing));
    if (files.length === 0) return;
    indexDesign(library, id);
    recallLabels(library, new Set(files));
  });
}

function storedTime(library: Library, id: string, otherwise: string): string {
  try {
    return time(readManifest(library, id).modifiedAt, otherwise);
  } catch {
    return otherwise;
  }
}

/** Takes in all that other programs have changed in the library's folder since it was opened; between two designs others get their turn. */
export async function catchUpAll(library: Library, isUnsaved: (designId: string) => boolean): Promise<void> {
  takeInArrivals(library);
  await takeInFiles(library);
  for (const { id } of library.database.all<{ id: string }>('SELECT id FROM designs')) {
    await setImmediate();
    const isOpen = library.editedVersions.has(id) || isUnsaved(id);
    if (!isOpen && isEmptied(library, id)) {
      dropDesign(library, id);
      continue;
    }
    if (!isUnsaved(id)) catchUp(library, id);
    await takeInVersions(library, id);
  }
}

/** Some programs that delete a design leave its folder, with nothing in it. One that is just being replaced isn't meant. */
function isEmptied(library: Library, id: string): boolean {
  const folder = library.absolute(designFolder(id));
  const found = fs.statSync(folder, { throwIfNoEntry: false });
  if (!found || Date.now() - found.ctimeMs < REPLACED_WITHIN_MS) return false;
  // Programs that save space put a sign of another name in the place of a file that they keep elsewhere.
  return !fs.readdirSync(folder).some((name) => name.includes('.json'));
}

/** Makes designs of their own of the versions that other programs have put beside a design; gives their names. */
export async function takeInVersions(library: Library, id: string): Promise<string[]> {
  const names: (string | null)[] = [];
  for (const file of otherVersions(library, id)) names.push(await takeInVersion(library, id, file));
  return names.filter((name) => name !== null);
}

/** Programs that keep folders in step put a file that was changed in two places beside itself, each under a name of its own making. */
function otherVersions(library: Library, id: string): string[] {
  const folder = library.absolute(designFolder(id));
  if (!fs.existsSync(folder)) return [];
  const names = fs.readdirSync(folder).filter((name) => /^document.+\.json$/i.test(name));
  return names.map((name) => `${folder}/${name}`);
}

/** Makes a design of its own of another version, which nobody would ever find there; gives its name. */
async function takeInVersion(library: Library, id: string, file: string): Promise<string | null> {
  const found = readVersion(library, file);
  if (!found) return null;
  // What is called a copy gets deleted as one.
  const document = { ...found, name: otherName(line(found.name, 180) || 'Untitled') };
  const manifest = manifestFor(library, id, document);
  const version = { manifest, document, assets: new Map(), thumbnails: new Map() };
  try {
    await importPackage(library, version, { id: newDesignId() });
  } catch {
    // It stays where it is, and keeps nobody from finding the others.
    return null;
  }
  fs.rmSync(file, { force: true });
  return document.name;
}

function readVersion(library: Library, file: string): DesignDocument | null {
  try {
    const document = JSON.parse(fs.readFileSync(libraryFile(library.root, file), 'utf8')) as DesignDocument;
    return Array.isArray(document.pages) ? document : null;
  } catch {
    return null;
  }
}
