import type { Cell } from './mosaic-cells.ts';
import type { CollageLayout, FrameForm } from './layouts.ts';
import type { MosaicOutline } from './mosaic.ts';
import type { ShapeClip, TextClip } from '../video/clip-types.ts';
import type {
  CollageStyle,
  FrameShape,
  MosaicArrangement,
  PageDirection,
  PageEntrance,
  PageTransition,
  TextureName,
} from './values.ts';

/** Collage pixels: an export at twice the size doubles them. */
export interface PlacedBox {
  x: number;
  y: number;
  width: number;
  height: number;
  /** Degrees clockwise about the centre. */
  rotation: number;
}

/** A photo of the collage. All pages share them. */
export interface CollageMedia {
  id: string;
  ref: string;
  name?: string;
  width: number;
  height: number;
  /** It came as a texture, so nobody wants it in a frame. */
  isTexture?: true;
}

export interface PhotoAdjust {
  /** Factors: 1 leaves the photo as it is. */
  brightness?: number;
  contrast?: number;
  saturation?: number;
  /** From 0 to 1. */
  grayscale?: number;
  sepia?: number;
  /** Collage pixels. */
  blur?: number;
}

/** A photo in its frame, which it always covers. */
export interface FramePhoto {
  /** The id of a medium. */
  media: string;
  /** 1 just covers the frame. */
  zoom: number;
  /** Where it lies within the room that covering leaves, from -1 to 1. */
  panX: number;
  panY: number;
  /** Degrees within the frame. */
  rotation: number;
  flipX?: boolean;
  flipY?: boolean;
  adjust?: PhotoAdjust;
}

interface ItemBase {
  /** No other item of its page has it. */
  id: string;
  name?: string;
  hidden?: true;
  locked?: true;
  /** Items of one group are chosen together. */
  groupId?: string;
  /** How it comes into the collage's video; absent for the page's way. */
  enter?: PageEntrance;
  opacity?: number;
  /** The page on which it got its place, where that had another size, and what was different there. */
  placedOn?: { page: { width: number; height: number }; fields: Readonly<Record<string, unknown>> };
}

/** A share of a mosaic: the photo of one part. */
export interface MosaicPart extends Cell {
  /** The id of the mosaic. */
  of: string;
}

export interface FrameBorder {
  color: string;
  width: number;
}

/** A photo frame. It is tiled (`cell`), free (`box`) or a part of a mosaic (`tile`), never two of these. */
export interface FrameItem extends ItemBase {
  kind: 'frame';
  cell?: Cell;
  box?: PlacedBox;
  tile?: MosaicPart;
  shape: FrameShape;
  /** For the shape "path": its outline in a box of 100 × 100. */
  path?: string;
  evenOdd?: true;
  shapeName?: string;
  image?: FramePhoto;
  /** Absent for the collage's, here and below; a border that is null is none. */
  radius?: number;
  border?: FrameBorder | null;
  shadow?: boolean;
  /** What shows without a photo; the card's colour for the shape "polaroid". */
  fill?: string;
}

/** A shape or words, filled with many small photos. */
export interface MosaicItem extends ItemBase {
  kind: 'mosaic';
  x: number;
  y: number;
  width: number;
  height: number;
  rotation: 0;
  outline: MosaicOutline;
  arrange: MosaicArrangement;
  rows: number;
  cols: number;
  gap: number;
  seed: number;
  /** The next layout takes its place. */
  fromLayout?: true;
  fill?: string;
}

type Timing = 'id' | 'start' | 'duration' | 'in' | 'out' | 'transition' | 'emphasis' | 'fadeIn' | 'fadeOut';

/** Words, drawn as in a video. */
export interface TextItem extends ItemBase, Omit<TextClip, Timing | keyof ItemBase> {
  /** A template put the words there, and the next one may take them away. */
  fromTemplate?: true;
  /** The person wrote them in the place of a template's words, and they go to that place of the next one. */
  inTemplate?: true;
}

/** A shape, drawn as in a video. */
export interface ShapeItem extends ItemBase, Omit<ShapeClip, Timing | keyof ItemBase> {}

export type CollageItem = FrameItem | MosaicItem | TextItem | ShapeItem;
/** The items that stand in a box of their own. */
export type PlacedItem = MosaicItem | TextItem | ShapeItem;

export type CollageBackground =
  | { kind: 'none' }
  | { kind: 'solid'; color: string }
  | { kind: 'gradient'; colors: string[]; angle: number; radial?: true }
  | { kind: 'pattern'; recipe: Record<string, unknown> }
  | { kind: 'texture'; texture: TextureName; color: string; ink?: string }
  | { kind: 'image'; media: string; blur: number; dim: number };

export interface CollageBorder extends FrameBorder {
  on: boolean;
}

/** A mosaic of a layout; `at` are shares of the page, `gap` is for a short side of 1080. */
export interface LayoutMosaic {
  at: Cell;
  outline: MosaicOutline;
  arrange?: MosaicArrangement;
  rows: number;
  cols: number;
  gap?: number;
  seed?: number;
}

/** What a layout or a style makes of a collage, for a short side of 1080. What is absent stays as it is. */
export interface CollageLook {
  spacing?: number;
  margin?: number;
  radius?: number;
  shadow?: boolean;
  border?: FrameBorder | null;
  background?: CollageBackground;
  style?: CollageStyle;
  decor?: 'film' | null;
}

/** Words of a layout: their place in shares of the page, their sizes for a short side of 1080. */
export type LayoutText = Omit<TextItem, 'id'>;

/** A layout with all that a collage takes from it. */
export interface DressedLayout extends Pick<CollageLayout, 'id' | 'name' | 'frames'> {
  group?: string;
  ratios?: readonly string[];
  tags?: readonly string[];
  look?: CollageLook;
  texts?: readonly LayoutText[];
  mosaics?: readonly LayoutMosaic[];
}

export type { FrameForm };

/** What each page has for itself. */
export interface PageContent {
  spacing: number;
  margin: number;
  radius: number;
  border: CollageBorder;
  shadow?: true;
  background: CollageBackground;
  style?: string;
  decor?: string;
  /** The layout that was chosen last: it is marked in the lists. */
  layout?: Pick<DressedLayout, 'id' | 'name' | 'frames' | 'mosaics'>;
  /** From the back to the front. */
  items: readonly CollageItem[];
}

/** How a page plays in the collage's video. */
export interface PageMotion {
  seconds: number;
  enter: PageEntrance;
  /** One thing after the other, or all at once. */
  oneByOne: boolean;
  transition: PageTransition;
  direction?: PageDirection;
}

export interface CollagePage {
  id: string;
  name?: string;
  motion: PageMotion;
  /** Absent for the page that shows: its content is the project's own. */
  content?: Partial<PageContent>;
}

/** A collage. The fields of `PageContent` are those of the page that shows. */
export interface CollageProject extends PageContent {
  schema: string;
  /** The id of its design. */
  id: string;
  name: string;
  width: number;
  height: number;
  /** The key of the named size that it was made in, or "custom". */
  size: string;
  media: readonly CollageMedia[];
  pages?: readonly CollagePage[];
  pageId?: string;
}
