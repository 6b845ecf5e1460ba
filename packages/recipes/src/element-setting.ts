import type { ElementRecord } from '@vantelle/design-format/types';
import type { ChosenFont, FontLook } from './font-faces.ts';

/** How wide a word is in a font, in sizes of its letters. */
export type WordWidth = (family: string, word: string) => number;

/** What all elements of a design share while they are built. */
export interface ElementSetting {
  /** Pixels of the page in one unit of the design, and in a point. */
  unit: number;
  point: number;
  font(name: string | undefined, look: FontLook): Pick<ChosenFont, 'family' | 'bold' | 'slanted'>;
  newId(): string;
  widthOf: WordWidth;
}

/** An element without its place; `offset` leads from the object's corner to that of what is drawn, in pixels. */
export interface Form extends ElementRecord {
  offset?: { x: number; y: number };
  strokeWidth?: number;
}
