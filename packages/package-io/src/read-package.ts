/*
 * Turns the bytes of a `.pellu` archive into a manifest, a document and maps of files, or throws a
 * `PelluFormatError`. The archive's directory is judged in full by declared names and sizes, then
 * the known entries are unpacked into one map by name, from which the later steps read. The
 * manifest is checked before the document, and the unpacked files are searched for programs after
 * both. Errors of the ZIP reader become a message for the user and stay attached as the cause.
 */
import { isRecord, PELLU_FORMAT_VERSION, type DesignDocument } from '@vantelle/design-format';
import { crowdedList } from './crowded-lists.ts';
import { hasTooManyParts, isWithin } from './document-parts.ts';
import { looksExecutable, safeEntryName } from './entry-safety.ts';
import {
  PACKAGE_ID,
  PACKAGE_LIMITS,
  PelluFormatError,
  TOO_LARGE,
  type DesignPackage,
  type LicenseNote,
  type PackageManifest,
} from './package-record.ts';
import { unpackEntry, zipEntries, type ZipEntry } from './zip-reader.ts';

/**
 * Serves twice: as the largest size of each JSON entry, and as the list of names outside the two
 * folders that get unpacked at all.
 */
const JSON_LIMITS: ReadonlyMap<string, number> = new Map([
  ['manifest.json', PACKAGE_LIMITS.recordBytes],
  ['document.json', PACKAGE_LIMITS.jsonBytes],
  ['license.json', PACKAGE_LIMITS.recordBytes],
]);
/**
 * Takes `assets/a.png` but not the bare folder entry `assets/`, since the last character may not
 * be a slash.
 */
const FILE_ENTRY = /^(?:assets|thumbnails)\/.*[^/]$/s;

/** Reads a package file from anywhere; fails with a `PelluFormatError` that says what is wrong with it. */
export async function readPackage(bytes: Uint8Array): Promise<DesignPackage> {
  if (bytes.length > PACKAGE_LIMITS.bytes) {
    throw new PelluFormatError('the package is larger than Vantelle accepts (1 GB)');
  }
  const entries = await unpack(bytes);
  const manifestJson = needEntry(entries, 'manifest.json');
  const documentJson = needEntry(entries, 'document.json');
  // Comes before the document's checks, so that a package of a newer format asks for an update
  // instead of failing over its document.
  const manifest = readManifest(parseRecord('manifest.json', manifestJson));
  // Takes the raw bytes, because JSON.parse would have built every object before a parsed value
  // could be counted.
  if (hasTooManyParts(documentJson)) throw new PelluFormatError('refused: document.json is too large');
  const document = readDocument(parseJson('document.json', documentJson));
  refusePrograms(entries);
  // Optional: without this entry the result has no `license` key at all, rather than one set to
  // undefined.
  const license = entries.get('license.json');
  return {
    manifest,
    document,
    ...(license && { license: parseRecord('license.json', license) as LicenseNote }),
    assets: filesUnder('assets/', entries),
    thumbnails: filesUnder('thumbnails/', entries),
  };
}

const NO_PACKAGE = 'not a design package (.pellu). Add photos and drawings in an open design, under Images.';
const UNREADABLE =
  'not a readable .pellu archive. The file is damaged or incomplete. Download or copy it again.';

/** Whatever is left of a package begins as one. */
const isOtherFile = ([p, k]: Uint8Array): boolean => k !== undefined && (p !== 0x50 || k !== 0x4b);

async function unpack(archive: Uint8Array): Promise<Map<string, Uint8Array>> {
  try {
    const unpacked = new Map<string, Uint8Array>();
    // Entries unpack one after the other. `unpackEntry` fails unless the bytes have exactly the
    // declared size, so limits checked on declared sizes hold for the real ones too.
    for (const entry of examineEntries(archive)) unpacked.set(entry.name, await unpackEntry(archive, entry));
    return unpacked;
  } catch (error) {
    // Refusals already say what is wrong and pass unchanged; other errors get one of the two
    // general messages.
    if (error instanceof PelluFormatError) throw error;
    // A PNG starts with 0x89 instead of 0x50, so it is called no design package. A file that
    // starts with 0x50 0x4b, or has fewer than two bytes, counts as damaged.
    throw new PelluFormatError(isOtherFile(archive) ? NO_PACKAGE : UNREADABLE, { cause: error });
  }
}

