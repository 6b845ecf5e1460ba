import type { DrawToolId } from '../../../../shared/pens/index.ts';

/** The names, in `CANVAS_TOOLS`, of what the dock puts into the hand. */
export const toolOf = (id: DrawToolId): string => (id === 'eraser' || id === 'curve' ? id : 'draw');
