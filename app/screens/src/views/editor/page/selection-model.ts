import type { PictureAdjustmentsModel } from './operations/adjustments.ts';
import type { TextSizesModel } from './operations/text-size.ts';
import type { MasksModel } from './operations/masks.ts';
import type { BorderLooksModel } from './operations/border-looks.ts';
import type { CollagesModel } from './operations/collages.ts';
import type { CornersModel } from './operations/corners.ts';
import type { DrawingsModel } from './operations/drawings.ts';
import type { GroupColoursModel } from './operations/group-colours.ts';
import type { LinesModel } from './operations/lines.ts';
import type { LineArtDrawingModel } from './operations/line-art.ts';
import type { ListsModel } from './operations/lists.ts';
import type { PictureStylesModel } from './operations/picture-styles.ts';
import type { ElementMotionModel } from './operations/motion.ts';
import type { PatternFillsModel } from './operations/pattern-fills.ts';
import type { PatternsModel } from './operations/patterns.ts';
import type { PhotoFiltersModel } from './operations/photo-filters.ts';
import type { RecolouringModel } from './operations/recolouring.ts';
import type { ShapeLooksModel } from './operations/shape-looks.ts';
import type { TextBoxesModel } from './operations/text-boxes.ts';
import type { TextLooksModel } from './operations/text-looks.ts';
import type { TextStylesModel } from './operations/text-style.ts';
import type { Effects } from './effects-model.ts';
import type { FillKind } from './element-fill.ts';

/** What the panels show of the chosen element, or of several chosen together. What a service adds stands beside it. */
export interface SelectionModel
  extends
    PictureAdjustmentsModel,
    TextSizesModel,
    MasksModel,
    BorderLooksModel,
    CollagesModel,
    CornersModel,
    DrawingsModel,
    GroupColoursModel,
    LinesModel,
    LineArtDrawingModel,
    ListsModel,
    PictureStylesModel,
    ElementMotionModel,
    PatternFillsModel,
    PatternsModel,
    PhotoFiltersModel,
    RecolouringModel,
    ShapeLooksModel,
    TextBoxesModel,
    TextLooksModel,
    TextStylesModel {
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
}

export interface Option {
  id: string;
  name: string;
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
