import type { Adjustments } from './adjustments.ts';
import type { BorderLook } from './border-looks.ts';
import type { CollageLook, MosaicMark } from './collage-record.ts';
import type { LineStyle, LineParts } from '@vantelle/artwork';
import type { Grid } from './table-cells.ts';
import type { ListKind } from './list-marks.ts';
import type { Timing } from '@vantelle/canvas-engine/player/reading';
import type { AnimationChoices } from '@vantelle/canvas-engine/player/records';
import type { PatternFill, TextBoxLook } from '@vantelle/canvas-engine';
import type { SvgColours } from './element-colours.ts';
import type { TextStyle } from './text-style.ts';

// What the services of `operations` add to the selection's model.

/** Something that can be chosen by its name. */
export interface Option {
  id: string;
  name: string;
}

export interface PictureAdjustmentsModel {
  /** Nothing for a clip, and for anything that is no picture. */
  adjustments?: Adjustments;
}

export interface TextSizesModel {
  /** The size of the letters as they stand on the page, in page pixels; null for several sizes, and without a text. */
  textSize?: number | null;
}

/** How an element takes part in masking: as the mask, or as the picture that shows through one. */
export type MaskReading =
  | { role: 'mask'; filled: Option | null; inverted: boolean; images: Option[] }
  | { role: 'image'; clippedTo: Option | null; masks: Option[] };

export interface MasksModel {
  mask?: MaskReading | null;
}

export interface BorderLooksModel {
  borderLook?: BorderLook | null;
}

export interface CollageFrame {
  id: string;
  filled: boolean;
  shape: string;
}

/** A collage on the page: photo frames that were laid out together. */
export interface CollageSet {
  set: string;
  frames: CollageFrame[];
  look: CollageLook;
  layout: string;
  /** What its tiles were cut from; null for frames of a layout. */
  mosaic: MosaicMark | null;
  /** The frames that are chosen, themselves or by their photos. */
  chosen: string[];
}

export interface CollagesModel {
  collage?: CollageSet | null;
}

/** In page pixels; `max` is half the shorter side. */
export interface CornerReading {
  radius: number;
  max: number;
}

export interface CornersModel {
  corners?: CornerReading | null;
}

export interface DrawingsModel {
  /** It was drawn by hand. */
  drawing?: boolean;
  /** Whether a stroke is filled; missing when it isn't closed. */
  inside?: boolean;
}

/** One element of a group, with the colours that it is painted in. */
export interface GroupPart {
  /** Its place in the group. */
  index: number;
  name: string;
  kind: string;
  colors: string[];
}

export interface GroupColoursModel {
  parts?: GroupPart[] | null;
}

export interface LineReading {
  /** In page pixels, fine enough for a hair on a large sheet, whose pixels are some points wide. */
  width: number;
  style: LineStyle;
  /** Not a table, an icon or a drawing. */
  canBeDashed: boolean;
}

export interface LinesModel {
  line?: LineReading | null;
  table?: Grid | null;
}

export interface LineArtDrawingModel {
  lineArt?: LineParts | null;
}

export interface ListsModel {
  /** The kind of list that the text is; null for none. */
  list?: ListKind | null;
}

/** The drawn, printed or painted look that a picture wears. */
export interface PictureLook {
  id: string;
  strength: number;
  /** A trained network painted it. */
  painted: boolean;
}

export interface PictureStylesModel {
  look?: PictureLook | null;
}

/** How the chosen element moves. */
export interface Motion {
  /** An animation's id, "none" for an element that stays still; null where the page decides. */
  type: string | null;
  /** Its own timing. */
  timing: Timing | null;
  choices: AnimationChoices;
  /** Whether it is a line that can draw itself. */
  canDraw: boolean;
}

export interface ElementMotionModel {
  motion?: Motion;
}

export interface PatternFillsModel {
  patternFill?: PatternFill | null;
}

/** How an element repeats itself over the page. Gaps and shifts are per cent of a tile. */
export interface PatternReading {
  on: boolean;
  kind: 'text' | 'image';
  hSpacing: number;
  vSpacing: number;
  /** How far every other row is shifted across, and every other column down. */
  hOffset: number;
  vOffset: number;
  /** Whole degrees. */
  angle: number;
  /** Per cent of the tile's own size, to one decimal. */
  tileSize: number;
}

export interface PatternsModel {
  pattern?: PatternReading | null;
}

export interface PhotoFiltersModel {
  /** The photo filter that a picture wears. */
  filter?: { id: string; strength: number } | null;
}

export interface RecolouringModel {
  svg?: SvgColours | null;
}

export interface WornEffect {
  id: string;
  strength: number;
}

export interface ShapeLooksModel {
  /** The ready-made look that a shape wears, and the colour it was made from. */
  shapeStyle?: { id: string; base: string } | null;
  shapeEffect?: (WornEffect & { base: string }) | null;
}

/** What lies behind a text. */
export interface TextBackground {
  /** The preset that it is. */
  preset: string;
  /** The colour behind each line. */
  highlight: string | null;
  box: Required<TextBoxLook> | null;
}

export interface TextBoxesModel {
  /** Null for anything but a text. */
  background?: TextBackground | null;
}

/** The ready-made look that a text has. */
export interface AppliedEffect {
  id: string;
  amount: number;
  /** The colour that was chosen for it; null for the look's own. */
  colour: string | null;
}

export interface TextLooksModel {
  /** The ready-made look that a text has, also while another one is tried on it; `ink` is the colour that it shows, if any. */
  textEffect?: (AppliedEffect & { ink: string | null }) | null;
}

export interface TextStylesModel {
  /** Null where no text is chosen. */
  textStyle?: TextStyle | null;
}
