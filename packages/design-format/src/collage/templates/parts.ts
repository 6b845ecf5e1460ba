import { LOOK } from '../layout-looks.table.ts';
import { title, type WordsPlace } from '../layout-words.ts';
import type { CollageBackground, CollageLook, FrameBorder, LayoutText } from '../project-types.ts';

/** The part of a page's height that the photos have, in shares of it. */
export interface Band {
  y: number;
  h: number;
}

export interface TemplateRow {
  id: string;
  name: string;
  tags: string;
  /** The id of the layout whose frames it takes. */
  base: string;
  band: Band;
  look: CollageLook;
  texts: readonly LayoutText[];
}

/** Room for a headline above, and for a line below. */
export const BETWEEN: Band = { y: 0.165, h: 0.715 };
/** Room for a headline above. */
export const BELOW: Band = { y: 0.165, h: 0.835 };
/** Room for a headline and a line below. */
export const ABOVE: Band = { y: 0, h: 0.79 };

const TOP: WordsPlace = [0.06, 0.035, 0.88, 0.13];
export const FOOT: WordsPlace = [0.06, 0.8, 0.88, 0.12];
const under = (y: number): WordsPlace => [0.08, y, 0.84, 0.06];

type More = Parameters<typeof title>[1];

/** Words in the middle; a font's weight is told by its key. */
export const words = (text: string, font: string, size: number, color: string, more: More = {}): LayoutText =>
  title(text, {
    font,
    size,
    color,
    weight: Number(/-(\d+)$/.exec(font)?.[1] ?? 400),
    at: TOP,
    align: 'center',
    ...more,
  });

/** A small line in capitals below the photos. */
export const line = (text: string, font: string, color: string, y = 0.905): LayoutText =>
  words(text, font, 34, color, { at: under(y), letterSpacing: 160 });

export const white = (width: number): FrameBorder => ({ color: '#ffffff', width });

/** A look with nothing but the ground and what is given. */
export const on = (background: CollageBackground, more: CollageLook = {}): CollageLook => ({
  ...LOOK.editorial,
  spacing: 14,
  background,
  ...more,
});
