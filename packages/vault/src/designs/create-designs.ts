/*
 * Stores a batch of finished documents as new designs, in two phases. First each document and its
 * manifest are written to staged files, asynchronously and one design after another, while the
 * index stays untouched. Then one synchronous `makeDesigns` call adds the rows, moves the files to
 * their places and fills the search index. A failure in the first phase removes the staged files
 * and is thrown on.
 */
import fs from 'node:fs';
import type { DesignDocument } from '@vantelle/design-format';
import { newDesignId, type PackageManifest } from '@vantelle/package-io';
import { withFonts } from '../assets/document-fonts.ts';
import { linkNamedFiles } from '../assets/links.ts';
import { versionOf, type ChangingFiles } from '../database/file-changes.ts';
import type { Library } from '../library.ts';
import { newManifest, wholePixels } from './create-design.ts';
import { documentPath, manifestPath, noteVersion, readableJson } from './design-files.ts';
import { putRow } from './design-rows.ts';
import { makeDesigns } from './make-designs.ts';
import { addSearchEntry, searchEntryOf, type SearchEntry } from './search-entries.ts';

/** A design whose files stand on the library's disk, beside their places. */
interface ReadyDesign {
  document: DesignDocument;
  manifest: PackageManifest;
  /**
   * Exactly what `documentFile` holds, kept so that its length and the files it names are known
   * without reading it back.
   */
  text: string;
  entry: SearchEntry;
  documentFile: string;
  manifestFile: string;
}

/** Makes designs of whole documents; gives their ids. All of them come at once, or none, whatever interrupts it. */
export async function createDesigns(
  library: Library,
  documents: readonly DesignDocument[],
): Promise<string[]> {
  const staged: string[] = [];
  // Others get their turn while the disk writes.
  const stage = async (text: string): Promise<string> => {
    const file = library.files.newStagedFile();
    // Noted before the write, so that a file left half written by a failure is removed too.
    staged.push(file);
    await fs.promises.writeFile(file, text, { flush: true });
    return file;
  };
  const ready: ReadyDesign[] = [];
  try {
    for (const document of documents) ready.push(await prepare(library, document, stage));
  } catch (failure) {
    // With `force`, since a write that failed early may have left no file.
    for (const file of staged) fs.rmSync(file, { force: true });
    throw failure;
  }
  library.carriedFonts = null;
  const ids = ready.map(({ manifest }) => manifest.id);
  makeDesigns(library, ids, (files) => ready.forEach((design) => store(library, files, design)), staged);
  return ids;
}

async function prepare(
  library: Library,
  given: DesignDocument,
  stage: (text: string) => Promise<string>,
): Promise<ReadyDesign> {
  const document = withFonts(library, given);
  // Whole pixels go into the manifest, and from there into the row; the document keeps its own
  // numbers. A width of 1050.4 is listed as 1050.
  const size = { width: wholePixels(document.width), height: wholePixels(document.height) };
  const manifest = newManifest(newDesignId(), { ...document, ...size }, library.now());
  const text = JSON.stringify(document);
  const entry = searchEntryOf(document, []);
  const documentFile = await stage(text);
  return { document, manifest, text, entry, documentFile, manifestFile: await stage(readableJson(manifest)) };
}

function store(library: Library, files: ChangingFiles, design: ReadyDesign): void {
  const { document, manifest, text, entry, documentFile, manifestFile } = design;
  const { id, createdAt } = manifest;
  putRow(library, {
    document,
    manifest,
    documentLength: text.length,
    assetBytes: 0,
    importedAt: createdAt,
  });
  // Needs the row from `putRow`, and reads the file under its staged name, so it stands before the
  // move. `isIndexed` later compares this version with that of the document in its place.
  noteVersion(library, id, versionOf(documentFile));
  files.move(documentFile, documentPath(id));
  files.move(manifestFile, manifestPath(id));
  linkNamedFiles(library, id, text);
  addSearchEntry(library, id, entry);
}
