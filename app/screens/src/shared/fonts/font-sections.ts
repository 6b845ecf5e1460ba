import type { LibraryFont } from '@vantelle/host-bridge';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { FONT_CATEGORIES, RECOMMENDED_FONTS, type FontCategory } from './font-categories.table.ts';
import { categoryOf } from './font-category.ts';

export interface FontRow {
  family: string;
  /** What a person calls it. */
  name: string;
  category: FontCategory | null;
  /** Words that the library keeps to find it by. */
  tags: readonly string[];
  /** It is installed on this computer and no file of the library. */
  isInstalled: boolean;
  /** How the library came by it: "upload" or "included", or with a design. */
  source?: string | undefined;
}

export interface FontSection {
  title: string;
  rows: readonly FontRow[];
}

/** All fonts, or those of one kind. */
export type FontFilter = 'all' | 'fav' | 'inUse' | 'upload' | 'included' | 'system' | FontCategory;

/** The families that the open design uses, and the files that it has them from. */
export interface DesignFonts {
  families: readonly string[];
  urls: Readonly<Record<string, string>>;
}

type Listed = Pick<LibraryFont, 'family' | 'name' | 'url' | 'tags' | 'source'>;

/**
 * Every font once, by name: a file that the design uses under another family stands under the design's, and what is
 * installed on the computer only where the library has nothing of that name.
 */
export function fontRows(
  design: DesignFonts,
  library: readonly Listed[],
  installed: readonly string[],
  nameOf: (family: string) => string,
): FontRow[] {
  const seen = new Set(design.families.flatMap((family) => design.urls[family] ?? []));
  const own = new Set(design.families);
  const files = new Map(library.map((font) => [font.url, font]));
  const fonts = new Map(library.map((font) => [font.family, font]));
  const known = (family: string): Listed | undefined =>
    fonts.get(family) ?? files.get(design.urls[family] ?? '');
  const others = library.filter(({ family, url }) => {
    const isNew = !own.has(family) && !seen.has(url);
    seen.add(url);
    return isNew;
  });
  const stored = [...own].map((family) => ({ family, name: nameOf(family) })).concat(others);
  const taken = new Set(stored.map(({ name }) => name.toLowerCase()));
  const ofComputer = new Set(installed);
  return [
    ...stored.map((font) => ({ ...font, isInstalled: ofComputer.has(font.family) })),
    ...installed
      .filter((family) => !taken.has(family.toLowerCase()))
      .map((family) => ({ family, name: family, isInstalled: true })),
  ]
    .map(({ family, name, isInstalled }) => ({
      family,
      name,
      isInstalled,
      category: categoryOf(name),
      tags: fonts.get(family)?.tags ?? [],
      source: known(family)?.source,
    }))
    .toSorted((one, other) => one.name.localeCompare(other.name));
}

/** What the list is put together from. */
interface FontLists {
  recent: readonly string[];
  design: readonly string[];
  /** What those are in: a design, unless it says otherwise. */
  work?: string;
  isFavourite(family: string): boolean;
  /** Whether a font lacks letters that the text needs: it comes after those that have them. */
  lacks?(family: string): boolean;
}

/** What the list shows: what was asked for, or all fonts with the likeliest first. */
export function fontSections(
  rows: readonly FontRow[],
  { query, filter }: { query: string; filter: FontFilter },
  lists: FontLists,
): FontSection[] {
  const words = typedWords(query);
  const sections =
    words.length || filter !== 'all' ? [foundFonts(rows, words, filter, lists)] : allFonts(rows, lists);
  return sections.filter((section) => section.rows.length > 0);
}

function foundFonts(
  rows: readonly FontRow[],
  words: readonly string[],
  filter: FontFilter,
  lists: FontLists,
): FontSection {
  const fitOf = ({ name, tags }: FontRow): number =>
    fit(words, name.toLowerCase(), tags.join('\n').toLowerCase());
  const isOfKind = ({ family, category, isInstalled, source }: FontRow): boolean => {
    if (filter === 'fav') return lists.isFavourite(family);
    if (filter === 'inUse') return lists.design.includes(family);
    if (filter === 'upload' || filter === 'included') return source === filter;
    return filter === 'system' ? isInstalled : filter === 'all' || category === filter;
  };
  const found = bestFirst(rows.filter(isOfKind), fitOf);
  return {
    title: words.length ? 'Results' : filterName(filter, lists.work),
    rows: completeFirst(found, lists),
  };
}

/** The fonts of a film or collage that were asked for, by name; the one in use stands first. */
export function fontList(
  rows: readonly FontRow[],
  { query, filter, style }: { query: string; filter: FontFilter; style: FontCategory | null },
  lists: FontLists & { current: string },
): FontSection[] {
  const ofStyle = rows.filter(({ category }) => !style || category === style);
  const found = foundFonts(ofStyle, typedWords(query), filter, lists).rows;
  const isCurrent = ({ family }: FontRow): boolean => family === lists.current;
  const sorted = [...found.filter(isCurrent), ...found.filter((row) => !isCurrent(row))];
  return found.length ? [{ title: '', rows: sorted }] : [];
}

function allFonts(rows: readonly FontRow[], lists: FontLists): FontSection[] {
  const byFamily = new Map(rows.map((row) => [row.family, row]));
  const byName = new Map(rows.map((row) => [row.name, row]));
  const recent = lists.recent.flatMap((family) => byFamily.get(family) ?? []);
  const used = lists.design.flatMap((family) => byFamily.get(family) ?? []);
  const recommended = RECOMMENDED_FONTS.flatMap((name) => byName.get(name) ?? []);
  const isComplete = ({ family }: FontRow): boolean => !lists.lacks?.(family);
  return [
    { title: 'Recently used', rows: recent.filter(isComplete) },
    { title: filterName('inUse', lists.work), rows: completeFirst(used, lists) },
    { title: 'Recommended', rows: recommended.filter(isComplete) },
    { title: 'All fonts', rows: completeFirst(rows, lists) },
  ];
}

/** Those that have all letters of the text come first. */
const completeFirst = (rows: readonly FontRow[], lists: FontLists): FontRow[] => {
  const lacks = ({ family }: FontRow): number => Number(lists.lacks?.(family) ?? false);
  return rows.toSorted((one, other) => lacks(one) - lacks(other));
};

const FILTER_NAMES = {
  all: 'All fonts',
  fav: 'Favourites',
  upload: 'Uploaded',
  included: 'Included',
  system: 'System',
};

/** What fonts of a kind are called in a design, or in another kind of work. */
export const filterName = (filter: FontFilter, work = 'design'): string =>
  filter === 'inUse'
    ? `In this ${work}`
    : (FONT_CATEGORIES.find(({ key }) => key === filter)?.name ??
      FILTER_NAMES[filter as keyof typeof FILTER_NAMES]);

/** The family above or below another one in the list, where each counts once; it ends at both ends. */
export function nextFamily(sections: readonly FontSection[], from: string, step: number): string | undefined {
  const families = [...new Set(sections.flatMap(({ rows }) => rows.map(({ family }) => family)))];
  const at = families.indexOf(from);
  if (at < 0) return families.at(step > 0 ? 0 : -1);
  return families[Math.min(families.length - 1, Math.max(0, at + step))];
}
