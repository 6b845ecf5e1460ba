import type {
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
  TextStylesModel,
  Option,
} from './selection-parts.ts';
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
