export { Library, type DesignPage } from './library.component.ts';
export { NewDesign } from './new-design.component.ts';
export { RECENT_DESIGNS_STUDIO, RecentDesigns, type OpensDesigns } from './recent-designs.component.ts';
