import fs from 'node:fs';
import { countPages, PELLU_FORMAT_VERSION, type DesignDocument } from '@vantelle/design-format';
import { foldText } from '@vantelle/design-format/words/fold-text';
import { newDesignId } from '@vantelle/package-io';
import { takeFromBin } from '../assets/bin.ts';
import { linkFonts } from '../assets/document-fonts.ts';
import { linkNamedFiles, unlinkUnnamedFiles } from '../assets/links.ts';
import { fontsNamedIn } from '../assets/naming.ts';
import { lostFiles } from '../assets/stored-files.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';
import type { SaveResult } from '../records.ts';
import { manifestFor, wholePixels } from './create-design.ts';
import {
  documentPath,
  isIndexed,
  licensePath,
  manifestPath,
  noteVersion,
  readableJson,
  readDocument,
  storedContent,
  writeDocument,
} from './design-files.ts';
import { documentBytes } from './document-text.ts';
import { hasDesign, madeWithOf, printSizeOf, readRow } from './design-rows.ts';
import { tagsOf } from './design-tags.ts';
import { makeDesigns } from './make-designs.ts';
import { addSearchEntry, putSearchEntry, searchEntryOf } from './search-entries.ts';

/** Stores a design's document, with a link to every file of the library that it names. */
export function saveDocument(
  library: Library,
  id: string,
  document: DesignDocument,
  pagesText?: Uint8Array,
): SaveResult {
  if (!Array.isArray(document?.pages)) throw new Error('That is no design: it has no pages.');
  if (!hasDesign(library, id)) return { saved: false, bytes: 0 };
  const { carriedFonts } = library;
  if (Object.keys(document.fonts ?? {}).some((font) => carriedFonts?.has(font) === false))
    library.carriedFonts = null;
  const returned = library.bin.size && takeFromBin(library, documentBytes(document, pagesText).toString());
  return library.files.run((files) => {
    const { stored, bytes, text } = withNamedFonts(library, id, document, pagesText);
    const modifiedAt = library.now();
    const pageCount = stored.pages.length;
    const formatVersion = PELLU_FORMAT_VERSION;
    const manifest = { ...manifestFor(library, id, stored), formatVersion, modifiedAt, pageCount };
    writeDocument(library, files, id, bytes);
    files.write(manifestPath(id), readableJson(manifest), true);
    updateRow(library, id, stored, text.length, modifiedAt);
    const named = linkNamedFiles(library, id, text);
    unlinkUnnamedFiles(library, id, text, named);
    putSearchEntry(library, id, searchEntryOf(stored, tagsOf(library, id)));
    const lost = lostFiles(library, named, text);
    return {
      saved: true,
      bytes: text.length,
      ...(lost.length > 0 && { lost }),
      ...(returned > 0 && { returned }),
    };
  });
}

/** A document in all the forms that a save needs. */
interface WrittenDocument {
  stored: DesignDocument;
  bytes: Buffer;
  text: string;
}

function written(stored: DesignDocument, pagesText?: Uint8Array): WrittenDocument {
  const bytes = documentBytes(stored, pagesText);
  return { stored, bytes, text: bytes.toString() };
}

/** The document with an entry for every library font that it uses. */
function withNamedFonts(
  library: Library,
  id: string,
  document: DesignDocument,
  pagesText?: Uint8Array,
): WrittenDocument {
  const fonts = { ...document.fonts };
  const whole = written({ ...document, fonts }, pagesText);
  // Looking through the text first spares most saves a walk through the whole document.
  if ([...fontsNamedIn(whole.text)].every((font) => Object.hasOwn(fonts, font))) return whole;
  return written(linkFonts(library, id, document), pagesText);
}

