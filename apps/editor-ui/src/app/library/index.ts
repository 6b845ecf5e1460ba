export { RECENT_DESIGNS_STUDIO, RecentDesigns, type OpensDesigns } from './recent-designs.component.ts';
