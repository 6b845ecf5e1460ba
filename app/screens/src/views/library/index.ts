export { DesignActions } from './design-actions.ts';
export { DesignPages } from './design-pages.component.ts';
export { FirstDesigns } from './first-designs.ts';
export { fontsNote, PACKAGE_HOLDS } from './export-notice.ts';
export { LibraryCollections } from './library-collections.component.ts';
export { LibraryImports } from './library-imports.ts';
export { madeWith } from './library-filters.table.ts';
export { LibraryList } from './library-list.ts';
export { LibraryNav } from './library-nav.ts';
export { ChosenScope } from './chosen-scope.ts';
export { createdOn } from './library-words.ts';
export { Library, type DesignPage } from './library.component.ts';
export { NewDesign } from './new-design.component.ts';
export { PageThumbs } from './page-thumbs.ts';
export { ownLibraryView } from './own-library-view.ts';

/** The dialog that makes a design, and opens it. */
export const NEW_DESIGN = async () => (await import('./new-design.dialog.ts')).NewDesignDialog;
