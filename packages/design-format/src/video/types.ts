import type * as values from './values.ts';
import type { VideoClip } from './clip-types.ts';

export type OneOf<List extends readonly unknown[]> = List[number];

/** A whole number of 120ths of a second. */
export type Ticks = number;

export type FrameRate = OneOf<typeof values.FRAME_RATES>;
export type AspectRatio = keyof typeof values.ASPECT_RATIOS;
export type TrackKind = OneOf<typeof values.TRACK_KINDS>;
export type Easing = OneOf<typeof values.EASINGS>;
export type Side = OneOf<typeof values.SIDES>;
export type MotionPreset = OneOf<typeof values.ANIMATION_PRESETS>;
export type EmphasisPreset = OneOf<typeof values.EMPHASIS_PRESETS>;
export type TransitionKind = OneOf<typeof values.TRANSITION_KINDS>;
export type BlendMode = OneOf<typeof values.BLEND_MODES>;
export type DrawPen = OneOf<typeof values.DRAW_PENS>;
export type OverlayKind = OneOf<typeof values.OVERLAY_KINDS>;

/** A video as its design stores it. Edits make new records and share the unchanged ones. */
export interface VideoProject {
  schema: typeof values.VIDEO_SCHEMA;
  /** The design that holds it; '' in a template. */
  id: string;
  name: string;
  aspectRatio: AspectRatio;
  /** Pixels. */
  width: number;
  height: number;
  /** The sizes of shapes that the video had in another than the usual one. */
  ownSizes?: Partial<Record<AspectRatio, { width: number; height: number }>>;
  /** The colour behind every clip. */
  background: string;
  fps: FrameRate;
  duration: Ticks;
  scenes: VideoScene[];
  /** The first lies in front. */
  tracks: VideoTrack[];
  media: MediaEntry[];
  /** `height` is the shorter side of the file's picture. */
  exportSettings: { height: number; fps: FrameRate };
  /** The template that it was last made from. */
  templateId?: string;
}

/** A named part of the timeline; each begins where the one before ends. */
export interface VideoScene {
  id: string;
  name: string;
  start: Ticks;
  duration: Ticks;
}

export interface VideoTrack {
  id: string;
  kind: TrackKind;
  name: string;
  locked: boolean;
  hidden: boolean;
  muted: boolean;
  /** Multiplied with the volume of each clip. */
  volume: number;
  /** By start; they never overlap. */
  clips: VideoClip[];
}

export type MediaKind = 'image' | 'video' | 'gif' | 'audio';

/** A file or a generated medium that clips show or play. */
export interface MediaEntry {
  id: string;
  kind: MediaKind;
  source: 'library' | 'provider' | 'generated';
  /** The library's path of the file. */
  ref?: string;
  /** What a generated medium is made of: a sound's for audio, else a picture's. */
  recipe?: SoundRecipe | BackgroundRecipe;
  name?: string;
  licence?: MediaLicence;
  duration?: Ticks;
  /** Pixels. */
  width?: number;
  height?: number;
}

export interface MediaLicence {
  provider: string;
  url: string;
  assetId: string;
  creator: string;
  licence: string;
  attribution?: string;
}

/** Notes are MIDI numbers, times seconds. */
export interface SoundRecipe {
  type: OneOf<typeof values.SOUND_TYPES>;
  bpm?: number;
  chords?: number[][];
  wave?: 'sine' | 'triangle' | 'sawtooth' | 'square';
  arp?: boolean;
  bass?: boolean;
  hats?: boolean;
  beat?: boolean;
  notes?: number[];
  step?: number;
  ring?: number;
  rise?: boolean;
  note?: number;
}

/** A part of a drawn picture, on a sheet that is 100 wide and high. */
export interface DrawnPart {
  /** SVG path data. */
  path: string;
  fill?: string;
  stroke?: string;
  width?: number;
  opacity?: number;
  /** Where the path lies on the sheet, as a matrix of six numbers. */
  place?: number[];
}

export interface BackgroundRecipe {
  type: OneOf<typeof values.BACKGROUND_TYPES>;
  colors?: string[];
  color?: string;
  background?: string;
  angle?: number;
  width?: number;
  count?: number;
  size?: number;
  gap?: number;
  seed?: number;
  speed?: number;
  /** Of a drawn picture, the lowest first. */
  parts?: DrawnPart[];
}

/** Something that keeps a project from being exported. */
export interface ProjectProblem {
  /** "project", "clip <id>" and the like. */
  where: string;
  problem: string;
}
