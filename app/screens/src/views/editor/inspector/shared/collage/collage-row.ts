import type { InspectorPanel } from '../../inspector-panel.ts';

/** Frames of a collage, and the photos in them, lead to what all of it has in common. */
export const collageRow = (subject: 'shape' | 'image', group: number): InspectorPanel => ({
  subject,
  key: 'collage',
  title: 'Collage',
  icon: 'collage',
  group,
  several: true,
  allowed: ({ collage }) => !!collage,
  value: ({ collage }) =>
    `${collage!.frames.filter(({ filled }) => filled).length} of ${collage!.frames.length} photos`,
  load: async () =>
    (await import('../../../sidebar/apps/collage/collage-set.component.ts')).CollageSetControls,
});
