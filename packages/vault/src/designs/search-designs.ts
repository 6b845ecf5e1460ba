import type { Library } from '../library.ts';
import type { FoundDesign } from '../records.ts';
import { LISTED_COLUMNS } from './design-rows.ts';
import { completed, type Unfinished } from './list-designs.ts';
import { excerptOf, FOUND, toCompletedQuery, toMatchQuery } from './search-text.ts';

const WITHIN = 'AND designs_fts.design_id IN (SELECT value FROM json_each(?))';
// A name tells more than a tag, and a tag more than a word somewhere in the artwork.
const RANKED = `rank MATCH 'bm25(10.0, 5.0, 1.0)'`;

export interface SearchPage {
  limit: number;
  offset: number;
  /** Stay within these designs; an empty list means none at all. */
  ids?: string[];
}

/** The designs that hold the words, best match first. */
export function searchDesigns(library: Library, typed: string, page: SearchPage): FoundDesign[] {
  const query = toMatchQuery(typed);
  const found = matches(library, query, page);
  const isUnknown = found.length === 0 && countMatches(library, query) === 0;
  const rows = completed(library, isUnknown ? matches(library, toCompletedQuery(typed), page) : found);
  return rows.map((row) => ({ ...row, snippet: excerptOf(row.snippet) }));
}

function matches({ database }: Library, query: string | null, page: SearchPage): Unfinished<FoundDesign>[] {
  if (query === null) return [];
  // Excerpts are built for the rows of the page alone: the index ranks all matches first.
  return database.all(
    `SELECT ${LISTED_COLUMNS}, highlight(designs_fts, 2, ?, ?) AS snippet
     FROM designs_fts JOIN designs ON designs.id = designs_fts.design_id
     WHERE designs_fts MATCH ? AND ${RANKED} ${page.ids ? WITHIN : ''} ORDER BY rank LIMIT ? OFFSET ?`,
    ...FOUND,
    query,
    ...scopeOf(page.ids),
    page.limit,
    page.offset,
  );
}

/** The number of designs, or of those that hold the words. */
export function countDesigns(library: Library, typed?: string | null, ids?: string[]): number {
  if (typed) {
    const query = toMatchQuery(typed);
    const isUnknown = countMatches(library, query) === 0;
    return countMatches(library, isUnknown ? toCompletedQuery(typed) : query, ids);
  }
  const within = ids ? 'WHERE id IN (SELECT value FROM json_each(?))' : '';
  const counting = `SELECT count(*) AS count FROM designs ${within}`;
  return library.database.get<{ count: number }>(counting, ...scopeOf(ids))!.count;
}

function countMatches({ database }: Library, query: string | null, ids?: string[]): number {
  if (query === null) return 0;
  const matching = `SELECT count(*) AS count FROM designs_fts WHERE designs_fts MATCH ? ${ids ? WITHIN : ''}`;
  return database.get<{ count: number }>(matching, query, ...scopeOf(ids))!.count;
}

const scopeOf = (ids?: string[]): string[] => (ids ? [JSON.stringify(ids)] : []);