function updateRow(
  { database }: Library,
  id: string,
  document: DesignDocument,
  documentLength: number,
  modifiedAt: string,
): void {
  const name = String(document.name || 'Untitled');
  database.run(
    `UPDATE designs SET name = ?, sort_name = ?, page_count = ?, doc_bytes = ?, modified_at = ?, print_size = ?,
       made_with = ? WHERE id = ?`,
    name,
    foldText(name),
    countPages(document),
    documentLength,
    modifiedAt,
    printSizeOf(document),
    madeWithOf(document),
    id,
  );
  const { width, height } = document;
  if (typeof width !== 'number' || typeof height !== 'number' || !(width > 0 && height > 0)) return;
  database.run(
    'UPDATE designs SET width = ?, height = ? WHERE id = ?',
    wholePixels(width),
    wholePixels(height),
    id,
  );
}

/** Renames a design in its document, its manifest and the index; false when there is no such design or no name. */
export function renameDesign(library: Library, id: string, newName: string): boolean {
  const name = newName.trim().slice(0, 200);
  if (!name || !hasDesign(library, id)) return false;
  const document = { ...readDocument(library, id), name };
  const text = JSON.stringify(document);
  const modifiedAt = library.now();
  const manifest = { ...manifestFor(library, id, document), name, modifiedAt };
  const versionBefore = storedContent(library, id) ?? '';
  const wasIndexed = isIndexed(library, id);
  library.files.run((files) => {
    writeDocument(library, files, id, text);
    // Of a version that another program has put here, the index still doesn't know the files.
    if (!wasIndexed) noteVersion(library, id, '');
    files.write(manifestPath(id), readableJson(manifest), true);
    library.database.run(
      'UPDATE designs SET name = ?, sort_name = ?, modified_at = ?, doc_bytes = ? WHERE id = ?',
      name,
      foldText(name),
      modifiedAt,
      text.length,
      id,
    );
    putSearchEntry(library, id, searchEntryOf(document, tagsOf(library, id)));
  });
  const version = storedContent(library, id) ?? '';
  library.hooks.renamed?.({ id, name, versionBefore, version });
  return true;
}

const COPIED = `width, height, unit, dpi, page_count, format_version, origin_source, origin_design_id, origin_order_id,
  license_resale, asset_bytes`;
const COPY_ROW = `
  INSERT INTO designs (id, name, sort_name, created_at, modified_at, imported_at, document_path, doc_bytes, ${COPIED})
  SELECT ?, ?, ?, ?, ?, ?, ?, ?, ${COPIED} FROM designs WHERE id = ?`;

/**
 * Copies a design, sharing its files; gives the copy's id, or null when there is no such design. `edited`: what the copy holds in place of
 * what is stored.
 */
export function duplicateDesign(
  library: Library,
  from: string,
  newName?: string,
  edited?: DesignDocument,
): string | null {
  const row = readRow(library, from);
  if (!row) return null;
  const id = newDesignId();
  const document = { ...(edited ?? readDocument(library, from)), name: newName ?? `${row.name} copy` };
  const now = library.now();
  const { etsy: _sellsTheOther, ...source } = manifestFor(library, from, document);
  const manifest = { ...source, id, name: document.name, createdAt: now, modifiedAt: now };
  const text = JSON.stringify(document);
  const license = library.absolute(licensePath(from));
  library.carriedFonts = null;
  makeDesigns(library, [id], (files) => {
    const { database } = library;
    const names = [document.name, foldText(document.name)];
    database.run(COPY_ROW, id, ...names, now, now, now, documentPath(id), text.length, from);
    writeDocument(library, files, id, text);
    files.write(manifestPath(id), readableJson(manifest));
    if (fs.existsSync(license))
      files.write(licensePath(id), fs.readFileSync(libraryFile(library.root, license)));
    database.run('INSERT INTO design_assets SELECT ?, hash FROM design_assets WHERE design_id = ?', id, from);
    database.run('INSERT INTO tags SELECT ?, tag FROM tags WHERE design_id = ?', id, from);
    // The other design may have files that were only tried on it.
    unlinkUnnamedFiles(library, id, text, linkNamedFiles(library, id, text));
    addSearchEntry(library, id, searchEntryOf(document, tagsOf(library, id)));
  });
  return id;
}
