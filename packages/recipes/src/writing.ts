import type { ElementRecord } from '@vantelle/design-format/types';
import type { RecipeObject } from './types.ts';

/** What a recipe can't say of a design, by how often it was left out or made simpler. */
export interface Losses {
  /** Pictures that became places for a picture. */
  pictures: number;
  backgroundPictures: number;
  /** Gradients that became their first colour. */
  gradients: number;
  /** Shadows, and texts that are outlined, underlined, struck out, flipped or have words with looks of their own. */
  effects: number;
  /** Texts that run along a curve in the design. */
  curvedTexts: number;
  /** Elements of which nothing is left. */
  other: number;
}

/** What all elements of a design share on their way into a recipe. */
export interface Writing {
  /** Pixels in a unit of the design and in a point. */
  unit: number;
  point: number;
  /** The size of its pages, in pixels. */
  page: { width: number; height: number };
  /** Those that lengths in the design's unit are written with. */
  decimals: number;
  losses: Losses;
  /** The frames that hold a photo, by their ids. */
  filled: ReadonlySet<unknown>;
  /** The name of a font of the library. */
  fontName(family: string): string | undefined;
}

export const rounded = (value: number, decimals: number): number => Number(value.toFixed(decimals));
/** The same within two bounds, with two decimals. */
export const between = (value: number, least: number, most: number): number =>
  rounded(Math.min(most, Math.max(least, value)), 2);

/** An element as it lies on its page or in its group, in pixels. */
export interface Shown {
  element: ElementRecord;
  x: number;
  y: number;
  width: number;
  height: number;
  strokeWidth: number;
  scaleX: number;
  scaleY: number;
}

/** A length in the design's unit. */
export const length = ({ unit, decimals }: Writing, pixels: number): number =>
  rounded(pixels / unit, decimals);

/** The same for a side, which is never nothing. */
export const side = (writing: Writing, pixels: number): number =>
  Math.max(length(writing, pixels), writing.decimals > 1 ? 0.01 : 1);

/** An object without its place; `offset` leads to its corner from that of the element's shape, in pixels. */
export interface Form {
  type: RecipeObject['type'];
  offset?: { x: number; y: number };
  [property: string]: unknown;
}
