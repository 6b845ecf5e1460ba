/*
 * Describes each collage style as data: a look for the whole page, with hints for its frames
 * beside it. The shape, border and tilt are optional and stand outside the look, so whoever
 * applies a style must read both parts. The two small helpers build the backgrounds while the
 * table is being evaluated, and so have to stay above it.
 */
import type { CollageBackground, CollageLook, FrameBorder } from './project-types.ts';
import type { CollageStyle, FrameShape, TextureName } from './values.ts';

export interface StyleLook {
  /**
   * This can differ from the key: 'polaroid' is named 'Instant photo'.
   */
  name: string;
  /**
   * Scrapbook leaves the border out of its look and gives one beside it, where the other four set
   * null.
   */
  look: CollageLook;
  /** The shape of every frame; polaroids lose theirs where it is another one. */
  shape?: FrameShape;
  /** For a short side of 1080. */
  border?: FrameBorder;
  /** By how many degrees free frames lie askew, more or less. */
  tilt?: number;
}

export const solid = (color: string): CollageBackground => ({ kind: 'solid', color });
/**
 * The colour is needed even with a texture, as readBackground turns a texture without one into
 * plain white.
 */
export const textured = (texture: TextureName, color: string): CollageBackground => ({
  kind: 'texture',
  texture,
  color,
});

/** The styles that a whole collage can wear. */
export const STYLE_LOOKS: Readonly<Record<CollageStyle, StyleLook>> = {
  classic: {
    name: 'Classic',
    look: {
      style: 'classic',
      decor: null,
      background: solid('#ffffff'),
      spacing: 16,
      margin: 16,
      radius: 0,
      shadow: false,
      border: null,
    },
    shape: 'rect',
  },
  polaroid: {
    name: 'Instant photo',
    look: {
      style: 'polaroid',
      decor: null,
      background: textured('paper', '#f3eee4'),
      spacing: 30,
      margin: 44,
      radius: 0,
      shadow: true,
      border: null,
    },
    shape: 'polaroid',
    tilt: 4,
  },
  film: {
    name: 'Film strip',
    look: {
      style: 'film',
      decor: 'film',
      background: solid('#141414'),
      spacing: 10,
      margin: 70,
      radius: 6,
      shadow: false,
      border: null,
    },
    shape: 'rect',
  },
  magazine: {
    name: 'Magazine',
    look: {
      style: 'magazine',
      decor: null,
      background: solid('#ffffff'),
      spacing: 6,
      margin: 0,
      radius: 0,
      shadow: false,
      border: null,
    },
    shape: 'rect',
  },
  scrapbook: {
    name: 'Scrapbook',
    look: {
      style: 'scrapbook',
      decor: null,
      background: textured('kraft', '#c8a77c'),
      spacing: 26,
      margin: 40,
      radius: 0,
      shadow: true,
    },
    border: { color: '#ffffff', width: 14 },
    tilt: 3,
  },
};
