import {
  countPages,
  kindOf,
  normaliseEtsyLink,
  pixelsShown,
  readPrintSize,
  shownSize,
  type DesignDocument,
  type Projects,
  type SizedDocument,
  type StudioKind,
} from '@vantelle/design-format';
import { foldText } from '@vantelle/design-format/words/fold-text';
import type { LicenseNote, PackageManifest } from '@vantelle/package-io';
import type { Library } from '../library.ts';
import type { DesignRow } from '../records.ts';
import { returnToDesign } from './away-designs.ts';
import { documentPath } from './design-files.ts';

const COLUMNS = `id, name, width, height, unit, dpi, page_count, origin_source, created_at, modified_at, imported_at,
  cover_path, doc_bytes, asset_bytes`;

/** The columns of a listed design, of the table `designs` under that name. */
export const LISTED_COLUMNS = `${COLUMNS.replaceAll(/\w+/g, 'designs.$&')}, designs.print_size, designs.made_with`;

export function hasDesign({ database }: Library, id: string): boolean {
  return database.get('SELECT 1 FROM designs WHERE id = ?', id) !== undefined;
}

export function readRow({ database }: Library, id: string): DesignRow | null {
  return database.get<DesignRow>(`SELECT ${COLUMNS} FROM designs WHERE id = ?`, id) ?? null;
}

/** The printed size, or the pixels that people read, as JSON text; empty for a page that is as large as its canvas. */
export function printSizeOf(document: Partial<SizedDocument>): string {
  const { width, height, print, screen } = document;
  const size = readPrintSize(print);
  if (size) return JSON.stringify(size);
  // What says its pixels is never taken for an older design.
  const isLarger = screen !== undefined || pixelsShown(document) !== 1;
  return isLarger && width && height
    ? JSON.stringify({ ...shownSize({ ...document, width, height }), unit: 'px' })
    : '';
}

/** The studio that made the design; empty for the editor. */
export function madeWithOf(document: Projects): StudioKind | '' {
  const kind = kindOf(document);
  return kind === 'design' ? '' : kind;
}

const STORED_COLUMNS = [
  'id',
  'name',
  'sort_name',
  'width',
  'height',
  'unit',
  'dpi',
  'page_count',
  'format_version',
  'origin_source',
  'origin_design_id',
  'origin_order_id',
  'license_resale',
  'created_at',
  'modified_at',
  'imported_at',
  'document_path',
  'doc_bytes',
  'asset_bytes',
  'print_size',
  'made_with',
  'on_etsy',
] as const;

const INSERT_ROW = `
  INSERT INTO designs (${STORED_COLUMNS.join(', ')}) VALUES (${STORED_COLUMNS.map(() => '?').join(', ')})`;
const REPLACE_ROW = `
  UPDATE designs SET ${STORED_COLUMNS.map((column) => `${column} = ?`).join(', ')} WHERE id = ?`;

/** What a design's row is made of. */
export interface StoredFacts {
  document: DesignDocument;
  manifest: PackageManifest;
  license?: LicenseNote;
  /** Length of the document's text. */
  documentLength: number;
  assetBytes: number;
  importedAt: string;
  originSource?: string | null;
}

/** Puts a design into the index; one that is there keeps its tags, its links and its cover, one that was away its tags. */
export function putRow(library: Library, facts: StoredFacts): void {
  const { database } = library;
  const { document, manifest, license } = facts;
  const { origin } = manifest;
  const row: Record<(typeof STORED_COLUMNS)[number], string | number | null> = {
    id: manifest.id,
    name: manifest.name,
    sort_name: foldText(manifest.name),
    width: manifest.width,
    height: manifest.height,
    unit: textOrNull(document.unit),
    dpi: numberOrNull(document.dpi),
    page_count: countPages(document),
    format_version: numberOrNull(manifest.formatVersion),
    origin_source: facts.originSource ?? textOrNull(origin?.source) ?? 'local',
    origin_design_id: textOrNull(origin?.designId),
    origin_order_id: textOrNull(origin?.orderId),
    license_resale: textOrNull(license?.resale),
    created_at: textOrNull(manifest.createdAt),
    modified_at: textOrNull(manifest.modifiedAt),
    imported_at: facts.importedAt,
    document_path: documentPath(manifest.id),
    doc_bytes: facts.documentLength,
    asset_bytes: facts.assetBytes,
    print_size: printSizeOf(document),
    made_with: madeWithOf(document),
    on_etsy: Number(normaliseEtsyLink(manifest.etsy) !== null),
  };
  const values = STORED_COLUMNS.map((column) => row[column]);
  // Two plain statements: one that does both makes the search index write out what it gathers, design by design.
  if (hasDesign(library, manifest.id)) database.run(REPLACE_ROW, ...values, manifest.id);
  else {
    database.run(INSERT_ROW, ...values);
    returnToDesign(library, manifest.id);
  }
}

const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);
const numberOrNull = (value: unknown): number | null => (typeof value === 'number' ? value : null);
