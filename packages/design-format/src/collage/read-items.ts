/*
 * Turns the unknown data of a stored page into photos, items and a background whose fields have
 * been checked. The ids of the photos must be known first, since readItems and readBackground test
 * every photo reference against them. readItems then gathers the ids of the mosaics and passes
 * both sets down through readItem to the reader for each kind. Each reader answers null for an
 * entry that can't be used, while lesser damage is mended in place.
 */
import { distinct } from '../record-fields.ts';
import {
  isRecord,
  listOf,
  number,
  numberBetween,
  oneOf,
  record,
  text,
  type UnknownRecord,
} from '../records.ts';
import { heldClip, heldOutline } from '../video/project.ts';
import { MOSAIC_MAX, MOSAIC_MIN, type Cell } from './mosaic-cells.ts';
import type { MosaicOutline } from './mosaic.ts';
import type {
  CollageBackground,
  CollageItem,
  CollageMedia,
  FrameItem,
  FramePhoto,
  MosaicItem,
  PhotoAdjust,
} from './project-types.ts';
import { COLLAGE_MOST, FRAME_SHAPES, MOSAIC_ARRANGEMENTS, PAGE_ENTRANCES } from './values.ts';

/** What the items of a page may point to. */
interface Known {
  photos: ReadonlySet<string>;
  mosaics: ReadonlySet<string>;
}

/**
 * Number.isFinite converts nothing, so the text '5' fails as NaN and Infinity do. Only the fields
 * named in the call are looked at.
 */
const areNumbers = (value: unknown, ...fields: string[]): value is Record<string, number> =>
  isRecord(value) && fields.every((field) => Number.isFinite(value[field]));

/** Whether a value is a part of the page in shares of it. */
export const isCell = (value: unknown): value is Cell =>
  areNumbers(value, 'x', 'y', 'w', 'h') && value.w! > 0 && value.h! > 0;

/** Whether a value has a place and a size. */
export const isBox = (value: unknown): value is { x: number; y: number; width: number; height: number } =>
  areNumbers(value, 'x', 'y', 'width', 'height') && value.width! > 0 && value.height! > 0;

/** Whether a value is something that photos can fill. */
export function isOutline(value: unknown): value is MosaicOutline {
  const outline = record(value);
  if (outline.kind === 'shape') return text(outline.path) !== '';
  return outline.kind === 'text' && text(outline.text).trim() !== '' && typeof outline.font === 'string';
}

/** The photos of a stored collage. */
export const readMedia = (stored: unknown): CollageMedia[] =>
  listOf(stored, (entry) => {
    const { id, ref, name, width, height, isTexture } = record(entry);
    // Nothing can stand in for an id or a ref, so without either the photo is given up; a bad
    // width or height has a fallback.
    if (typeof id !== 'string' || typeof ref !== 'string') return null;
    // Spreading false adds no key, so a missing name stays absent instead of becoming undefined.
    return {
      id,
      ref,
      ...(typeof name === 'string' && { name }),
      width: numberBetween(width, 1, Infinity, 1),
      height: numberBetween(height, 1, Infinity, 1),
      ...(isTexture === true && { isTexture: true as const }),
    };
  });

/**
 * Also the list of what survives reading: readAdjust copies these fields alone, so a new
 * adjustment is lost on loading until it is named here.
 */
const ADJUSTMENTS = ['brightness', 'contrast', 'saturation', 'grayscale', 'sepia', 'blur'] as const;

/** The adjustments that are numbers: they go into a filter's text. */
const readAdjust = (stored: UnknownRecord): PhotoAdjust =>
  Object.fromEntries(
    ADJUSTMENTS.filter((field) => Number.isFinite(stored[field])).map((field) => [field, stored[field]]),
  );

function readPhoto(stored: unknown, photos: ReadonlySet<string>): FramePhoto | undefined {
  const image = record(stored);
  // A missing photo costs the frame its picture, not its place: readFrame goes on without an
  // image.
  if (!photos.has(text(image.media))) return undefined;
  return {
    ...(image as unknown as FramePhoto),
    zoom: numberBetween(image.zoom, 1, 10, 1),
    panX: numberBetween(image.panX, -1, 1, 0),
    panY: numberBetween(image.panY, -1, 1, 0),
    rotation: number(image.rotation),
    ...(isRecord(image.adjust) && { adjust: readAdjust(image.adjust) }),
  };
}

/** Where a frame stands: in one place only, the first of its places that can be used. */
function readPlace(
  { tile, cell, box }: UnknownRecord,
  { mosaics }: Known,
): Pick<FrameItem, 'cell' | 'box' | 'tile'> | null {
  const of = text(record(tile).of);
  // A tile counts only while its mosaic can be used. If that mosaic is gone, a stored cell is
  // tried next, then a box, and with neither the frame is dropped.
  if (isCell(tile) && mosaics.has(of)) {
    const { x, y, w, h } = tile;
    return { tile: { of, x, y, w, h } };
  }
  if (isCell(cell)) return { cell };
  return isBox(box) ? { box: { ...box, rotation: number((box as UnknownRecord).rotation) } } : null;
}

