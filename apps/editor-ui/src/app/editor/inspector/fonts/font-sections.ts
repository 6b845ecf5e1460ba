import type { LibraryFont } from '@vantelle/host-bridge';
import { FONT_CATEGORIES, RECOMMENDED_FONTS, type FontCategory } from './font-categories.table.ts';
import { categoryOf } from './font-category.ts';

export interface FontRow {
  family: string;
  /** What a person calls it. */
  name: string;
  category: FontCategory | null;
}

export interface FontSection {
  title: string;
  rows: readonly FontRow[];
}

/** All fonts, or those of one kind. */
export type FontFilter = 'all' | 'fav' | FontCategory;

/** The families that the open design uses, and the files that it has them from. */
export interface DesignFonts {
  families: readonly string[];
  urls: Readonly<Record<string, string>>;
}

type Listed = Pick<LibraryFont, 'family' | 'name' | 'url'>;

/** Every font once, by name: a file that the design uses under another family stands under the design's. */
export function fontRows(
  design: DesignFonts,
  library: readonly Listed[],
  nameOf: (family: string) => string,
): FontRow[] {
  const seen = new Set(design.families.flatMap((family) => design.urls[family] ?? []));
  const own = new Set(design.families);
  const others = library.filter(({ family, url }) => {
    const isNew = !own.has(family) && !seen.has(url);
    seen.add(url);
    return isNew;
  });
  const named = [...own].map((family) => ({ family, name: nameOf(family) }));
  return [...named, ...others]
    .map(({ family, name }) => ({ family, name, category: categoryOf(name) }))
    .toSorted((one, other) => one.name.localeCompare(other.name));
}

/** What the list shows: what was asked for, or all fonts with the likeliest first. */
export function fontSections(
  rows: readonly FontRow[],
  { query, filter }: { query: string; filter: FontFilter },
  lists: { recent: readonly string[]; design: readonly string[]; isFavourite(family: string): boolean },
): FontSection[] {
  const words = query.trim().toLowerCase();
  if (words || filter !== 'all') {
    const fits = ({ family, name, category }: FontRow): boolean =>
      name.toLowerCase().includes(words) &&
      (filter === 'all' || (filter === 'fav' ? lists.isFavourite(family) : category === filter));
    return withRows([{ title: words ? 'Results' : filterName(filter), rows: rows.filter(fits) }]);
  }
  const byFamily = new Map(rows.map((row) => [row.family, row]));
  const byName = new Map(rows.map((row) => [row.name, row]));
  return withRows([
    { title: 'Recently used', rows: lists.recent.flatMap((family) => byFamily.get(family) ?? []) },
    { title: 'In this design', rows: lists.design.flatMap((family) => byFamily.get(family) ?? []) },
    { title: 'Recommended', rows: RECOMMENDED_FONTS.flatMap((name) => byName.get(name) ?? []) },
    { title: 'All fonts', rows },
  ]);
}

const withRows = (sections: FontSection[]): FontSection[] => sections.filter(({ rows }) => rows.length > 0);

export const filterName = (filter: FontFilter): string =>
  filter === 'all'
    ? 'All fonts'
    : filter === 'fav'
      ? 'Favourites'
      : FONT_CATEGORIES.find(({ key }) => key === filter)!.name;

/** The family above or below another one in the list, where each counts once; it ends at both ends. */
export function nextFamily(sections: readonly FontSection[], from: string, step: number): string | undefined {
  const families = [...new Set(sections.flatMap(({ rows }) => rows.map(({ family }) => family)))];
  const at = families.indexOf(from);
  if (at < 0) return families.at(step > 0 ? 0 : -1);
  return families[Math.min(families.length - 1, Math.max(0, at + step))];
}
