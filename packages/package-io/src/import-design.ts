import type { AssetAction, DesignDocument, StyleFillEntry } from '@vantelle/design-format';
import type { DesignPackage, LicenseNote, PackageOrigin } from './package-record.ts';

export interface FetchedAsset {
  bytes: Uint8Array;
  contentType?: string | null;
}

export interface ImportOptions {
  document: DesignDocument;
  /** Downloads one `http:` or `https:` address; fails with an error that says why in a few words. */
  fetchAsset: (address: string) => Promise<FetchedAsset>;
  /** Managed font id to the address of its file. */
  fontUrls?: Record<string, string>;
  /** Downloads at once; 6 when absent. */
  concurrency?: number;
  /** The new package's design id. */
  id?: string;
  origin?: PackageOrigin;
  license?: LicenseNote;
  onProgress?: (finished: number, total: number, address: string) => void;
}

export interface ImportFailure {
  /** The address or reference. */
  url: string;
  error: string;
}

export interface ImportReport {
  /** Distinct remote addresses that the document named. */
  urls: number;
  /** Files in the package. */
  fetched: number;
  /** Downloads whose bytes were there already. */
  deduped: number;
  /** The size of every file taken in. */
  bytes: number;
  /** Document properties that now name a file of the package. */
  refsRewritten: number;
  fontsPackaged: number;
  /** Managed font ids left without a file. */
  fontsMissing: string[];
  failures: ImportFailure[];
  repaired: AssetAction[];
  styleFills: StyleFillEntry[];
  /** Whether the design needs nothing from outside any more. */
  selfContained: boolean;
}

/** Turns a document whose files lie on the web into a package that holds them. */
export async function importDesign(
  _options: ImportOptions,
): Promise<{ pkg: DesignPackage; report: ImportReport }> {
  throw new Error('not written yet');
}