function readFrame(stored: UnknownRecord, known: Known): FrameItem | null {
  // The three places and the image are taken out of the rest, so that the spread below can't bring
  // back a place that lost or a photo that failed its check.
  const { tile: _tile, cell: _cell, box: _box, image, ...rest } = stored;
  const place = readPlace(stored, known);
  if (!place) return null;
  const shape = oneOf(stored.shape, FRAME_SHAPES, 'rect');
  const photo = readPhoto(image, known.photos);
  // The checked values follow the spread and so win over the stored ones. A frame of shape 'path'
  // without an outline in text becomes a 'rect'.
  return {
    ...(rest as unknown as FrameItem),
    ...place,
    shape: shape === 'path' && typeof stored.path !== 'string' ? 'rect' : shape,
    ...(typeof stored.path === 'string' && { path: heldOutline(stored.path) }),
    ...(photo && { image: photo }),
  };
}

/** More words than a mosaic has letters to show. */
const MOST_WORDS = 1000;

const readOutline = (outline: MosaicOutline): MosaicOutline =>
  outline.kind === 'shape'
    ? { ...outline, path: heldOutline(outline.path) }
    : { ...outline, text: outline.text.slice(0, MOST_WORDS) };

/**
 * Call this only after isMosaic has passed, because the outline is cast here without another look.
 */
const readMosaic = (stored: UnknownRecord): MosaicItem => ({
  ...(stored as unknown as MosaicItem),
  outline: readOutline(stored.outline as MosaicOutline),
  rotation: 0,
  arrange: oneOf(stored.arrange, MOSAIC_ARRANGEMENTS, 'grid'),
  rows: Math.round(numberBetween(stored.rows, MOSAIC_MIN, MOSAIC_MAX, 5)),
  cols: Math.round(numberBetween(stored.cols, MOSAIC_MIN, MOSAIC_MAX, 5)),
  gap: numberBetween(stored.gap, 0, COLLAGE_MOST.gap, 0),
  seed: Math.round(numberBetween(stored.seed, 0, 2 ** 31, 1)),
});

/**
 * readItems and readItem share this test, so a mosaic refused as an item can't lend its id to
 * tiles.
 */
const isMosaic = (item: UnknownRecord): boolean =>
  item.kind === 'mosaic' && typeof item.id === 'string' && isOutline(item.outline) && isBox(item);

function readItem(stored: UnknownRecord, known: Known): CollageItem | null {
  if (stored.kind === 'frame') return readFrame(stored, known);
  if (stored.kind === 'mosaic') return isMosaic(stored) ? readMosaic(stored) : null;
  const isThing = stored.kind === 'shape' || (stored.kind === 'text' && typeof stored.text === 'string');
  return isThing && isBox(stored) ? heldClip(stored as CollageItem) : null;
}

/** The items of a stored page that can be used, the first of each id. */
export function readItems(stored: unknown, photos: ReadonlySet<string>): CollageItem[] {
  // Collected before any item is read, since a frame may be stored ahead of the mosaic that it is
  // a tile of.
  const mosaics = listOf(stored, (item) => (isRecord(item) && isMosaic(item) ? (item.id as string) : null));
  const known = { photos, mosaics: new Set(mosaics) };
  const read = (entry: unknown): CollageItem | null => {
    const item = isRecord(entry) && typeof entry.id === 'string' ? readItem(entry, known) : null;
    if (!item || item.enter === undefined || PAGE_ENTRANCES.includes(item.enter)) return item;
    // An unknown entrance costs the item only that field; the item itself stays.
    const { enter: _enter, ...kept } = item;
    return kept as CollageItem;
  };
  return distinct(stored, read, ({ id }) => id);
}

/** Whether a stored background has what its kind can't be drawn without. */
function isWhole({ kind, color, colors, angle, recipe }: UnknownRecord): boolean {
  if (kind === 'solid' || kind === 'texture') return typeof color === 'string';
  // An image passes here because readBackground has already looked for its photo; a pattern needs
  // its recipe.
  if (kind !== 'gradient') return kind !== 'pattern' || isRecord(recipe);
  return (
    Number.isFinite(angle) && Array.isArray(colors) && colors.every((colour) => typeof colour === 'string')
  );
}

/** A stored background; white where its photo is gone, or something else that it needs. */
export function readBackground(stored: unknown, photos: ReadonlySet<string>): CollageBackground {
  const background = record(stored);
  const isGone = background.kind === 'image' && !photos.has(text(background.media));
  return typeof background.kind === 'string' && !isGone && isWhole(background)
    ? (background as CollageBackground)
    : { kind: 'solid', color: '#ffffff' };
}
