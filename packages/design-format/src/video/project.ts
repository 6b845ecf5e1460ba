import { isRecord, list, mapValues, numberBetween, text, type UnknownRecord } from '../records.ts';
import type { Box, DrawingStroke, ShapeClip, TextClip, VideoClip } from './clip-types.ts';
import type { AspectRatio, FrameRate, MediaEntry, VideoProject, VideoTrack } from './types.ts';
import { seconds } from './ticks.ts';
import { ASPECT_RATIOS, PEN_OWN_ALPHA, VIDEO_SCHEMA } from './values.ts';

export interface NewProject {
  id: string;
  name: string;
  aspectRatio?: AspectRatio;
  background?: string;
  fps?: FrameRate;
  /** Ticks. */
  duration?: number;
}

/** A video without anything in it. */
export function emptyProject(options: NewProject): VideoProject {
  const {
    id,
    name,
    aspectRatio = '9:16',
    background = '#000000',
    fps = 30,
    duration = seconds(20),
  } = options;
  return {
    schema: VIDEO_SCHEMA,
    id,
    name,
    aspectRatio,
    ...ASPECT_RATIOS[aspectRatio],
    background,
    fps,
    duration,
    scenes: [],
    tracks: [],
    media: [],
    exportSettings: { height: 1080, fps },
  };
}

/** The least and the most that a field may hold, and what it is read as when it is no number. */
type Bounds = Readonly<Record<string, readonly [least: number, most: number, otherwise: number]>>;

// No studio reaches these. They keep a stranger's video from drawing, measuring or mixing for hours.
const LONGEST = seconds(24 * 60 * 60);
const LARGEST = 20_000;
const SIZE: Bounds = { width: [0, LARGEST, 0], height: [0, LARGEST, 0] };
const TIMES: Bounds = { start: [0, LONGEST, 0], duration: [0, LONGEST, seconds(3)] };
const PROJECT: Bounds = { ...SIZE, duration: [0, LONGEST, seconds(20)], fps: [24, 60, 30] };
const MEDIA: Bounds = { ...SIZE, duration: [0, LONGEST, LONGEST] };
const CLIP: Bounds = { ...TIMES, ...SIZE, trimIn: [0, LONGEST, 0], speed: [0.01, 100, 1] };
const TEXT: Bounds = { ...CLIP, size: [0, 10_000, 60] };
const SHAPE: Bounds = { ...CLIP, points: [2, 1000, 5], inner: [0, 1, 0.5] };
const RECIPE: Bounds = { count: [0, 1000, 0], gap: [4, LARGEST, 60], width: [4, LARGEST, 60] };

/**
 * Letters of an outline, a line drawn by hand, and a text. A long outline is cut off, which leaves its beginning: the browser
 * would draw all of one that crosses itself again and again for minutes.
 */
const OUTLINE = 20_000;
const LINE = 200_000;
const WORDS = 100_000;

/** How often a longer line may cross its drawing: more than anybody scribbles without lifting the pen. */
const MOST_CROSSINGS = 10_000;

/**
 * Whether a line is long because of its many small steps, as shading with a crayon is. Browsers draw these at once. Pens write
 * commands and places, all of them apart.
 */
function isScribble(d: string, { width, height }: Box): boolean {
  let [crossings, x, y] = [0, 0, 0];
  let isAcross = true;
  for (const part of d.split(' ')) {
    if (/^[MLQCZ]$/.test(part)) continue;
    const to = part === '' ? NaN : Number(part);
    crossings += isAcross ? Math.abs(to - x) / width : Math.abs(to - y) / height;
    if (isAcross) x = to;
    else y = to;
    isAcross = !isAcross;
  }
  return crossings <= MOST_CROSSINGS;
}

const heldLine = (d: string, view: Box | undefined): string =>
  d.length <= LINE || (view && isScribble(d, view)) ? d : d.slice(0, LINE);

/** The record itself when all of it lies within the bounds. */
function held<Item extends object>(item: Item, bounds: Bounds): Item {
  let changed = item as UnknownRecord;
  // A stranger's video may have hundreds of thousands of clips: nothing is made for those that stay as they are.
  for (const field in bounds) {
    const value = changed[field];
    const read = value === undefined ? value : numberBetween(value, ...bounds[field]!);
    if (read === value) continue;
    if (changed === item) changed = { ...changed };
    changed[field] = read;
  }
  return changed as Item;
}

