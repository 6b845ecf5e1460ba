/** What a document of a kind can be written as: its pages in vectors, pictures of them, or a film. */
export type ExportForm = 'pages' | 'pictures' | 'film';

interface KindRow {
  /** As people call it, alone and in plural within a sentence. */
  name: string;
  plural: string;
  /** The part of the document that only this kind has; a design is what has none of them. */
  project?: string;
  /** The view that opens it. */
  studio: string;
  /** Who draws its cover: the host from the first page, or its studio, and then nobody else can. */
  cover: 'page' | 'studio';
  exports: readonly ExportForm[];
}

/** Every kind of document. Whoever needs to know what a document is asks `kindOf`; a new kind is a row here. */
export const DOCUMENT_KINDS = {
  design: {
    name: 'Design',
    plural: 'designs',
    studio: 'editor',
    cover: 'page',
    exports: ['pages', 'pictures', 'film'],
  },
  video: {
    name: 'Video',
    plural: 'videos',
    project: 'timeline',
    studio: 'video',
    cover: 'studio',
    exports: ['film'],
  },
  collage: {
    name: 'Collage',
    plural: 'collages',
    project: 'collage',
    studio: 'collage',
    cover: 'page',
    exports: ['pictures', 'film'],
  },
} as const satisfies Record<string, KindRow>;

export type DocumentKind = keyof typeof DOCUMENT_KINDS;

/** The kinds that are made outside the editor, each in a studio of its own. */
export type StudioKind = Exclude<DocumentKind, 'design'>;

export const STUDIO_KINDS = Object.keys(DOCUMENT_KINDS).filter((kind) => kind !== 'design') as StudioKind[];

/** A document's fields: each kind has its project in one of them. */
export type Projects = Readonly<Record<string, unknown>>;

/** What a document is. One with the projects of two kinds belongs to the first. */
export const kindOf = (document: Projects): DocumentKind =>
  STUDIO_KINDS.find((kind) => document[DOCUMENT_KINDS[kind].project]) ?? 'design';
