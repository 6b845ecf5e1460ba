import type { DesignPackage, FontRight } from './package-record.ts';

export interface ExportOptions {
  /** The indexes of the pages to keep, counted from 0. */
  pages?: readonly number[];
  /** The id and name of a package of some pages. */
  pagesId?: string;
  pagesName?: string;
  /** Managed font ids whose files stay out. */
  omitFonts?: readonly string[];
  fontRights?: Record<string, FontRight>;
  /** Refuses to pass on a font that is `forbidden`. */
  strict?: boolean;
  author?: string;
  resale?: string;
  notes?: string;
  /** Page pictures by entry name, in place of the package's own. */
  thumbnails?: Map<string, Uint8Array>;
}

export interface ExportReport {
  /** The size of the package file. */
  bytes: number;
  assets: number;
  fonts: number;
  /** The fonts whose right to be passed on is not `allowed`. */
  fontWarnings: { font: string; right: FontRight }[];
  fontsOmitted: string[];
  /** Entries that the document names and the package lacks. */
  missing: string[];
  selfContained: boolean;
}

/** An export that would pass on what may not be passed on. */
export class ExportBlockedError extends Error {
  override readonly name = 'ExportBlockedError';
}

/** The file that carries a design to somebody else, and what it lacks. */
export function exportPackage(
  _pkg: DesignPackage,
  _options: ExportOptions = {},
): { bytes: Uint8Array; report: ExportReport } {
  throw new Error('not written yet');
}

/** A package of some pages, with the files and fonts that they use. */
export function onlyPages(
  _pkg: DesignPackage,
  _indexes: readonly number[],
  _id?: string,
  _name?: string,
): DesignPackage {
  throw new Error('not written yet');
}
