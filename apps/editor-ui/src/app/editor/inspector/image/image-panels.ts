import type { InspectorPanel } from '../inspector-panel.ts';

/** What can be changed about a picture. */
export const IMAGE_PANELS: readonly InspectorPanel[] = [
  {
    ...{ subject: 'image', key: 'opacity', title: 'Opacity', icon: 'transparency', group: 2 },
    control: async () => (await import('../shared/opacity-control.component.ts')).OpacityControl,
  },
];
