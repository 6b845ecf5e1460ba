import type { InspectorPanel } from '../inspector-panel.ts';

/** What can be changed about a text. */
export const TEXT_PANELS: readonly InspectorPanel[] = [
  {
    ...{ subject: 'text', key: 'opacity', title: 'Opacity', icon: 'transparency', group: 2 },
    several: true,
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
];
