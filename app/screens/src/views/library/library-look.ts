import { oneOf, record } from '@vantelle/design-format';
import type { Preference } from '../../services/preferences/preferences.ts';

const SORTS = ['added', 'edited', 'name'] as const;
const VIEWS = ['grid', 'list'] as const;

export type LibrarySort = (typeof SORTS)[number];
export type LibraryView = (typeof VIEWS)[number];

/** How the library lists its designs. */
export const LIBRARY_LOOK: Preference<{ sort: LibrarySort; view: LibraryView }> = {
  name: 'library',
  read(stored) {
    const { sort, view } = record(stored);
    return { sort: oneOf(sort, SORTS, 'added'), view: oneOf(view, VIEWS, 'grid') };
  },
};
