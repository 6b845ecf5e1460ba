import fs from 'node:fs';
import { positive, type DesignDocument } from '@vantelle/design-format';
import { refuseNewer } from '@vantelle/design-format/documents/newer-version';
import { line, time } from '@vantelle/design-format/record-fields';
import type { LicenseNote, PackageManifest } from '@vantelle/package-io';
import { listFontsOf, markBought } from '../assets/document-fonts.ts';
import { linkNamedFiles, unlinkUnnamedFiles } from '../assets/links.ts';
import { manifestFor, wholePixels } from '../designs/create-design.ts';
import {
  coverFolder,
  noteVersion,
  readDocumentText,
  readLicense,
  storedVersion,
} from '../designs/design-files.ts';
import { putRow, readRow } from '../designs/design-rows.ts';
import { tagsOf } from '../designs/design-tags.ts';
import { addSearchEntry, putSearchEntry } from '../designs/search-entries.ts';
import { extractText } from '../designs/search-text.ts';
import type { Library } from '../library.ts';

/** Lists a design as its files tell it, in place of what the index knew; false when its document can't be read. */
export function indexDesign(library: Library, id: string): boolean {
  const found = readDesign(library, id);
  if (!found) return false;
  const { text, document, manifest, words, version } = found;
  const known = readRow(library, id);
  putRow(library, {
    document,
    manifest,
    license: readableLicense(library, id),
    documentLength: text.length,
    assetBytes: known?.asset_bytes ?? 0,
    importedAt: known?.imported_at ?? manifest.createdAt,
    // Older versions noted in the index alone what was bought.
    originSource: known?.origin_source === 'quorrin' ? 'quorrin' : null,
  });
  const named = linkNamedFiles(library, id, text);
  // Nobody here knows how a newer version of the application names files: it keeps its links, and is read again next time.
  if (isNewer(document, manifest)) noteVersion(library, id, '');
  else {
    unlinkUnnamedFiles(library, id, text, named);
    noteVersion(library, id, version);
  }
  listFontsOf(library, document);
  if (manifest.origin?.source === 'quorrin') markBought(library, id);
  const entry = { name: manifest.name, tags: tagsOf(library, id), text: words };
  if (known) putSearchEntry(library, id, entry);
  else addSearchEntry(library, id, entry);
  const cover = `${coverFolder(id)}/cover.jpg`;
  if (fs.existsSync(library.absolute(cover)))
    library.database.run('UPDATE designs SET cover_path = ? WHERE id = ?', cover, id);
  return true;
}

/** A note that is damaged or still on its way keeps no design from being listed; whoever asks what it allows is refused. */
function readableLicense(library: Library, id: string): LicenseNote | undefined {
  try {
    return readLicense(library, id);
  } catch {
    return undefined;
  }
}

function isNewer(document: DesignDocument, { formatVersion }: PackageManifest): boolean {
  try {
    refuseNewer(document, formatVersion);
    return false;
  } catch {
    return true;
  }
}

interface FoundDesign {
  text: string;
  document: DesignDocument;
  manifest: PackageManifest;
  /** What a search finds it by. */
  words: string;
  /** Which version of the document this is. */
  version: string;
}

function readDesign(library: Library, id: string): FoundDesign | null {
  try {
    const version = storedVersion(library, id);
    const text = readDocumentText(library, id);
    const document = JSON.parse(text) as DesignDocument;
    if (!Array.isArray(document.pages)) return null;
    return {
      text,
      document,
      manifest: factsOf(library, id, document),
      words: extractText(document),
      version,
    };
  } catch {
    // Damaged, or still on its way: the next start finds it again.
    return null;
  }
}

/** The manifest with what its document says, whatever another program has made of it. */
function factsOf(library: Library, id: string, document: DesignDocument): PackageManifest {
  const manifest = manifestFor(library, id, document);
  const side = (name: 'width' | 'height'): number =>
    wholePixels(positive(document[name]) ?? positive(manifest[name]) ?? 1);
  const now = library.now();
  return {
    ...manifest,
    id,
    name: line(document.name, 200) || line(manifest.name, 200) || 'Untitled',
    width: side('width'),
    height: side('height'),
    createdAt: time(manifest.createdAt, now),
    modifiedAt: time(manifest.modifiedAt, now),
  };
}
