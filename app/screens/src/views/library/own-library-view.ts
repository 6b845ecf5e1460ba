import type { Provider } from '@angular/core';
import { DesignActions } from './design-actions.ts';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';
import { LibrarySelection } from './library-selection.ts';

/** Gives a component a list of the library's designs with a search and filters of its own, apart from the home's. */
export const ownLibraryView: Provider[] = [
  LibraryNav,
  ChosenScope,
  LibraryList,
  LibrarySelection,
  DesignActions,
];
