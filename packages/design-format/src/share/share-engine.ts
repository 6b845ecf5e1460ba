import { isRecord, list, record, text } from '../records.ts';
import { SHARE_LIMITS } from './limits.ts';
import {
  ENGINE_ITEM_TYPES,
  ENGINE_SHAPE_TYPES,
  LETTER_TYPES,
  readShareObject,
  readSlotLook,
} from './share-elements.ts';
import { isOfKind, SHARE_SOUNDS } from './share-files.ts';
import { between, choice, flag, isShareFile, listOf, object, optional, refuse } from './share-values.ts';

/** How a page of a moving design can come in. */
export const PAGE_EFFECTS = ['effect1', 'effect2', 'effect3', 'effect4'] as const;

const FONT_NAME = /^[\w .-]{1,80}$/;

const seconds = between(0, 3600, 0);

const music = object({
  file: (name, label) =>
    isShareFile(text(name)) && isOfKind(text(name), SHARE_SOUNDS)
      ? text(name)
      : refuse(`${label} is not a package sound`),
  name: (name) => text(name).slice(0, 120),
  /** Seconds into the song. */
  start: seconds,
  length: seconds,
});

const timing = object({
  /** Seconds. */
  time: between(0.2, 600),
  effect: (value, label) =>
    value === undefined || value === null ? null : choice(PAGE_EFFECTS)(value, label),
});

function readVideo(given: unknown, pages: number) {
  if (!isRecord(given)) refuse('engine.video is not an object');
  const { pages: times, layers } = given;
  if (list(times).length !== pages) refuse('engine.video.pages does not match the pages');
  if (list(layers).length !== pages) refuse('engine.video.layers does not match the pages');
  const readLayers = (of: unknown, label: string) => {
    if (!Array.isArray(of) || of.length > SHARE_LIMITS.layersPerPage) refuse(`${label} is not a short list`);
    return (of as unknown[]).map((layer) => readShareObject(layer, isShareFile, ['image']));
  };
  return {
    pages: listOf(timing, pages)(times, 'engine.video.pages'),
    music: optional(music)(given.music, 'engine.video.music'),
    replaceSound: flag(given.replaceSound, ''),
    /** What moves on each page, over its picture. */
    layers: listOf(readLayers, pages)(layers, 'engine.video.layers'),
  };
}

/** The ids and keys of the package that the elements belong to. */
export interface EngineContext {
  /** Fields and slots. */
  items: readonly string[];
  slots: readonly string[];
  shapes: readonly string[];
  fonts: readonly string[];
  pages: number;
}

/** What a record itself has under a key, which may be a name that means something to the language. */
const own = (from: unknown, key: string): unknown =>
  Object.hasOwn(record(from), key) ? record(from)[key] : undefined;

const byKey = <Value>(keys: readonly string[], read: (key: string) => Value): Record<string, Value> =>
  Object.fromEntries(keys.map((key) => [key, read(key)]));

const readExtra = (extra: unknown) => ({
  above: record(extra).above === true,
  object: readShareObject(record(extra).object, isShareFile, LETTER_TYPES),
});

function readExtras(extras: unknown, id: string) {
  if (extras === undefined || extras === null) return [];
  if (!Array.isArray(extras) || extras.length > 6) refuse(`engine.extras for ${id} is not a short list`);
  return extras.filter((extra) => extra !== null).map(readExtra);
}

function readElements(given: unknown, ids: readonly string[], types: readonly string[]) {
  if (!isRecord(given)) refuse('engine.objects is missing');
  return byKey(ids, (id) =>
    readShareObject(own(given, id) ?? refuse(`engine.objects has no element for ${id}`), isShareFile, types),
  );
}

function readFontName(name: unknown, key: string): string {
  return FONT_NAME.test(text(name)) ? text(name) : refuse(`engine.fonts has no name for ${key}`);
}

const measures = object({
  /** The design's own size. */
  width: between(16, 20_000),
  height: between(16, 20_000),
  /** How many pixels of the package's pages each pixel of the design takes. */
  scale: between(0.01, 100),
});

/** Reads the chosen items as elements, which the canvas engine draws for the customer. */
export function readShareEngine(given: unknown, { items, slots, shapes, fonts, pages }: EngineContext) {
  if (!isRecord(given)) refuse('engine is missing');
  return {
    ...measures(given, 'engine'),
    objects: {
      ...readElements(given.objects, items, ENGINE_ITEM_TYPES),
      ...readElements(given.objects, shapes, ENGINE_SHAPE_TYPES),
    },
    /** Texts that repeat an item's words. */
    extras: byKey(items, (id) => readExtras(own(given.extras, id), id)),
    slots: byKey(slots, (id) => readSlotLook(own(given.slots, id), isShareFile)),
    /** What the elements call the package's fonts. */
    fonts: byKey(fonts, (key) => readFontName(own(given.fonts, key), key)),
    /** What customers may add of their own. */
    add: object({ text: flag, photo: flag, shape: flag })(record(given.add), 'engine.add'),
    ...((given.video ?? null) !== null && { video: readVideo(given.video, pages) }),
  };
}

export type ShareEngine = ReturnType<typeof readShareEngine>;
export type ShareVideo = ReturnType<typeof readVideo>;