/** The list itself when its items are records and stay the same. */
function each<Item extends object>(value: unknown, read: (item: Item) => Item): Item[] {
  const items = list(value) as Item[];
  return same(
    items,
    items.filter(isRecord).map((item) => read(item)),
  );
}

/** The first list when the second has the same items. */
const same = <Item>(known: Item[], read: Item[]): Item[] =>
  known.length === read.length && read.every((item, index) => item === known[index]) ? known : read;

/** The record itself when the fields have these values already. */
function having<Item extends object>(item: Item, fields: Partial<Item>): Item {
  const keys = Object.keys(fields) as (keyof Item)[];
  return keys.every((key) => item[key] === fields[key]) ? item : { ...item, ...fields };
}

const readMedia = (entry: MediaEntry): MediaEntry => {
  const { recipe } = entry;
  return having(held(entry, MEDIA), isRecord(recipe) ? { recipe: held(recipe, RECIPE) } : {});
};

/** An outline as far as it can be drawn. */
export const heldOutline = (path: unknown): string => text(path).slice(0, OUTLINE);

/** The texts of a shape; those that it lacks stay away. */
const heldShape = ({ path, faces, strokes, view }: ShapeClip): Partial<ShapeClip> => ({
  ...(path !== undefined && { path: heldOutline(path) }),
  ...(faces !== undefined && { faces: same(faces, list(faces).map(heldOutline)) }),
  ...(strokes !== undefined && {
    strokes: each(strokes, (stroke: DrawingStroke) => having(stroke, { d: heldLine(text(stroke.d), view) })),
  }),
});

/** A thing of a stranger's project, without sizes and lengths that would be drawn for hours. */
export function heldClip<Clip extends { kind: string }>(clip: Clip): Clip {
  if (clip.kind === 'shape') {
    const shape = held(clip as unknown as ShapeClip, SHAPE);
    return having(shape, heldShape(shape)) as unknown as Clip;
  }
  if (clip.kind !== 'text') return held(clip, CLIP);
  const words = held(clip as unknown as TextClip, TEXT);
  return having(words, { text: text(words.text).slice(0, WORDS) }) as unknown as Clip;
}

const readClip = (clip: VideoClip): VideoClip => {
  const read = heldClip(clip);
  return read.kind === 'shape' ? foldDrawingOpacity(read) : read;
};

const readTrack = (track: VideoTrack): VideoTrack => having(track, { clips: each(track.clips, readClip) });

/** The video that a design stores, as text or record. What it says wrongly, `checkProject` tells. */
export function readProject(stored: unknown): VideoProject {
  const value: unknown = typeof stored === 'string' ? JSON.parse(stored) : stored;
  if (!isRecord(value) || !Array.isArray(value.tracks)) throw new Error('not a video project');
  if (value.schema !== VIDEO_SCHEMA)
    throw new Error(`this video was saved by a newer version (${String(value.schema)})`);
  const project = value as unknown as VideoProject;
  return having(held(project, PROJECT), {
    ...(isRecord(project.ownSizes) && { ownSizes: mapValues(project.ownSizes, (size) => held(size, SIZE)) }),
    scenes: each(project.scenes, (scene) => held(scene, TIMES)),
    media: each(project.media, readMedia),
    tracks: each(project.tracks, readTrack),
  });
}

const toFourDecimals = (value: number): number => Math.round(value * 10_000) / 10_000;

/** Gives an opacity that all strokes of a drawing share to the clip, where a person changes it. */
export function foldDrawingOpacity(clip: ShapeClip): ShapeClip {
  const { shape, strokes, opacity } = clip;
  const shared = shape === 'drawing' ? strokes?.[0]?.opacity : undefined;
  if (!strokes || !shared || shared < 0 || shared >= 1) return clip;
  const isShared = strokes.every((stroke) => stroke.opacity === shared);
  if (!isShared || strokes.every(({ pen }) => PEN_OWN_ALPHA[pen] === shared)) return clip;
  return {
    ...clip,
    opacity: toFourDecimals(opacity * shared),
    strokes: strokes.map((stroke) => ({ ...stroke, opacity: 1 })),
  };
}
