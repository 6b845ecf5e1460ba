import type { PenId } from '../../../state/editor-prefs-record.ts';
import { PEN_KINDS } from '../../tools/draw/pens.table.ts';

export type DrawToolId = PenId | 'eraser';

/** What lies in the dock, from the top down. */
export const DRAW_TOOLS: readonly { id: DrawToolId; name: string; hint: string }[] = [
  ...PEN_KINDS,
  { id: 'eraser', name: 'Eraser', hint: 'takes away only what was drawn' },
];

/** The names, in `CANVAS_TOOLS`, of what the dock puts into the hand. */
export const toolOf = (id: DrawToolId): string => (id === 'eraser' || id === 'curve' ? id : 'draw');
