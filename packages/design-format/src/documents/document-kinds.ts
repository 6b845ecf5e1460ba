import { list, record } from '../records.ts';

/** What a document of a kind can be written as: its pages in vectors, pictures of them, or a film. */
export type ExportForm = 'pages' | 'pictures' | 'film';

export interface KindRow {
  /** As people call it, alone and in plural within a sentence. */
  name: string;
  plural: string;
  /** The part of the document that holds what people made. A document with a studio's part is of that kind. */
  project: string;
  /** Which version of the project this is, as stored in its `schema`: documents of later ones are refused. */
  schema?: string;
  /** The properties in that part, however deep, that name fonts: those go wherever the document goes. */
  fonts: readonly string[];
  /**
   * Pictures, clips and sounds go along whatever the property is called that names them. A window finds addresses there, which
   * it can show; in these properties it finds the package paths as they are stored.
   */
  paths: readonly string[];
  /** The view that opens it. */
  studio: string;
  /** Who draws its cover: the host from the first page, or its studio. Until that has, the host takes it from the film. */
  cover: 'page' | 'studio' | 'none';
  exports: readonly ExportForm[];
}

/**
 * Every kind of document. Whoever needs to know what a document is asks `kindOf`; a new kind is a row here. Where drawing it
 * takes code, that stands in tables with the same kinds, and what a new row lacks there doesn't compile.
 */
export const DOCUMENT_KINDS = {
  design: {
    name: 'Design',
    plural: 'designs',
    project: 'pages',
    fonts: ['fontFamily'],
    paths: [],
    studio: 'editor',
    cover: 'page',
    exports: ['pages', 'pictures', 'film'],
  },
  video: {
    name: 'Video',
    plural: 'videos',
    project: 'timeline',
    schema: 'vantelle.video.v1',
    fonts: ['font'],
    paths: ['ref'],
    studio: 'video',
    cover: 'studio',
    exports: ['film'],
  },
  collage: {
    name: 'Collage',
    plural: 'collages',
    project: 'collage',
    schema: 'vantelle.collage.v1',
    fonts: ['font'],
    paths: ['ref'],
    studio: 'collage',
    cover: 'page',
    exports: ['pictures', 'film'],
  },
} as const satisfies Record<string, KindRow>;

type Rows = typeof DOCUMENT_KINDS;
export type DocumentKind = keyof Rows;

/** The kinds that are made outside the editor, each in a studio of its own. */
export type StudioKind = Exclude<DocumentKind, 'design'>;

/** The kinds that can be written in one of these forms. */
export type KindWith<Form extends ExportForm> = {
  [Kind in DocumentKind]: [Extract<Rows[Kind]['exports'][number], Form>] extends [never] ? never : Kind;
}[DocumentKind];

/** The kinds that get their covers so. */
export type KindCoveredBy<Cover extends KindRow['cover']> = {
  [Kind in DocumentKind]: Rows[Kind]['cover'] extends Cover ? Kind : never;
}[DocumentKind];

export const STUDIO_KINDS = Object.keys(DOCUMENT_KINDS).filter((kind) => kind !== 'design') as StudioKind[];

/** A document's fields: each kind has its project in one of them. */
export type Projects = Readonly<Record<string, unknown>>;

/** What a document is. One with the projects of two kinds belongs to the first. */
export const kindOf = (document: Projects): DocumentKind =>
  STUDIO_KINDS.find((kind) => document[DOCUMENT_KINDS[kind].project]) ?? 'design';

/** What people made in a document, with what its kind says of that: its pages first, then what studios hold there. */
export const projectsOf = (document: Projects): { row: KindRow; project: unknown }[] =>
  Object.values<KindRow>(DOCUMENT_KINDS).map((row) => ({ row, project: document[row.project] }));

/** How many pages people see in a document: studios keep theirs in their project, and no list of them for a single one. */
export function countPages(document: Projects): number {
  const project = document[DOCUMENT_KINDS[kindOf(document)].project];
  const pages = Array.isArray(project) ? project : list(record(project).pages);
  return pages.length || 1;
}

/** A later version may have stored a kind that this one doesn't know. */
const isKnown = (kind: string): kind is DocumentKind => Object.hasOwn(DOCUMENT_KINDS, kind);

/** What people call a document of a kind. */
export const kindName = (kind: string): string =>
  (isKnown(kind) ? DOCUMENT_KINDS[kind] : DOCUMENT_KINDS.collage).name;

export const canBe = <Form extends ExportForm>(kind: DocumentKind, form: Form): kind is KindWith<Form> =>
  isKnown(kind) && (DOCUMENT_KINDS[kind].exports as readonly ExportForm[]).includes(form);