/** The files to unpack, once every entry was found harmless: nothing is unpacked of an archive with a bad one. */
function examineEntries(archive: Uint8Array): ZipEntry[] {
  const entries: ZipEntry[] = [];
  let totalBytes = 0;
  for (const entry of zipEntries(archive)) {
    entries.push(entry);
    totalBytes += entry.size;
    const reason = refusalOf(entry, entries.length);
    if (reason) throw new PelluFormatError(`refused: ${reason}`);
    if (totalBytes > PACKAGE_LIMITS.totalBytes) throw new PelluFormatError(TOO_LARGE);
  }
  // Entries with other names are left out without an error, but only after passing the same checks
  // and counting towards the total.
  return entries.filter(({ name }) => JSON_LIMITS.has(name) || FILE_ENTRY.test(name));
}

const shownName = (name: string): string => name.slice(0, 60);

function refusalOf({ name, size }: ZipEntry, count: number): string | null {
  if (!safeEntryName(name)) return `an unsafe file name inside the package (${shownName(name)})`;
  if (count > PACKAGE_LIMITS.entries) return 'too many files inside the package';
  if (size > PACKAGE_LIMITS.entryBytes) {
    return `a file inside the package is too large (${shownName(name)})`;
  }
  if (size > (JSON_LIMITS.get(name) ?? Infinity)) return `${name} is too large`;
  return null;
}

function needEntry(entries: Map<string, Uint8Array>, name: string): Uint8Array {
  const bytes = entries.get(name);
  if (!bytes) throw new PelluFormatError(`${name} missing`);
  return bytes;
}

function parseJson(name: string, bytes: Uint8Array): unknown {
  try {
    // `fatal` makes bytes that aren't UTF-8 throw here instead of turning into replacement
    // characters inside the design's texts.
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes));
  } catch (error) {
    throw new PelluFormatError(`${name} is damaged (not valid JSON)`, { cause: error });
  }
}

function parseRecord(name: string, bytes: Uint8Array): unknown {
  const value = parseJson(name, bytes);
  if (isWithin(value, PACKAGE_LIMITS.recordDepth)) return value;
  throw new PelluFormatError(`refused: ${name} is no record of a design`);
}

function readManifest(manifest: unknown): PackageManifest {
  if (!isRecord(manifest)) throw new PelluFormatError('manifest.json is not a manifest');
  const { format, formatVersion, id } = manifest;
  if (format !== 'pellu') throw new PelluFormatError(`unknown format "${String(format ?? '')}"`);
  if (Number(formatVersion) > PELLU_FORMAT_VERSION) {
    throw new PelluFormatError(
      `package is format v${String(formatVersion)}; this build reads up to v${PELLU_FORMAT_VERSION}. Update Ostrelle.`,
    );
  }
  if (typeof id !== 'string' || !PACKAGE_ID.test(id)) {
    throw new PelluFormatError(
      "the package's design id is not one Vantelle can use. Export the design again, and import the new file.",
    );
  }
  return manifest as PackageManifest;
}

function readDocument(document: unknown): DesignDocument {
  if (!isRecord(document) || !Array.isArray(document.pages)) {
    throw new PelluFormatError('document.json has no pages');
  }
  // The index is -1 when all pages are records. The message counts from one: index 0 is reported
  // as page 1.
  const damaged = document.pages.findIndex((page) => !isRecord(page));
  if (damaged >= 0) throw new PelluFormatError(`page ${damaged + 1} of document.json is damaged`);
  if (Object.keys(document.fonts ?? {}).length > PACKAGE_LIMITS.fonts)
    throw new PelluFormatError('refused: the package lists more than 2,000 fonts');
  const crowded = crowdedList(document as DesignDocument);
  if (crowded) throw new PelluFormatError(`refused: ${crowded}`);
  return document as DesignDocument;
}

function refusePrograms(entries: Map<string, Uint8Array>): void {
  for (const [name, bytes] of entries) {
    if (looksExecutable(name, bytes)) {
      throw new PelluFormatError(`refused: the package contains a program or script (${shownName(name)})`);
    }
  }
}

/**
 * Keys keep their folder, as in `assets/images/a.png`; without a match the map is empty.
 */
const filesUnder = (folder: string, entries: Map<string, Uint8Array>): Map<string, Uint8Array> =>
  new Map([...entries].filter(([name]) => name.startsWith(folder)));
