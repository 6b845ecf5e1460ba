import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { realUnits, toUnit } from '../../../../../controls/words-and-numbers/real-units.ts';
import type { InspectorPanel } from '../../inspector-panel.ts';

/** The row of size and place, which every kind of element has. */
export const positionRow = (subject: 'text' | 'image' | 'shape', group: number): InspectorPanel => ({
  subject,
  key: 'position',
  title: 'Position',
  icon: 'position',
  group,
  several: true,
  value: ({ width, height }, get) => {
    const units = realUnits(get(DesignStore).document());
    return `${toUnit(width, units)} × ${toUnit(height, units)} ${units.unit}`;
  },
  load: async () => (await import('./position-panel.component.ts')).PositionPanel,
});
