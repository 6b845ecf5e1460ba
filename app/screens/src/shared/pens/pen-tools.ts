import { PEN_KINDS, type PenId } from '@vantelle/design-format/ink/pens.table';

export type DrawToolId = PenId | 'eraser';

/** Everything that people draw with, in the order in which it lies beside each other. */
export const DRAW_TOOLS: readonly { id: DrawToolId; name: string; hint: string }[] = [
  ...PEN_KINDS,
  { id: 'eraser', name: 'Eraser', hint: 'takes away only what was drawn' },
];
