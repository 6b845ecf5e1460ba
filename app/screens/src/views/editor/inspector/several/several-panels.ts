import type { InspectorPanel } from '../inspector-panel.ts';

/** What only several elements have together; among texts as among all others. */
export const SEVERAL_PANELS: readonly InspectorPanel[] = (['text', 'image', 'shape'] as const).map(
  (subject) => ({
    subject,
    key: 'gaps',
    title: 'Equal gaps',
    icon: 'spread-across',
    group: 1,
    several: true,
    allowed: ({ count }) => count > 1,
    control: async () => (await import('./gaps-control.component.ts')).GapsControl,
  }),
);
