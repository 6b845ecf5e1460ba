import type { LineParts } from '@vantelle/artwork';
import type { PatternFill } from '@vantelle/canvas-engine';
import type { Adjustments } from '../pixels/adjustments.ts';
import type { BorderLook } from '../paint/border-dashes.ts';
import type { BorderId } from '../paint/effect-presets.ts';
import type { Effects } from '../paint/effects-model.ts';
import type { SvgColours } from '../paint/element-colours.ts';
import type { FillKind } from '../paint/element-fill.ts';
import type { ListKind } from '../letters/list-marks.ts';
import type {
  CollageSet,
  CornerReading,
  GroupPart,
  LineReading,
  MaskReading,
  Motion,
  Option,
  PatternReading,
  PictureLook,
  TextBackground,
  WornEffect,
} from './selection-parts.ts';
import type { Grid } from './table-cells.ts';
import type { TextStyle } from '../letters/typography.ts';
import type { AppliedEffect } from '../letters/applied-look.ts';

/**
 * What the panels show of the chosen element, or of several chosen together. What may be missing comes from the services of
 * `PAGE_PARTS`, and is null for an element that can't have it.
 */
export interface SelectionModel {
  id: string;
  type: string;
  qtvType: string;
  text: string | null;
  fontSize: number | null;
  fontFamily: string | null;
  /** The colour when `fillKind` is "color", else null. */
  fill: string | null;
  fillKind: FillKind;
  fillStops?: string[];
  opacity: number;
  /** Whole degrees and page pixels, as are the five below. */
  angle: number;
  left: number;
  top: number;
  width: number;
  height: number;
  locked: boolean;
  flipX: boolean;
  flipY: boolean;
  /** A picture that is not a video. */
  still: boolean;
  /** A shape that was chosen to hold a photo. */
  frame: boolean;
  /** A picture whose background was removed. */
  cutout: boolean;
  /** The text keeps several colours when it changes. */
  multipleColors: boolean;
  /** What a picture shows of a mockup; null for any other element. */
  mockup: Record<string, unknown> | null;
  /** The names of the elements that this one cuts out. */
  masks: string[];
  /** The text that a text repeats, and those that it could; null for anything else. */
  follow: { leaderId: string | null; percent: number; leaders: Option[] } | null;
  blend: { op: string; download: string | null };
  effects: Effects;
  /** How many elements are chosen. */
  count: number;
  /** The fields on which the chosen elements differ. */
  mixed: string[];
  textCount: number;

  /** Of pictures, but not of clips. */
  adjustments?: Adjustments;
  /** The photo filter that a picture wears. */
  filter?: { id: string; strength: number } | null;
  look?: PictureLook | null;
  mask?: MaskReading | null;
  collage?: CollageSet | null;
  pattern?: PatternReading | null;
  motion?: Motion;

  /** The ready-made border; null for one of its own. */
  border?: BorderId | 'none' | null;
  borderLook?: BorderLook | null;
  corners?: CornerReading | null;
  /** The ready-made look that a shape wears, and the colour it was made from. */
  shapeStyle?: { id: string; base: string } | null;
  shapeEffect?: (WornEffect & { base: string }) | null;
  patternFill?: PatternFill | null;
  svg?: SvgColours | null;
  parts?: GroupPart[] | null;
  /** It was drawn by hand. */
  drawing?: boolean;
  /** Whether a stroke is filled; missing when it isn't closed. */
  inside?: boolean;
  line?: LineReading | null;
  lineArt?: LineParts | null;
  table?: Grid | null;

  /** Null where no text is chosen. */
  textStyle?: TextStyle | null;
  /** The size of the letters as they stand on the page, in page pixels; null for several sizes, and without a text. */
  textSize?: number | null;
  /** The kind of list that the text is; null for none. */
  list?: ListKind | null;
  background?: TextBackground | null;
  /** The ready-made look that a text has, also while another one is tried on it; `ink` is the colour that it shows, if any. */
  textEffect?: (AppliedEffect & { ink: string | null }) | null;
}

export interface LayerMember {
  id: string;
  label: string;
  type: string;
  qtvType: string;
  visible: boolean;
  depth: number;
}

/** One element in the layer list. */
export interface LayerRow {
  id: string;
  label: string;
  /** Null for a text, whose label is its words. */
  name: string | null;
  type: string;
  qtvType: string;
  locked: boolean;
  visible: boolean;
  /** Place in the stack, 0 at the bottom. */
  index: number;
  selected: boolean;
  video: boolean;
  members: LayerMember[];
  clippedTo: Option | null;
  clipBase: boolean;
  /** The photo that shows in this frame, or the table whose words these are. */
  partOf: string | null;
}

export interface ClipRow {
  id: string;
  label: string;
  index: number;
  selected: boolean;
}

const SHAPES = new Set(['rect', 'ellipse', 'circle', 'line', 'path', 'polygon', 'polyline', 'triangle']);
const TEXTS = new Set(['textbox', 'i-text', 'text']);

/** The kind that a layer counts as; null for groups and anything else. */
export function layerKind(type: string, qtvType: string): 'text' | 'image' | 'shape' | null {
  const kind = qtvType || type;
  if (kind === 'text' || TEXTS.has(type)) return 'text';
  if (kind === 'image' || type === 'image') return 'image';
  return kind === 'shape' || SHAPES.has(type) ? 'shape' : null;
}
