import { DOCUMENT_KINDS, kindOf, type KindRow } from './document-kinds.ts';
import { number, record, text } from '../records.ts';
import { PELLU_FORMAT_VERSION, type DesignDocument } from '../types.ts';

const versionIn = (schema: string): number => Number(/\.v(\d+)$/.exec(schema)?.[1] ?? 0);

/** A document that says what this version can't know. Whoever read it would lose that at the next save. */
export class NewerDocument extends Error {
  override readonly name = 'NewerDocument';
}

/** Refuses a document that a newer version of the application has written; `written` is what its manifest says of that. */
export function refuseNewer(document: DesignDocument, written: unknown = 1): void {
  const kind = kindOf(document);
  const format = Math.max(number(document.formatVersion), number(written));
  const known: KindRow = DOCUMENT_KINDS[kind];
  const schema = text(record(document[known.project]).schema);
  const isNewProject = versionIn(schema) > versionIn(known.schema ?? '');
  if (format <= PELLU_FORMAT_VERSION && !isNewProject) return;
  const version = isNewProject ? schema : format;
  throw new NewerDocument(`this ${kind} was saved by a newer version (${version})`);
}
