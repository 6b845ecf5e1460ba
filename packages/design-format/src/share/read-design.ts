/*
 * Turns a value from outside into a plain DesignDocument, or throws a ShareDesignError that says
 * why not. The copy is made first, and while it is made, dropped keys are left out and the limits
 * on nodes, depth and text length are kept. Size, pages, music and fonts are then judged on that
 * copy, where gaps in the pages are also filled, so the given value stays as it was.
 */
import { ASSET_KEYS } from '../files/asset-refs.ts';
import { isRecord, type UnknownRecord } from '../records.ts';
import { TRANSIENT_KEYS, type DesignDocument } from '../types.ts';
import { SHARE_DESIGN_LIMITS } from './limits.ts';
import {
  DROPPED,
  isDrawnInline,
  isOfKind,
  SHARE_FONTS,
  SHARE_SOUNDS,
  ShareDesignError,
} from './share-files.ts';

const LIMITS = SHARE_DESIGN_LIMITS;

/**
 * NaN and Infinity fail these comparisons; a side of 20,000 still passes and 20,001 doesn't.
 */
const isSide = (value: unknown): boolean => typeof value === 'number' && value > 0 && value <= LIMITS.side;

/** A fresh copy of a shared design that names no files but these; fails for anything that is none. */
export function readDesign(given: unknown, files: ReadonlySet<string>): DesignDocument {
  if (!isRecord(given)) throw new ShareDesignError('design is not an object');
  // Has to come before the steps below, which delete keys and fill in pages in place.
  const design = copyOf(given, files);
  for (const key of TRANSIENT_KEYS) delete design[key];
  if (!isSide(design.width) || !isSide(design.height)) throw new ShareDesignError('the design has no size');
  const { pages, music, fonts } = design;
  if (!Array.isArray(pages) || pages.length < 1 || pages.length > LIMITS.pages)
    throw new ShareDesignError('the design has no pages, or too many');
  for (const [index, page] of pages.entries()) completePage(page, index + 1);
  // Null or absent music is fine, but a record whose url is missing, unlisted or a picture is
  // refused.
  if (music && !(isRecord(music) && isFile(music.url, SHARE_SOUNDS, files)))
    throw new ShareDesignError('music is not a sound of this package');
  if (fonts) checkFonts(fonts, files);
  return design as DesignDocument;
}

/** Whether the value names one of the files, and one of these kinds. */
export const isFile = (
  value: unknown,
  kinds: readonly string[],
  files: ReadonlySet<string>,
): value is string => typeof value === 'string' && files.has(value) && isOfKind(value, kinds);

function completePage(page: unknown, number: number): void {
  if (!isRecord(page)) throw new ShareDesignError(`page ${number} is not a page`);
  // A page without a list of elements counts as an empty page, not as an error.
  if (!Array.isArray(page.elements)) page.elements = [];
  if ((page.elements as unknown[]).length > LIMITS.elementsPerPage)
    throw new ShareDesignError(`page ${number} has too many elements`);
  if (!isRecord(page.backgroundImage)) page.backgroundImage = null;
}

function checkFonts(fonts: unknown, files: ReadonlySet<string>): void {
  if (!isRecord(fonts)) throw new ShareDesignError('fonts is not a map');
  const wrong = Object.keys(fonts).find((id) => !isFile(fonts[id], SHARE_FONTS, files));
  // Compared with undefined because the id found may be an empty string, which is falsy.
  if (wrong !== undefined)
    throw new ShareDesignError(`font ${wrong.slice(0, 40)} is not a font of this package`);
}

/** Copies a design value by value, so that nothing of what came from outside is left but plain data. */
function copyOf(design: UnknownRecord, files: ReadonlySet<string>): UnknownRecord {
  // One count for the whole recursion: the 400,000th value still passes, the next one throws.
  let left: number = LIMITS.nodes;
  const checkText = (value: string, key: string): void => {
    if (value.length > LIMITS.stringLength) throw new ShareDesignError(`${key} is too long`);
    // An empty text under a file key means that there is no file, so it needs no entry in the
    // list.
    if (!Object.hasOwn(ASSET_KEYS, key) || value === '') return;
    if (!files.has(value) && !isDrawnInline(key, value))
      throw new ShareDesignError(`${key} is not a file of this package`);
  };
  const copy = (value: unknown, key: string, depth: number): unknown => {
    if (left-- <= 0) throw new ShareDesignError('the design is too large');
    // The design itself is at depth 0, a page at 2, an element at 4 and its values at 5; depth 40
    // is the last allowed.
    if (depth > LIMITS.depth) throw new ShareDesignError('the design is nested too deeply');
    if (typeof value === 'string') checkText(value, key);
    if (typeof value === 'number') return Number.isFinite(value) ? value : 0;
    // Items keep the key of their list, so texts in a list under a file key are checked as files
    // too.
    if (Array.isArray(value)) return value.map((item) => copy(item, key, depth + 1));
    return isRecord(value) ? copyRecord(value, depth) : value;
  };
  const copyRecord = (value: UnknownRecord, depth: number): UnknownRecord => {
    const made: UnknownRecord = {};
    for (const key of Object.keys(value)) {
      if (!DROPPED.has(key)) made[key] = copy(value[key], key, depth + 1);
    }
    return made;
  };
  return copy(design, '', 0) as UnknownRecord;
}
