import type { DesignDocument, EtsyLink } from '@vantelle/design-format';
import { freshId } from '@vantelle/design-format/documents/fresh-id';

/** Where a design came from. */
export interface PackageOrigin {
  /** `local` for a design made here, `quorrin` for one from the web shop. */
  source: string;
  /** The web shop's id of the design. */
  designId?: string;
  [key: string]: unknown;
}

/** The name under which the program writes manifests. Stored files have it, so it stays whatever the product is called. */
export const GENERATOR = 'Ostrelle';

/** `manifest.json`: the facts of a design that are not part of its document. */
export interface PackageManifest {
  format: 'pellu';
  formatVersion: number;
  id: string;
  name: string;
  width: number;
  height: number;
  unit: string;
  dpi: number;
  pageCount: number;
  /** ISO 8601, as is `modifiedAt`. */
  createdAt: string;
  modifiedAt: string;
  /** The `modifiedAt` of each version that was packed on the design's way here: the changes of all these are in it. */
  packed?: string[];
  /** What wrote the manifest. */
  generator: string;
  origin?: PackageOrigin;
  /** Only in the library's own manifests. */
  etsy?: EtsyLink;
  [key: string]: unknown;
}

export type FontRight = 'allowed' | 'unknown' | 'forbidden';

/** `license.json`: what whoever receives the design may do with it. */
export interface LicenseNote {
  author?: string;
  resale?: string;
  /** Managed font id to the right to pass its file on. */
  fontRedistribution?: Record<string, FontRight>;
  /** What people call the fonts, by managed font id: it tells the names of those that were left out. */
  fontNames?: Record<string, string>;
  notes?: string;
  [key: string]: unknown;
}

/** A design with its files, in memory. */
export interface DesignPackage {
  manifest: PackageManifest;
  document: DesignDocument;
  license?: LicenseNote;
  /** Entry name, such as `assets/images/<sha256>.png`, to the file's bytes. */
  assets: Map<string, Uint8Array>;
  /** Entry name, such as `thumbnails/page-1.jpg`, to the picture's bytes. */
  thumbnails: Map<string, Uint8Array>;
}

/** The form of a design id. */
export const PACKAGE_ID = /^[A-Za-z0-9_-]{1,120}$/;

export const newDesignId = (): string => freshId('pellu', 5);

const MEBIBYTE = 1024 * 1024;

/** What a package file may hold at most. */
export const PACKAGE_LIMITS = {
  /** The file itself. */
  bytes: 1024 * MEBIBYTE,
  /** Entries, folders included. */
  entries: 20_000,
  /** One entry, unpacked. */
  entryBytes: 512 * MEBIBYTE,
  /** All entries, unpacked. */
  totalBytes: 2048 * MEBIBYTE,
  /** The document, unpacked. */
  jsonBytes: 64 * MEBIBYTE,
  /** The lists and records that it is made of. */
  jsonParts: 2_000_000,
  /** The different names that the fields of its records have: a design has some hundred, and one for each of its fonts. */
  jsonNames: 100_000,
  /** Each of the two records beside it, unpacked, and how deep it goes: it is stored with an indented line for every value. */
  recordBytes: MEBIBYTE,
  recordDepth: 10,
  /** Fonts that its document lists. */
  fonts: 2000,
} as const;

/** Why a package that holds more than `totalBytes` is refused. */
export const TOO_LARGE = 'refused: the package would unpack to more than 2 GB';

/** A package that can't be read; the message is a sentence for the person. */
export class PelluFormatError extends Error {
  override readonly name = 'PelluFormatError';
}
