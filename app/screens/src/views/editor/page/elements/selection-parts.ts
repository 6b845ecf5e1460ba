import type { CollageLook, MosaicMark } from './collage-record.ts';
import type { LineStyle } from '@vantelle/artwork';
import type { Timing } from '@vantelle/canvas-engine/player/reading';
import type { AnimationChoices } from '@vantelle/canvas-engine/player/records';
import type { TextBoxLook } from '@vantelle/canvas-engine';

// What `SelectionModel` is made of.

/** Something that can be chosen by its name. */
export interface Option {
  id: string;
  name: string;
}

/** How an element takes part in masking: as the mask, or as the picture that shows through one. */
export type MaskReading =
  | { role: 'mask'; filled: Option | null; inverted: boolean; images: Option[] }
  | { role: 'image'; clippedTo: Option | null; masks: Option[] };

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

/** In page pixels; `max` is half the shorter side. */
export interface CornerReading {
  radius: number;
  max: number;
}

/** One element of a group, with the colours that it is painted in. */
export interface GroupPart {
  /** Its place in the group. */
  index: number;
  name: string;
  kind: string;
  colors: string[];
}

export interface LineReading {
  /** In page pixels, fine enough for a hair on a large sheet, whose pixels are some points wide. */
  width: number;
  style: LineStyle;
  /** Not a table, an icon or a drawing. */
  canBeDashed: boolean;
}

/** The drawn, printed or painted look that a picture wears. */
export interface PictureLook {
  id: string;
  strength: number;
  /** A trained network painted it. */
  painted: boolean;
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
  /** Whether it is part of a group, which moves as one: no animation of its own is played then. */
  isGrouped: boolean;
  /** Whether it is a group whose parts have such animations. */
  hasAnimatedParts: boolean;
}

/** How an element repeats itself over the page. Gaps and shifts are per cent of a tile. */
export interface PatternReading {
  on: boolean;
  kind: 'text' | 'image';
  /** Whether it is an animated picture, which only plays while it isn't repeated. */
  isAnimated: boolean;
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

export interface WornEffect {
  id: string;
  strength: number;
}

/** What lies behind a text. */
export interface TextBackground {
  /** The preset that it is. */
  preset: string;
  /** The colour behind each line. */
  highlight: string | null;
  box: Required<TextBoxLook> | null;
}
