import { isRecord, list, record, type UnknownRecord } from '../records.ts';
import { walkProperties } from '../documents/walk-properties.ts';
import { SHARE_LIMITS } from './limits.ts';
import { readShareEngine, type ShareEngine } from './share-engine.ts';
import {
  fieldIn,
  itemId,
  shapeIn,
  slotIn,
  type ShareField,
  type ShareShape,
  type ShareSlot,
} from './share-fields.ts';
import { between, choice, colour, file, listOf, object, refuse, words, type Reader } from './share-values.ts';
import { SHARE_FORMATS, type ShareFormat } from './types.ts';

/** What marks a package of chosen items, by version. */
export const SHARE_SCHEMAS = ['vantelle.share.v1', 'vantelle.share.v2', 'vantelle.share.v3'] as const;

const side = between(16, SHARE_LIMITS.maxSide);

const page = object({
  index: between(0, SHARE_LIMITS.pages),
  width: side,
  height: side,
  /** What of the page stays as it is, as pictures. */
  background: object({ full: file, preview: file, previewWidth: side, previewHeight: side }),
});

const inches = between(0.5, 60);
const physical = object({ width: inches, height: inches, unit: choice(['in']) });

export type SharePage = ReturnType<typeof page>;

export interface ShareFont {
  /** What the fields call it. */
  key: string;
  file: string;
  /** Its name for customers. */
  label?: string;
}

/** A link whose customers change chosen items only; all else of the design is in the pictures of its pages. */
export interface SharePackage {
  schema: (typeof SHARE_SCHEMAS)[number];
  /** Counted from 1. */
  revision: number;
  title: string;
  /** The printed size. */
  physical: ReturnType<typeof physical> | null;
  formats: ShareFormat[];
  pages: SharePage[];
  fonts: ShareFont[];
  fields: ShareField[];
  slots: ShareSlot[];
  shapes: ShareShape[];
  /** Colours that customers are offered. */
  palette: string[];
  /** The items as elements, since the third version. */
  engine?: ShareEngine;
}

/** Reads the parsed document of a link with chosen items; fails for anything that breaks the format. */
export function readSharePackage(given: unknown): SharePackage {
  if (!isRecord(given)) refuse('not a share package');
  const schema = choice(SHARE_SCHEMAS)(given.schema, 'unsupported share package');
  const version = SHARE_SCHEMAS.indexOf(schema) + 1;
  const made = { schema, ...readHead(given, version), ...readContent(given, version) };
  const replacesSound = version > 2 && record(record(given.engine).video).replaceSound === true;
  const hasItems = made.fields.length + made.slots.length + made.shapes.length > 0;
  if (!hasItems && !replacesSound) refuse('nothing to personalize');
  return version > 2 ? { ...made, engine: readShareEngine(given.engine, idsOf(made)) } : made;
}

function readHead({ revision, title, physical: size, formats, palette }: UnknownRecord, version: number) {
  if (!Number.isInteger(revision)) refuse('revision is not a whole number');
  return {
    revision: between(1, 1_000_000)(revision, 'revision'),
    title: words(200)(title, 'title'),
    physical: size === undefined || size === null ? null : physical(size, 'physical'),
    formats: readFormats(formats, version),
    palette: listOf(colour, 24)(version > 1 ? list(palette).slice(0, 24) : [], 'palette'),
  };
}

function readContent(given: UnknownRecord, version: number) {
  const pages = readPages(given.pages);
  const fonts = readFonts(given.fonts, version);
  const context = { version, pages, fonts: new Set(fonts.map(({ key }) => key)), ids: new Set<string>() };
  return {
    pages,
    fonts,
    fields: readItems(given.fields, 'fields', fieldIn(context), pages),
    slots: readItems(given.slots, 'slots', slotIn(context), pages),
    shapes: readItems((version > 2 && given.shapes) || [], 'shapes', shapeIn(context), pages),
  };
}

function readFormats(given: unknown, version: number): ShareFormat[] {
  const formats = new Set(list(given));
  if (formats.size === 0) refuse('no download formats');
  const known = SHARE_FORMATS.filter((format) => format !== 'mp4' || version > 2);
  return [...formats].map((format) => known.find((one) => one === format) ?? refuse('unknown format'));
}

function readPages(given: unknown): SharePage[] {
  const sent = list(given);
  if (sent.length < 1 || sent.length > SHARE_LIMITS.pages) refuse('page count is out of range');
  return sent.map((each, index) => {
    if (record(each).index !== index) refuse(`page ${index} is out of order`);
    const read = page(each, `pages[${index}]`);
    const { width, height } = read;
    const isWhole = Number.isInteger(width) && Number.isInteger(height);
    if (!isWhole || width * height > SHARE_LIMITS.maxPixels) refuse(`page ${index} is too large`);
    return read;
  });
}

function readFonts(given: unknown, version: number): ShareFont[] {
  if (!Array.isArray(given)) refuse('fonts missing');
  if (given.length > SHARE_LIMITS.fonts) refuse('too many fonts');
  const font = object({ key: itemId, file });
  return given.map((sent, index) => {
    const label = version > 1 ? (record(sent).label ?? null) : null;
    const read = font(sent, `fonts[${index}]`);
    return label === null ? read : { ...read, label: words(80)(label, `fonts[${index}].label`) };
  });
}

/** How many items of a kind one page may have, and what they are called. */
const MOST = {
  fields: [SHARE_LIMITS.fieldsPerPage, 'fields'],
  slots: [SHARE_LIMITS.slotsPerPage, 'photo slots'],
  shapes: [SHARE_LIMITS.shapesPerPage, 'shapes'],
} as const;

function readItems<Item extends { page: number }>(
  sent: unknown,
  kind: keyof typeof MOST,
  reader: Reader<Item>,
  pages: readonly SharePage[],
): Item[] {
  const [most, called] = MOST[kind];
  if (!Array.isArray(sent)) refuse(`${kind} missing`);
  if (sent.length > most * pages.length) refuse(`too many ${called}`);
  const items = listOf(reader, Infinity)(sent, kind);
  const full = pages.findIndex(({ index }) => items.filter((item) => item.page === index).length > most);
  return full < 0 ? items : refuse(`page ${full} has too many ${called}`);
}

function idsOf({ fields, slots, shapes, fonts, pages }: SharePackage) {
  const ids = (items: readonly { id: string }[]) => items.map(({ id }) => id);
  return {
    items: ids([...fields, ...slots]),
    slots: ids(slots),
    shapes: ids(shapes),
    fonts: fonts.map(({ key }) => key),
    pages: pages.length,
  };
}

const FILE_KEYS = new Set(['full', 'preview', 'file', 'src', 'source', 'videoSrc', 'spriteSrc']);

/** Every file that a package names, each once. */
export function sharePackageFiles({ pages, fonts, slots, fields, engine }: SharePackage): string[] {
  // A slot's default is a file, a field's default is its words.
  const named = new Set<unknown>(slots.map((slot) => slot.default));
  walkProperties([pages, fonts, slots, fields, engine], (_owner, key, value) => {
    if (FILE_KEYS.has(key)) named.add(value);
  });
  return [...named].filter((name) => typeof name === 'string');
}
