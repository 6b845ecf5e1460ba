import { ASSET_KEYS } from '../files/asset-refs.ts';
import { isRecord, number, record, text } from '../records.ts';
import type { DesignDocument, PrintSize } from '../types.ts';
import { walkProperties } from '../documents/walk-properties.ts';
import { SHARE_DESIGN_LIMITS } from './limits.ts';
import { isFile, readDesign } from './read-design.ts';
import { DROPPED_REFS, SHARE_DESIGN_FILE, SHARE_FONTS, ShareDesignError } from './share-files.ts';
import type { ShareFormat } from './types.ts';

/** What marks a whole design that is shared to be edited. */
export const SHARE_SCHEMA_V4 = 'vantelle.share.v4';

/** A font that travels with a shared design. */
export interface SharedFont {
  /** The family name that the texts have. */
  id: string;
  file: string;
  /** Its name for people; null when nobody knows it. */
  label: string | null;
}

/** A whole design as a link carries it: every file that it names lies beside it, under a name of the link's own. */
export interface SharedDesign {
  schema: typeof SHARE_SCHEMA_V4;
  /** Counted from 1. */
  revision: number;
  title: string;
  /** In what forms it can be taken home. */
  formats: ShareFormat[];
  design: DesignDocument;
  fonts: SharedFont[];
  video: boolean;
  /** The printed size, in inches. */
  physical: PrintSize | null;
}

/** The document of a link, `package.json`, with the names of all other files. */
export interface ShareDesignPackage extends SharedDesign {
  files: string[];
}

const LIMITS = SHARE_DESIGN_LIMITS;
const FONT_ID = /^[\w .,'-]{1,120}$/;
/** Inches of a side, which have to be fewer. */
const MOST_INCHES = 200;

/** In what forms a design can be taken home. */
export const formatsOf = (video: boolean): ShareFormat[] => (video ? ['mp4', 'png'] : ['png', 'jpg', 'pdf']);

export const shareTitle = (title: unknown): string =>
  text(title).trim().slice(0, LIMITS.titleLength) || 'Design';

/** A printed size that links can tell, or null. */
export function physicalSize(given: unknown): PrintSize | null {
  const { width, height } = record(given);
  const isSide = (side: number): boolean => side > 0 && side < MOST_INCHES;
  const [wide, high] = [width, height].map((side) => Math.round(number(side) * 1000) / 1000) as [
    number,
    number,
  ];
  return isSide(wide) && isSide(high) ? { width: wide, height: high, unit: 'in' } : null;
}

/** A stranger's value in a message. Only texts are told: others may not even have one. */
const told = (value: unknown, most: number): string =>
  typeof value === 'string' ? value.slice(0, most) : typeof value;

/**
 * Reads the parsed document of a link, as whoever opens the link does, and fails for anything that isn't a whole design
 * with exactly the files that it lists.
 */
export function readShareDesignPackage(given: unknown): SharedDesign {
  if (!isRecord(given)) throw new ShareDesignError('not a package');
  const { schema, revision, title, physical } = given;
  if (schema !== SHARE_SCHEMA_V4)
    throw new ShareDesignError(`not a whole-design share (${told(schema, 40)})`);
  if (!Number.isInteger(revision) || (revision as number) < 1) throw new ShareDesignError('revision');
  const files = readFiles(given.files);
  const design = readDesign(given.design, files);
  const fonts = readFonts(given.fonts, files);
  const video = given.video === true;
  const formats = readFormats(given.formats, video);
  const size = physicalSize(physical);
  if (physical && !size) throw new ShareDesignError('physical');
  checkUse(shareDesignFiles({ design, fonts }), files);
  return {
    schema,
    revision: revision as number,
    title: shareTitle(title),
    formats,
    design,
    fonts,
    video,
    physical: size,
  };
}

/** The files that a link carries besides its document. */
export function readFiles(given: unknown): Set<string> {
  if (!Array.isArray(given) || given.length > LIMITS.files)
    throw new ShareDesignError("files is not a list of this package's files");
  const isName = (name: unknown): boolean => typeof name === 'string' && SHARE_DESIGN_FILE.test(name);
  const wrong = given.findIndex((name) => !isName(name));
  if (wrong >= 0) throw new ShareDesignError(`not a package file: ${told(given[wrong], 60)}`);
  return new Set(given as string[]);
}

function readFonts(given: unknown, files: ReadonlySet<string>): SharedFont[] {
  if (!Array.isArray(given) || given.length > LIMITS.fonts) throw new ShareDesignError('fonts is not a list');
  return given.map((font) => {
    const { id, file, label } = record(font);
    if (typeof id !== 'string' || !FONT_ID.test(id)) throw new ShareDesignError('a font has no usable id');
    if (!isFile(file, SHARE_FONTS, files))
      throw new ShareDesignError(`font ${id} is not a font of this package`);
    return { id, file, label: typeof label === 'string' ? label.slice(0, 80) : null };
  });
}

function readFormats(given: unknown, video: boolean): ShareFormat[] {
  const named = new Set<unknown>(Array.isArray(given) ? given : []);
  const allowed: readonly unknown[] = formatsOf(video);
  const formats = [...named].filter((format) => allowed.includes(format)) as ShareFormat[];
  if (formats.length === 0) throw new ShareDesignError('no download format');
  return formats;
}

/** Every file that a shared design names, each once. */
export function shareDesignFiles({ design, fonts }: Pick<SharedDesign, 'design' | 'fonts'>): Set<string> {
  const named = new Set<unknown>();
  walkProperties(design.pages, (_owner, key, value) => {
    if (Object.hasOwn(ASSET_KEYS, key) && !DROPPED_REFS.includes(key)) named.add(value);
  });
  named.add(design.music?.url);
  for (const file of [...Object.values(design.fonts ?? {}), ...fonts.map((font) => font.file)])
    named.add(file);
  return new Set(
    [...named].filter((name) => typeof name === 'string' && SHARE_DESIGN_FILE.test(name)),
  ) as Set<string>;
}

function checkUse(named: ReadonlySet<string>, files: ReadonlySet<string>): void {
  const [unlisted] = named.difference(files);
  if (unlisted !== undefined) throw new ShareDesignError(`${unlisted} is named but not listed`);
  const [unused] = files.difference(named);
  if (unused !== undefined) throw new ShareDesignError(`${unused} is listed but not used`);
}
