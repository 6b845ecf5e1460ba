import { hash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { DesignDocument } from '@vantelle/design-format';
import type { LicenseNote, PackageManifest } from '@vantelle/package-io';
import { versionOf, type ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';

// Relative to the library folder, as the database stores them.
export const designFolder = (id: string): string => `designs/${id}`;
export const documentPath = (id: string): string => `designs/${id}/document.json`;
export const manifestPath = (id: string): string => `designs/${id}/manifest.json`;
export const licensePath = (id: string): string => `designs/${id}/license.json`;
export const coverFolder = (id: string): string => `thumbnails/${id}`;

/** What tells one stored version of a document from another; empty when there is none. */
export const storedVersion = ({ root }: Pick<Library, 'root'>, id: string): string =>
  versionOf(path.join(root, documentPath(id)));

/** The hash of what the stored document says, or another file in its place; null when that can't be read. */
export function storedContent(
  { root }: Pick<Library, 'root'>,
  id: string,
  file = documentPath(id),
): string | null {
  try {
    return hash('sha256', fs.readFileSync(libraryFile(root, file)));
  } catch {
    return null;
  }
}

/** Whether the version that an editor began from is stored now. Earlier runs have noted its size and date in place of its hash. */
export const isStored = (library: Pick<Library, 'root'>, id: string, began: unknown): boolean =>
  [storedVersion(library, id), storedContent(library, id)].includes(began as string);

/** Notes which version of its document the index knows of a design. */
export function noteVersion({ database }: Library, id: string, version: string): void {
  database.run('UPDATE designs SET document_version = ? WHERE id = ?', version, id);
}

/** Programs that keep folders in step give files their dates to the millisecond at best. */
const toMillisecond = (version: string): string => version.slice(0, -6);

/** Whether the index knows a design as its document is now, with the files that it names. */
export function isIndexed(library: Library, id: string): boolean {
  const known = 'SELECT document_version AS version FROM designs WHERE id = ?';
  const version = library.database.get<{ version: string | null }>(known, id)?.version;
  return Boolean(version) && toMillisecond(version!) === toMillisecond(storedVersion(library, id));
}

/** Writes the document of a design that is listed. */
export const writeDocument = (
  library: Library,
  files: ChangingFiles,
  id: string,
  content: string | Uint8Array,
): void => noteVersion(library, id, files.write(documentPath(id), content));

export function readDocumentText(library: Library, id: string): string {
  return fs.readFileSync(libraryFile(library.root, documentPath(id)), 'utf8');
}

export function readDocument(library: Library, id: string): DesignDocument {
  return JSON.parse(readDocumentText(library, id)) as DesignDocument;
}

/** A design's document, or null when it is damaged or gone. */
export function readableDocument(library: Library, id: string): DesignDocument | null {
  try {
    const document = readDocument(library, id);
    return typeof document === 'object' ? document : null;
  } catch {
    return null;
  }
}

export function readManifest(library: Library, id: string): PackageManifest {
  const text = fs.readFileSync(libraryFile(library.root, manifestPath(id)), 'utf8');
  return JSON.parse(text) as PackageManifest;
}

export function readLicense(library: Library, id: string): LicenseNote | undefined {
  if (!fs.existsSync(library.absolute(licensePath(id)))) return undefined;
  const text = fs.readFileSync(libraryFile(library.root, licensePath(id)), 'utf8');
  return JSON.parse(text) as LicenseNote;
}

/** JSON text as the library keeps small records: for people to read too. */
export function readableJson(value: unknown): string {
  return JSON.stringify(value, null, 2);
}
