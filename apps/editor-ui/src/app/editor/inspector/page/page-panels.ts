import type { InspectorPanel } from '../inspector-panel.ts';

/** What can be changed about the page. */
export const PAGE_PANELS: readonly InspectorPanel[] = [];
