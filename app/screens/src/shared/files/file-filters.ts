/*
 * Holds the filters and orders that lists of stored files offer, and the search in them. Filters
 * and orders are plain data: FileShelf finds one by its value and applies its function to the
 * files. The search is prepared in steps, the texts once for a set of files and the words once for
 * a query, so that rating a single file stays cheap.
 */
import type { LibraryMedia, LibraryPicture, LibraryShape } from '@vantelle/host-bridge';
import { fit, typedWords } from '@vantelle/design-format/words/best-first';
import { compareNames } from '@vantelle/design-format/words/fold-text';

/** A stored file as the side bar lists it. */
export type ShelfFile = LibraryPicture | LibraryShape | LibraryMedia;

/** What filters ask about a file beside its own record. */
export interface KnownFiles {
  isUsed(hash: string): boolean;
  isFavourite(hash: string): boolean;
  /** Newest first. */
  recent: readonly string[];
}

export interface FileFilter {
  value: string;
  label: string;
  hint: string;
  /** What the list says when nothing passes. */
  none?: string;
  /**
   * FileShelf takes this function off its filter before calling it, so it must not use “this”.
   */
  keeps(file: ShelfFile, known: KnownFiles): boolean;
}

/**
 * FileShelf starts with the value “all” and returns to it, and falls back on the first filter for
 * a value that a list doesn't have. So this one stays first in each list.
 */
const ALL: FileFilter = { value: 'all', label: 'All', hint: 'Everything in your library', keeps: () => true };

/** Only what the open design uses. */
const inDesign = (value: string, none: string): FileFilter => ({
  value,
  none,
  label: 'In this design',
  hint: 'Only what the open design uses',
  keeps: ({ hash }, { isUsed }) => isUsed(hash),
});

const favourites = (none: string): FileFilter => ({
  value: 'favourites',
  label: '★',
  hint: 'Your favourites',
  none,
  keeps: ({ hash }, { isFavourite }) => isFavourite(hash),
});

const lastUsed = (none: string): FileFilter => ({
  value: 'recent',
  label: 'Recent',
  hint: 'What you used last',
  none,
  // This only picks the files. FileShelf looks for the value “recent” and then sorts by the place
  // in that list: with c and a as recent, c comes first whatever order is chosen.
  keeps: ({ hash }, { recent }) => recent.includes(hash),
});

/**
 * Values must differ within a list. Here “design” stands for artwork that came with designs, so
 * the filter for the open design is called “used”, unlike in the lists for clips and sounds.
 */
export const PICTURE_FILTERS: readonly FileFilter[] = [
  ALL,
  inDesign('used', 'This design uses no picture from your library yet.'),
  favourites('No favourites yet: “⋯” on a picture adds it to them.'),
  lastUsed('Pictures that you put on a page appear here.'),
  {
    value: 'svg',
    label: 'SVG',
    hint: 'Drawings that stay sharp at any size',
    keeps: ({ ext }) => ext === 'svg',
  },
  {
    value: 'mine',
    label: 'Mine',
    hint: 'What you added yourself',
    // A record without a source passes neither this filter nor the next one.
    keeps: (file) => 'source' in file && file.source === 'upload',
  },
  {
    value: 'design',
    label: 'From designs',
    hint: 'Artwork that came with designs',
    keeps: (file) => 'source' in file && file.source !== 'upload',
  },
];

export const CLIP_FILTERS: readonly FileFilter[] = [
  ALL,
  inDesign('design', 'This design uses no clip or GIF from your library yet.'),
  favourites('No favourites yet: the star on a clip adds it to them.'),
  lastUsed('Clips that you put on a page appear here.'),
];

export const SOUND_FILTERS: readonly FileFilter[] = [
  ALL,
  inDesign('design', 'This design has no sound from your library.'),
  favourites('No favourites yet: the star beside a sound adds it to them.'),
  lastUsed('Sounds that you play over your pages appear here.'),
];

export interface FileOrder {
  value: string;
  label: string;
  /**
   * Without it the files stay as the host gave them. Sorting is stable, so files that compare as
   * equal keep that order too.
   */
  compare?(one: ShelfFile, other: ShelfFile): number;
}

/** The host lists the newest first. */
export const FILE_ORDERS: readonly FileOrder[] = [
  { value: 'library', label: 'Newest first' },
  { value: 'name', label: 'Name', compare: (a, b) => compareNames(a.name ?? '', b.name ?? '') },
  { value: 'used', label: 'Most used', compare: (a, b) => b.designs.length - a.designs.length },
  { value: 'size', label: 'Largest first', compare: (a, b) => b.bytes - a.bytes },
];

/** How well files fit a search: each word must occur in the file's name, its tags or the names of its designs. */
export function finder(
  files: readonly Pick<ShelfFile, 'hash' | 'name' | 'tags' | 'designs'>[],
): (query: string) => (file: { hash: string }) => number {
  // Line breaks keep neighbours apart: the tags “gold” and “en” can't be found as “golden”.
  const texts = new Map(
    files.map(({ hash, name, tags, designs }) => [
      hash,
      [name ?? '', [...tags, ...designs].join('\n')].map((text) => text.toLowerCase()),
    ]),
  );
  return (query) => {
    const words = typedWords(query);
    return ({ hash }) => {
      // A hash that wasn't among the files is rated with an empty name and no further text.
      const [name = '', more] = texts.get(hash) ?? [];
      return fit(words, name, more);
    };
  };
}
