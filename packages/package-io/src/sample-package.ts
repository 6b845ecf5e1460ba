import { createHash } from 'node:crypto';
import type { DesignDocument, ElementRecord, Page } from '@vantelle/design-format';
import type { DesignPackage } from './package-record.ts';

/** Bytes under the entry name that their content gives them, for tests. */
export function sampleAsset(
  content: string,
  folder = 'images',
  extension = 'png',
): [name: string, bytes: Uint8Array] {
  const bytes = new TextEncoder().encode(content);
  const hash = createHash('sha256').update(bytes).digest('hex');
  return [`assets/${folder}/${hash}.${extension}`, bytes];
}

/** A design for tests, with one page for each list of elements. */
export function sampleDocument(pages: ElementRecord[][], rest: Partial<DesignDocument> = {}): DesignDocument {
  return {
    name: 'Birthday card',
    width: 750,
    height: 1050,
    unit: 'px',
    dpi: 300,
    bleed: false,
    bleed_value: 0,
    pages: pages.map((elements, index): Page => ({
      page_num: index + 1,
      elements,
      background: null,
      backgroundImage: null,
    })),
    ...rest,
  };
}

/** A package for tests around a document and its files. */
export function samplePackage(
  document: DesignDocument = sampleDocument([[]]),
  assets: Iterable<[string, Uint8Array]> = [],
): DesignPackage {
  const { name, width, height, unit, dpi, pages } = document;
  return {
    manifest: {
      format: 'pellu',
      formatVersion: 1,
      id: 'pellu_sample',
      name,
      width,
      height,
      unit,
      dpi,
      pageCount: pages.length,
      createdAt: '2025-01-02T03:04:05.678Z',
      modifiedAt: '2025-01-02T03:04:05.678Z',
      generator: 'Ostrelle',
    },
    document,
    assets: new Map(assets),
    thumbnails: new Map(),
  };
}
