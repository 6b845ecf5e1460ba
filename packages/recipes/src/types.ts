import type { PrintUnit } from '@vantelle/design-format/types';

/** The tag of the recipes that this version reads and writes. */
export const RECIPE_VERSION = 'vantelle.recipe.v1';

/** As deep as groups may stand in groups; every walk through a recipe follows that far. */
export const DEEPEST = 500;

export type RecipeUnit = PrintUnit | 'px';

/** The smallest and largest side of a design in each unit. */
export const SIDES: Readonly<Record<RecipeUnit, readonly [least: number, most: number]>> = {
  in: [0.5, 60],
  cm: [1, 150],
  mm: [10, 1500],
  px: [50, 8000],
};

/** The form of the keys by which a recipe names its designs. */
export const KEY = /^[a-z][a-z0-9_-]{0,39}$/;

/** The only forms that a colour has in a recipe. */
export const COLOR = /^(?:#(?:[\da-f]{3}|[\da-f]{6}|[\da-f]{8})|transparent)$/i;

/** The signs that SVG path data is made of. */
export const PATH_DATA = /^[mlhvcsqtaz\de.,+\-\s]+$/i;

/** What a text's `align` may say. */
export const ALIGNS = ['left', 'center', 'right', 'justify'] as const;

interface Placed {
  id?: string;
  name?: string;
  /** The top left corner in the design's unit, from that of the page or group. */
  x: number;
  y: number;
  /** Degrees, about that corner. */
  rotation?: number;
  opacity?: number;
}

interface Painted {
  fill?: string;
  stroke?: string;
  /** Points. */
  strokeWidth?: number;
}

export interface RecipeText extends Placed {
  type: 'text';
  text: string;
  width: number;
  font?: string;
  /** Points, as the letter spacing. */
  size: number;
  color?: string;
  /** 100 to 900, as fonts count it. */
  weight?: number;
  italic?: boolean;
  align?: (typeof ALIGNS)[number];
  lineHeight?: number;
  letterSpacing?: number;
}

/** A shape that fills a box; without a height, the box is a square. */
interface Boxed extends Placed, Painted {
  width: number;
  height?: number;
}

export interface RecipeRect extends Boxed {
  type: 'rect';
  cornerRadius?: number;
}

export interface RecipeOval extends Boxed {
  type: 'ellipse' | 'circle';
}

export interface RecipePath extends Boxed {
  type: 'path';
  d: string;
}

export interface RecipeLine extends Placed, Omit<Painted, 'fill'> {
  type: 'line';
  x2: number;
  y2: number;
}

/** A place for a picture that the person adds. */
export interface RecipePicture extends Placed {
  type: 'image_placeholder';
  width: number;
  height?: number;
  label?: string;
}

export interface RecipeGroup extends Placed {
  type: 'group';
  objects: RecipeObject[];
}

export type RecipeObject =
  | RecipeText
  | RecipeRect
  | RecipeOval
  | RecipePath
  | RecipeLine
  | RecipePicture
  | RecipeGroup;

export interface RecipePage {
  background?: string;
  /** From the back to the front. */
  objects: RecipeObject[];
}

/** A question that the buyer of a personalised design answers. */
export interface RecipeVariable {
  id: string;
  label: string;
  type?: 'text' | 'dropdown';
  required?: boolean;
  default?: string;
  maxLength?: number;
  options?: string[];
}

export interface RecipeDesign {
  key: string;
  name: string;
  width: number;
  height: number;
  unit: RecipeUnit;
  pages: RecipePage[];
  variables?: RecipeVariable[];
}

/** A recipe as it is written and, once it was checked, built. */
export interface Recipe {
  version: typeof RECIPE_VERSION;
  kind?: string;
  title?: string;
  designs: RecipeDesign[];
  /** The name of the collection that the designs go into. */
  collection?: string;
}

/** Something to tell of a recipe; only errors keep it from being built. */
export interface RecipeIssue {
  /** Where it is, such as "designs[0].pages[0].objects[3].size"; empty for the recipe as a whole. */
  path: string;
  code: string;
  severity: 'error' | 'warning';
  /** A sentence for the person, and for the assistant that mends the recipe. */
  message: string;
}
