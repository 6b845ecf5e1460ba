import {
  motionDefaults,
  OVERLAY_BLEND,
  scaleText,
  seconds,
  type BackgroundRecipe,
  type ClipMotion,
  type MotionPreset,
  type OverlayClip,
  type OverlayKind,
  type ShapeClip,
  type TextClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { StudioGroup, StudioItem } from './studio-item.ts';

type Frame = Pick<VideoProject, 'width' | 'height'>;

/** Sizes are those of a video whose shorter side has 1080 pixels. */
export const unitOf = ({ width, height }: Frame): number => Math.min(width, height) / 1080;

/** A box across the middle of the picture; `at` is how far down its own middle lies. */
export const boxIn = (frame: Frame, width: number, height: number, at = 0.5) => ({
  x: (frame.width - width) / 2,
  y: frame.height * at - height / 2,
  width,
  height,
  rotation: 0,
  opacity: 1,
});

const comingIn = (preset: MotionPreset, clipSeconds: number, length?: number): ClipMotion => {
  const motion = motionDefaults(preset, 'in', seconds(clipSeconds));
  return length === undefined ? motion : { ...motion, duration: seconds(length) };
};

/** Faces are named after their weight, where they aren't regular. */
export const weightOf = (font: string): number => Number(/-(\d+)$/.exec(font)?.[1] ?? 400);

export const group = (id: string, name: string, items: readonly StudioItem[]): StudioGroup => ({
  id,
  name,
  items,
});
export const flat = (groups: readonly StudioGroup[]): StudioItem[] => groups.flatMap(({ items }) => items);

type TextLook = Partial<Omit<TextClip, 'kind' | 'id' | 'start' | 'text'>>;
const PLAIN_LOOK = { color: '#ffffff', align: 'center', letterSpacing: 0 } as const;

/** Words in a look of their own. `share` is a part of the picture's width. */
export function text(
  id: string,
  name: string,
  words: string,
  { share = 0.8, tall = 120, at, ...look }: TextLook & { share?: number; tall?: number; at?: number } = {},
): StudioItem {
  const { font = 'poppins-800', size = 60 } = look;
  return {
    id,
    name,
    track: 'text',
    seconds: 3,
    make(project, clipId, start) {
      const unit = unitOf(project);
      const clip: TextClip = {
        kind: 'text',
        id: clipId,
        start,
        duration: seconds(3),
        ...boxIn(project, project.width * share, tall * unit, at),
        text: words,
        font,
        weight: weightOf(font),
        ...PLAIN_LOOK,
        lineHeight: 1.15,
        in: comingIn('fade', 3),
        ...look,
        size,
      };
      return unit === 1 ? clip : { ...clip, ...scaleText(clip, unit) };
    },
  };
}

type ShapeLook = Partial<Omit<ShapeClip, 'kind' | 'id' | 'start'>>;

export const shape = (
  id: string,
  name: string,
  kind: ShapeClip['shape'],
  look: ShapeLook = {},
  isWide = kind === 'line',
): StudioItem => ({
  id,
  name,
  track: 'graphic',
  seconds: 3,
  make(project, clipId, start) {
    const side = Math.min(project.width, project.height) * 0.36;
    return {
      kind: 'shape',
      id: clipId,
      start,
      duration: seconds(3),
      ...boxIn(project, isWide ? side * 1.6 : side, kind === 'line' ? 12 : side),
      shape: kind,
      fill: '#69b814',
      in: comingIn('zoom', 3, 0.35),
      ...look,
    };
  },
});

export interface BadgeLook {
  width?: number;
  size?: number;
  radius?: number;
  rotation?: number;
  font?: string;
}

/** Short words on a plate. */
export const badge = (
  id: string,
  words: string,
  plate: string,
  color = '#ffffff',
  { width = 360, size = 64, radius = 60, rotation = -6, font = 'poppins-800' }: BadgeLook = {},
): StudioItem => ({
  id,
  name: words,
  track: 'text',
  seconds: 2.5,
  make(project, clipId, start) {
    const unit = unitOf(project);
    return {
      kind: 'text',
      id: clipId,
      start,
      duration: seconds(2.5),
      ...boxIn(project, width * unit, 130 * unit, 0.3),
      rotation,
      text: words,
      font,
      size: size * unit,
      weight: weightOf(font),
      ...PLAIN_LOOK,
      color,
      lineHeight: 1.1,
      background: { color: plate, padding: 22 * unit, radius: radius * unit },
      in: comingIn('pop', 2.5),
    };
  },
});

/** A call in loud letters. */
export const shout = (
  id: string,
  words: string,
  color: string,
  edge: string,
  font: string,
  rotation = -6,
): StudioItem => ({
  id,
  name: words,
  track: 'text',
  seconds: 2,
  make(project, clipId, start) {
    const unit = unitOf(project);
    return {
      kind: 'text',
      id: clipId,
      start,
      duration: seconds(2),
      ...boxIn(project, 520 * unit, 200 * unit, 0.3),
      rotation,
      text: words,
      font,
      size: 130 * unit,
      weight: weightOf(font),
      ...PLAIN_LOOK,
      color,
      lineHeight: 1,
      stroke: { color: edge, width: 12 * unit },
      shadow: { color: '#00000066', blur: 0, x: 6 * unit, y: 6 * unit },
      in: comingIn('pop', 2),
    };
  },
});

/** A star with many points. */
export const burst = (id: string, name: string, fill: string, points: number, inner: number): StudioItem => ({
  id,
  name,
  track: 'graphic',
  seconds: 2.5,
  make(project, clipId, start) {
    const side = Math.min(project.width, project.height) * 0.3;
    const box = boxIn(project, side, side, 0.3);
    const times = { id: clipId, start, duration: seconds(2.5), in: comingIn('pop', 2.5) };
    return { kind: 'shape', ...times, ...box, shape: 'star', fill, points, inner };
  },
});

/** Something that floats or falls over the whole picture; each new one has a pattern of its own. */
export const overlay = (
  id: string,
  name: string,
  kind: OverlayKind,
  look: Pick<OverlayClip, 'shape'> = {},
): StudioItem => ({
  id: `overlay-${id}`,
  name,
  track: 'overlay',
  seconds: 5,
  make({ width, height }, clipId, start) {
    const blend = OVERLAY_BLEND[kind];
    return {
      kind: 'overlay',
      id: clipId,
      start,
      duration: seconds(5),
      x: 0,
      y: 0,
      width,
      height,
      rotation: 0,
      opacity: 1,
      overlay: kind,
      seed: Math.floor(Math.random() * 2 ** 31),
      ...(blend !== 'normal' && { blend }),
      ...look,
    };
  },
});

/** A ground that moves behind everything. */
export const backdrop = (id: string, name: string, recipe: BackgroundRecipe): StudioItem => ({
  id,
  name,
  track: 'video',
  seconds: 5,
  behind: true,
  media: { id: `bg-${id}`, name, kind: 'video', source: 'generated', recipe },
  make: ({ width, height }, clipId, start) => ({
    kind: 'video',
    id: clipId,
    start,
    duration: seconds(5),
    x: 0,
    y: 0,
    width,
    height,
    rotation: 0,
    opacity: 1,
    media: `bg-${id}`,
    trimIn: 0,
    speed: 1,
    volume: 0,
    fit: 'cover',
  }),
});
