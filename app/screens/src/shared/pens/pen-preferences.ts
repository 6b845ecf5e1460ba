import { number, numberBetween, oneOf, record } from '@vantelle/design-format';
import { PENS, type Pen, type PenId } from '@vantelle/design-format/ink/pens.table';
import { MIRRORS, type Mirror } from '@vantelle/design-format/ink/symmetry';
import type { Preference } from '../../services/preferences/preferences.ts';

export const MAX_PEN = 200;
const USUAL_ERASER = 20;

function readPen(value: unknown): Pen | null {
  const { size, color, opacity } = record(value);
  if (!(number(size) > 0) || typeof color !== 'string' || !/^#[\da-f]{6}$/i.test(color)) return null;
  return { size: Math.min(MAX_PEN, number(size)), color, opacity: numberBetween(opacity || 1, 0.05, 1, 1) };
}

/** The pens that draw otherwise than at first. */
export const CHANGED_PENS: Preference<Partial<Record<PenId, Pen>>> = {
  name: 'pens',
  read: (stored) =>
    Object.fromEntries(
      PENS.flatMap((id) => {
        const pen = readPen(record(stored)[id]);
        return pen ? [[id, pen]] : [];
      }),
    ),
};

/** The pen that is or was in hand. */
export const LAST_PEN: Preference<PenId> = {
  name: 'drawTool',
  read: (stored) => oneOf(stored, PENS, 'pen'),
};

export interface Eraser {
  /** It rubs out parts of strokes; else it takes whole ones. */
  part: boolean;
  size: number;
}

export const ERASER: Preference<Eraser> = {
  name: 'eraser',
  read(stored) {
    const { part, size } = record(stored);
    return { part: part === true, size: number(size) > 0 ? Math.min(MAX_PEN, number(size)) : USUAL_ERASER };
  },
};

/** Strokes become the shapes that they look like. */
export const TIDY_SHAPES: Preference<boolean> = { name: 'drawTidy', read: (stored) => stored === true };

/** Lines follow the pressure of a stylus. */
export const STYLUS_PRESSURE: Preference<boolean> = {
  name: 'drawPressure',
  read: (stored) => stored !== false,
};

export const MIRROR: Preference<Mirror | null> = {
  name: 'drawMirror',
  read: (stored) => oneOf(stored, MIRRORS, null),
};
