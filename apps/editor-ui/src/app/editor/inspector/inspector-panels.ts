import type { InspectorPanel } from './inspector-panel.ts';

/**
 * Everything that can be changed about what is chosen, in the overview's order. Each subject keeps its rows in a list of
 * its own, which is joined here. The panel of the page shows whole while nothing is chosen.
 */
export const INSPECTOR_PANELS: readonly InspectorPanel[] = [];
