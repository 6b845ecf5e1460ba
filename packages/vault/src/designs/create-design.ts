/*
 * Turns a few options into a blank one-page design and stores it. The options become a document
 * and the document a manifest; one `makeDesigns` callback then stores both with the index row and
 * the search entry. The manifest and size helpers also serve designs that arrive as whole
 * documents, and a manifest that can't be read is rebuilt from the document and the row.
 */
import { PELLU_FORMAT_VERSION, type DesignDocument } from '@vantelle/design-format';
import { GENERATOR, newDesignId, PACKAGE_ID, type PackageManifest } from '@vantelle/package-io';
import type { Library } from '../library.ts';
import type { NewDesignOptions } from '../records.ts';
import { manifestPath, readableJson, readManifest, writeDocument } from './design-files.ts';
import { hasDesign, putRow, readRow } from './design-rows.ts';
import { makeDesigns } from './make-designs.ts';
import { addSearchEntry, searchEntryOf } from './search-entries.ts';

/** Makes an empty design of one page. */
export function createDesign(
  library: Library,
  options: NewDesignOptions,
): { id: string; document: DesignDocument } {
  const id = options.id ?? newDesignId();
  // The id becomes a folder name under `designs/`, so its form is checked before any path is built
  // from it.
  if (!PACKAGE_ID.test(id)) throw new Error(`${id} can't be the id of a design`);
  if (hasDesign(library, id)) throw new Error(`The library already holds a design with the id ${id}.`);
  const document = emptyDocument(options);
  const now = library.now();
  const manifest = newManifest(id, document, now);
  const text = JSON.stringify(document);
  library.carriedFonts = null;
  makeDesigns(library, [id], (files) => {
    // The row comes first: `writeDocument` notes the document's version with an UPDATE of this
    // row, which would change nothing if it weren't there.
    putRow(library, { document, manifest, documentLength: text.length, assetBytes: 0, importedAt: now });
    writeDocument(library, files, id, text);
    files.write(manifestPath(id), readableJson(manifest));
    addSearchEntry(library, id, searchEntryOf(document, []));
  });
  return { id, document };
}

function emptyDocument(options: NewDesignOptions): DesignDocument {
  const { print, screen, bleed = 0, video } = options;
  // Bleed needs `print` and is capped at 1: a bleed of 3 is stored as 1 with it, as 0 without.
  const hasBleed = print !== undefined && bleed > 0;
  const page = { page_num: 1, elements: [], background: '#ffffff', backgroundImage: null };
  return {
    name: (options.name ?? '').trim().slice(0, 200) || 'Untitled design',
    width: wholePixels(options.width),
    height: wholePixels(options.height),
    unit: options.unit ?? 'px',
    dpi: options.dpi ?? 300,
    bleed: hasBleed,
    bleed_value: hasBleed ? Math.min(bleed, 1) : 0,
    pages: [video ? { ...page, effect: 'effect1' } : page],
    fonts: {},
    ...(print && { print }),
    ...(screen && { screen }),
    ...(video && { video: true }),
  };
}

export function wholePixels(length: number): number {
  // Rounding alone could give 0: 0.4 becomes 1 here, and 1050.5 becomes 1051.
  return Math.max(1, Math.round(length));
}

/** The manifest of a design made here. */
export function newManifest(id: string, document: DesignDocument, now: string): PackageManifest {
  return {
    format: 'pellu',
    formatVersion: PELLU_FORMAT_VERSION,
    id,
    name: document.name,
    width: document.width,
    height: document.height,
    unit: document.unit,
    dpi: document.dpi,
    pageCount: document.pages.length,
    createdAt: now,
    modifiedAt: now,
    generator: GENERATOR,
    origin: { source: 'local' },
  };
}

/** The stored manifest; one that is damaged or gone is made anew, so that it never stands in the way of the person's work. */
export function manifestFor(library: Library, id: string, document: DesignDocument): PackageManifest {
  try {
    const stored = readManifest(library, id);
    // A file holding just `null` or a number parses without an error.
    if (typeof stored === 'object' && stored !== null) return stored;
  } catch {
    // Made anew below.
  }
  // The row may still know the creation date; the new manifest is returned, not written.
  return newManifest(id, document, readRow(library, id)?.created_at ?? library.now());
}
