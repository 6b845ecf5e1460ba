import type { DesignDocument, Page, PrintSize, ResolvedDocument, StudioKind } from '@vantelle/design-format';

export type LibrarySort = 'added' | 'edited' | 'name';

/** Which part of the library a list or a count looks at. */
export interface LibraryScope {
  collectionId?: string;
  /** Only the designs that are in no collection. */
  uncollected?: boolean;
  ids?: string[];
  madeWith?: StudioKind | 'mockup';
}

export interface ListOptions extends LibraryScope {
  limit?: number;
  offset?: number;
  sort?: LibrarySort;
}

/** One design as the library lists it. */
export interface LibraryRow {
  id: string;
  name: string;
  width: number;
  height: number;
  print: PrintSize | null;
  pageCount: number;
  origin: string;
  importedAt: string;
  createdAt: string;
  madeWith?: StudioKind;
  /** For a search: the words that matched, between "[" and "]". */
  snippet: string | null;
  /** Address of the cover picture; it changes with each new drawing. */
  cover: string | null;
}

export interface NewDesign {
  name?: string;
  width: number;
  height: number;
  unit?: string;
  dpi?: number;
  print?: PrintSize;
  /** The pixels that a design for screens is made for; its canvas may have fewer. */
  screen?: DesignDocument['screen'];
  /** Inches on each side. */
  bleed?: number;
  video?: boolean;
  /** What it begins with; one blank page when left out. */
  pages?: Page[];
}

/** A document, or the bytes of its JSON text: those hold the window up for a fraction of the time. */
export type SentDocument = DesignDocument | Uint8Array;

export interface SaveResult {
  /** False when the library no longer holds the design: nothing was stored. */
  saved: boolean;
  bytes: number;
  /** The design in which it was stored, since another computer has stored this one anew: the window goes on with that. */
  apart?: { id: string; name: string };
  /** What went wrong with the design's history, in a sentence; what was saved is safe. */
  historyWarning?: string;
}

export interface RemovalResult {
  removed: boolean;
}

export interface TagCount {
  tag: string;
  count: number;
}

export type DesignChannels = {
  'vault:list': (query: string, options?: ListOptions) => LibraryRow[];
  'vault:count': (query: string, scope?: LibraryScope) => number;
  'vault:tags': () => TagCount[];
  /** For whoever edits it from here on: the next save takes this version's place. */
  'vault:open': (id: string) => ResolvedDocument;
  /** For whoever only looks at it: it may be open meanwhile, in another version. Null when there is none. */
  'vault:read': (id: string) => ResolvedDocument | null;
  'vault:save': (id: string, document: SentDocument) => SaveResult;
  'design:create': (options: NewDesign) => { id: string };
  'design:duplicate': (id: string) => { id: string };
  'design:save-as': (
    id: string,
    document: DesignDocument,
    options?: { name?: string },
  ) => { id: string; name: string };
  'design:rename': (id: string, name: string) => boolean;
  'design:delete': (id: string) => RemovalResult;
  'design:delete-many': (ids: string[]) => { removed: number };
  'design:drop-missing': (id: string) => { dropped: number; cleared: number };
  /** The page is counted from 1; the answer is a JPEG as a data address. */
  'design:page-thumb': (id: string, page: number) => string | null;
};

export const designOperations = {
  listDesigns: 'vault:list',
  countDesigns: 'vault:count',
  listTags: 'vault:tags',
  loadDesign: 'vault:open',
  readDesign: 'vault:read',
  saveDesign: 'vault:save',
  createDesign: 'design:create',
  duplicateDesign: 'design:duplicate',
  saveDesignAs: 'design:save-as',
  renameDesign: 'design:rename',
  deleteDesign: 'design:delete',
  deleteDesigns: 'design:delete-many',
  dropMissingAssets: 'design:drop-missing',
  pageThumbnail: 'design:page-thumb',
} as const;
