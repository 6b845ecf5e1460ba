import type { LineStyle } from '../../../../state/bridge/groups/lines.ts';

export const LINE_STYLES: readonly { id: LineStyle; name: string }[] = [
  { id: 'solid', name: 'Solid' },
  { id: 'dashed', name: 'Dashed' },
  { id: 'dotted', name: 'Dotted' },
];
