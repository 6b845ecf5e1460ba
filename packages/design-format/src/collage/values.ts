/*
 * Fixes the vocabulary and limits of a collage: its schema, its preset sizes, and the names that a
 * shape, texture, style or page motion may have. Each list of names is a constant array from which
 * its type is derived, so one edit changes both the run-time list and the compile-time check. The
 * limits are only declared here; nothing in this module enforces them.
 */
import { DOCUMENT_KINDS } from '../documents/document-kinds.ts';

/** What collages are stored as. */
export const COLLAGE_SCHEMA = DOCUMENT_KINDS.collage.schema;
/**
 * Bounds for one side in pixels; every preset below fits, from the 624 of fb-cover to the 7200 of
 * poster-18x24.
 */
export const COLLAGE_MIN_SIDE = 100;
export const COLLAGE_MAX_SIDE = 8000;
/** The most that a collage may have of each, in collage pixels. */
export const COLLAGE_MOST = { spacing: 1000, margin: 2000, radius: 2000, border: 500, gap: 1000 };

export interface CollageSize {
  name: string;
  label: string;
  width: number;
  height: number;
  /** What the start screen groups them by. */
  use: 'screen' | 'print';
}

const screen = (name: string, label: string, width: number, height: number): CollageSize => ({
  name,
  label,
  width,
  height,
  use: 'screen',
});

/**
 * Adds the resolution to the label but does not compute the pixels: the caller passes inches ×
 * 300, so 8.5 × 11 in becomes 2550 × 3300.
 */
const print = (name: string, label: string, width: number, height: number): CollageSize => ({
  name,
  label: `${label} · 300 dpi`,
  width,
  height,
  use: 'print',
});

/**
 * The key, not `name`, picks a size. The type allows any string as a key, so an unknown one
 * compiles and gives undefined when looked up.
 */
export const COLLAGE_SIZES: Readonly<Record<string, CollageSize>> = {
  square: screen('Square', '1:1 · Instagram', 1080, 1080),
  portrait: screen('Portrait', '4:5 · Instagram', 1080, 1350),
  story: screen('Story', '9:16 · Reels, TikTok', 1080, 1920),
  landscape: screen('Landscape', '16:9 · YouTube, desktop', 1920, 1080),
  'fb-post': screen('Facebook post', '1.91:1', 1200, 630),
  'fb-cover': screen('Facebook cover', '1640 × 624', 1640, 624),
  pin: screen('Pinterest pin', '2:3', 1000, 1500),
  'print-4x6': print('Photo 4 × 6', '4 × 6 in', 1200, 1800),
  'print-5x7': print('Photo 5 × 7', '5 × 7 in', 1500, 2100),
  'print-8x10': print('Print 8 × 10', '8 × 10 in', 2400, 3000),
  'print-12x12': print('Scrapbook 12 × 12', '12 × 12 in', 3600, 3600),
  letter: print('US Letter', '8.5 × 11 in', 2550, 3300),
  a4: print('A4', 'A4', 2480, 3508),
  a3: print('A3', 'A3', 3508, 4961),
  'poster-16x20': print('Poster 16 × 20', '16 × 20 in', 4800, 6000),
  'poster-18x24': print('Poster 18 × 24', '18 × 24 in', 5400, 7200),
};

export const FRAME_SHAPES = ['rect', 'rounded', 'square', 'circle', 'oval', 'polaroid', 'path'] as const;
/**
 * Without `as const` on the array this would widen to string; with it, the type is the exact union
 * of the names.
 */
export type FrameShape = (typeof FRAME_SHAPES)[number];

export const MOSAIC_ARRANGEMENTS = ['grid', 'random'] as const;
export type MosaicArrangement = (typeof MOSAIC_ARRANGEMENTS)[number];

export const TEXTURES = [
  'paper',
  'linen',
  'kraft',
  'grain',
  'concrete',
  'watercolor',
  'cork',
  'canvas',
] as const;
export type TextureName = (typeof TEXTURES)[number];

export const COLLAGE_STYLES = ['classic', 'polaroid', 'film', 'magazine', 'scrapbook'] as const;
export type CollageStyle = (typeof COLLAGE_STYLES)[number];

/** How things come onto a page of the collage's video. */
export const PAGE_ENTRANCES = [
  'none',
  'fade',
  'pop',
  'zoom',
  'rise',
  'drop',
  'slide',
  'blur',
  'spin',
  'bounce',
  'wipe',
  'grow',
  'stomp',
  'swing',
  'shake',
  'flicker',
] as const;
export type PageEntrance = (typeof PAGE_ENTRANCES)[number];

/** How a page itself arrives. */
export const PAGE_TRANSITIONS = ['none', 'fade', 'slide', 'zoom', 'wipe', 'blur'] as const;
export type PageTransition = (typeof PAGE_TRANSITIONS)[number];

/** The side that a slide or wipe comes from. */
export const PAGE_DIRECTIONS = ['left', 'right', 'up', 'down'] as const;
export type PageDirection = (typeof PAGE_DIRECTIONS)[number];

/**
 * At the 120 ticks a second seen in the video test, this is 120 to 3600 ticks for a page.
 */
export const PAGE_SECONDS = { minimum: 1, maximum: 30 };
