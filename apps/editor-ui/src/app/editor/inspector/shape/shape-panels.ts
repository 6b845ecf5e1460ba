import type { InspectorPanel } from '../inspector-panel.ts';

/** What can be changed about a shape. */
export const SHAPE_PANELS: readonly InspectorPanel[] = [
  {
    ...{ subject: 'shape', key: 'opacity', title: 'Opacity', icon: 'transparency', group: 1 },
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
];
