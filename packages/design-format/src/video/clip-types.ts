import type { ClipEmphasis, ClipMotion, ClipTransition } from './motion-types.ts';
import type { BlendMode, DrawPen, MediaKind, OverlayKind, Ticks } from './types.ts';

interface ClipTimes {
  /** No scene, track or other clip has it. */
  id: string;
  start: Ticks;
  duration: Ticks;
  /** Clips of one group are moved, copied and deleted together. */
  groupId?: string;
  fadeIn?: Ticks;
  fadeOut?: Ticks;
}

export interface ClipEffects {
  /** Pixels. */
  blur?: number;
  brightness?: number;
  contrast?: number;
  saturation?: number;
}

interface Visual extends ClipTimes {
  /** The box before it is turned, in project pixels. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** The frame for which it was sized, where that isn't the video's. */
  sizedFor?: { width: number; height: number };
  /** Degrees clockwise about the box's centre. */
  rotation: number;
  opacity: number;
  flipX?: boolean;
  flipY?: boolean;
  blend?: BlendMode;
  effects?: ClipEffects;
  in?: ClipMotion;
  out?: ClipMotion;
  emphasis?: ClipEmphasis;
  transition?: ClipTransition;
}

export interface Played {
  /** The id of a media entry. */
  media: string;
  /** Where in the media the clip begins. */
  trimIn: Ticks;
  /** 1 as recorded. */
  speed: number;
  volume: number;
}

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A photo, a video or an animated picture. */
export interface PictureClip extends Visual, Played {
  kind: 'video' | 'image' | 'gif';
  fit: 'cover' | 'contain';
  /** Shares of the picture; absent for the whole. */
  crop?: Box;
  /** A template's place for a picture of the person's own. */
  slot?: { label: string; keywords: string[]; accepts: Exclude<MediaKind, 'audio'>[] };
}

export interface SoundClip extends ClipTimes, Played {
  kind: 'audio';
  loop?: boolean;
}

export interface Outline {
  color: string;
  width: number;
}

export interface Shadow {
  color: string;
  blur: number;
  x: number;
  y: number;
}

export interface TextClip extends Visual {
  kind: 'text';
  text: string;
  /** The key of a font. */
  font: string;
  weight: number;
  italic?: boolean;
  size: number;
  color: string;
  align: 'left' | 'center' | 'right' | 'justify';
  /** Thousandths of the size. */
  letterSpacing: number;
  /** A multiple of the size. */
  lineHeight: number;
  underline?: boolean;
  /** The ink runs from `color` to this one. */
  gradient?: { color: string; angle: number };
  stroke?: Outline;
  shadow?: Shadow;
  glow?: { color: string; blur: number };
  background?: { color: string; padding: number; radius: number };
}

export interface ShapeClip extends Visual {
  kind: 'shape';
  shape: 'rect' | 'ellipse' | 'star' | 'line' | 'path' | 'drawing';
  fill?: string | null;
  /** With it the fill is a gradient at `angle`. */
  fill2?: string;
  angle?: number;
  stroke?: Outline & { dash?: 'dashed' | 'dotted' };
  shadow?: Shadow;
  radius?: number;
  points?: number;
  inner?: number;
  /** Path data in a box of 100 × 100, here and in `faces`. */
  path?: string;
  evenOdd?: boolean;
  faces?: string[];
  /** The part of the strokes' own plane that fills a drawing's box. */
  view?: Box;
  strokes?: DrawingStroke[];
}

/** A shape that was drawn by hand. */
export type DrawingClip = ShapeClip & { shape: 'drawing'; view: Box; strokes: DrawingStroke[] };

/** A line drawn by hand, with what it takes to draw it anew. */
export interface DrawingStroke {
  pen: DrawPen;
  /** Path data in the drawing's plane. */
  d: string;
  color: string;
  width: number;
  opacity: number;
  size: number;
  cap?: string;
  blend?: 'multiply';
  /** `d` is an outline to fill, not a line. */
  filled?: boolean;
  /** The line as x and y of each point; filled strokes follow pressure, which comes third. */
  pts?: number[];
  /** A curve as x, y and the offset of its handle for each point. */
  anchors?: number[];
  closed?: boolean;
  seed?: number;
}

/** What an overlay may be told; a kind reads what `OVERLAY_FIELDS` lists for it. */
export interface OverlaySettings {
  color: string;
  density: number;
  size: number;
  pace: number;
  /** Degrees: 0 to the right, 90 down. */
  direction: number;
  palette: readonly string[];
  shape: string;
  grain: number;
  vignette: number;
  glow: number;
  sway: number;
  frequency: number;
  tail: number;
  stars: boolean;
  intensity: number;
  rays: number;
  softness: number;
  ratio: number;
  fadeBars: boolean;
}

export interface OverlayClip extends Visual, Partial<OverlaySettings> {
  kind: 'overlay';
  overlay: OverlayKind;
  seed?: number;
}

export type VisualClip = PictureClip | TextClip | ShapeClip | OverlayClip;
export type VideoClip = VisualClip | SoundClip;
export type ClipKind = VideoClip['kind'];

/** Fields to set on a clip of any kind; undefined removes one. Where a clip begins, `setClipStart` changes. */
export type ClipPatch = { [Field in Fields<VideoClip>]?: ValueOf<VideoClip, Field> | undefined };
type Fields<Clip> = Clip extends unknown ? Exclude<keyof Clip, 'id' | 'start'> : never;
type ValueOf<Clip, Field> = Clip extends unknown ? (Field extends keyof Clip ? Clip[Field] : never) : never;
