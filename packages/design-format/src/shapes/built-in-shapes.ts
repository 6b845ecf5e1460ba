import { SHAPE_ROWS, type PlaceInEditor } from './shapes.table.ts';

/** A shape that is drawn in one colour and stays editable; its outline lies in a box of 100 by 100. */
export interface BuiltInShape {
  id: string;
  name: string;
  d: string;
  /** Parts that lie inside others are holes. */
  evenOdd?: boolean;
  /** The shaded sides of a solid, drawn over the outline. */
  faces?: readonly string[];
  tags?: string;
  /** The shapes among which the editor shows it, where they aren't those of its group. */
  among?: PlaceInEditor;
  /** How seldom people want it: the editor shows such shapes after the others, those with 3 last. */
  seldom?: 1 | 2 | 3;
}

/** The built-in shapes by group, in the order in which they are shown. */
export const SHAPE_GROUPS: readonly { name: string; shapes: readonly BuiltInShape[] }[] = Object.entries(
  SHAPE_ROWS,
).map(([name, rows]) => ({
  name,
  shapes: rows.map(([id, shapeName, d, tags, more]) => ({ id, name: shapeName, d, tags, ...more })),
}));

/** Every built-in shape. */
export const ALL_SHAPES: readonly BuiltInShape[] = SHAPE_GROUPS.flatMap(({ shapes }) => shapes);

/** What is drawn as a plain line or outline, by its id. */
export const STROKE_NAMES = {
  rect: 'Rectangle',
  ellipse: 'Ellipse',
  table: 'Table',
  line: 'Line',
  'dashed-line': 'Dashed line',
} as const;
