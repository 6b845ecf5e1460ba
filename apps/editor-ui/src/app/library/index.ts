export { fontsNote } from './export-notice.ts';
export { HomeFind } from './home-find.ts';
export { LibraryCollections } from './library-collections.component.ts';
export { LibraryNav } from './library-nav.ts';
export { LibraryScope } from './library-scope.ts';
export { Library, type DesignPage } from './library.component.ts';
export { NewDesign } from './new-design.component.ts';
export { RECENT_DESIGNS_STUDIO, RecentDesigns, type OpensDesigns } from './recent-designs.component.ts';
