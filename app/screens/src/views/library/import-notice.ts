import type { ImportResult } from '@vantelle/host-bridge';

export type StoredImport = Extract<ImportResult, { ok: true }>;
export type FailedImport = Extract<ImportResult, { error: string }>;
export type ImportQuestion = Extract<ImportResult, { collision: unknown }>;
/** An import that needs a word: a failure, or a design that lacks some of its files. */
export type ImportIssue = StoredImport | FailedImport;

export interface SortedImports {
  stored: StoredImport[];
  questions: ImportQuestion[];
  issues: ImportIssue[];
}

/** What became of the files of one import; failures come before incomplete designs. */
export function sortImports(results: readonly ImportResult[]): SortedImports {
  const stored = results.filter((result): result is StoredImport => result.ok);
  return {
    stored,
    questions: results.filter((result): result is ImportQuestion => 'collision' in result),
    issues: [
      ...results.filter((result): result is FailedImport => 'error' in result),
      ...stored.filter(({ missing }) => missing?.length),
    ],
  };
}

const MEGABYTE = 1_048_576;

function whatHappened({ stored, questions }: SortedImports): string {
  if (!stored.length) {
    if (!questions.length) return 'Nothing imported';
    const [subject, are] = questions.length === 1 ? ['That design', 'is'] : ['Some designs', 'are'];
    return `${subject} ${are} already in your library`;
  }
  const names = stored.slice(0, 2).map(({ name }) => `“${name}”`);
  const more = stored.length > 2 ? ` and ${stored.length - 2} more` : '';
  return `Imported ${names.join(', ')}${more}`;
}

/** Sums an import up in one sentence. `collection`: the one that the stored designs went into. */
export function importNotice(imports: SortedImports, collection: string | null): string {
  const saved = imports.stored.reduce((sum, { bytesSaved }) => sum + bytesSaved, 0);
  return [
    whatHappened(imports),
    collection ? ` into “${collection}”` : '',
    // Less would read as 0.0.
    saved >= MEGABYTE / 20 ? `, ${(saved / MEGABYTE).toFixed(1)}MB saved by sharing files` : '',
    imports.issues.length ? ' — see the note below' : '',
  ].join('');
}

/** What is said of designs of the library that an import was not to touch. */
export function leftAsTheyWere(questions: readonly ImportQuestion[]): string {
  const [{ collision, file }] = questions as [ImportQuestion];
  return questions.length === 1
    ? `Left “${collision.existingName || file}” as it was`
    : `Left ${questions.length} designs as they were`;
}
