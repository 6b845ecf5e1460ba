import {
  type DesignDocument,
  isInline,
  isRecord,
  list,
  projectsOf,
  type UnknownRecord,
  walkProperties,
} from '@vantelle/design-format';
import { addressWithoutNotes, withoutNotes } from '@vantelle/design-format/notes/without-notes';
import { contentName, withNames } from './content-names.ts';
import type { DesignPackage } from './package-record.ts';

/** A file as it may go to somebody else, under the name that its content then has. */
export async function assetWithoutNotes([name, bytes]: readonly [string, Uint8Array]): Promise<
  [string, Uint8Array]
> {
  if (name.startsWith('assets/fonts/')) return [name, bytes];
  const cleaned = await withoutNotes(bytes as Uint8Array<ArrayBuffer>);
  return cleaned === bytes ? [name, bytes] : [await contentName(name, cleaned), cleaned];
}

/** The pictures that a document holds in itself. */
function inlinePictures(document: DesignDocument): Set<string> {
  const found = new Set<string>();
  walkProperties(document, (_owner, _key, value) => {
    for (const text of Array.isArray(value) ? value : [value])
      if (typeof text === 'string' && isInline(text)) found.add(text);
  });
  return found;
}

/**
 * Mockups remember which design they show and what it is called, which may be another one. They are drawn again when that
 * changes, so those of a stranger's design would bring the person's own pages into it.
 */
export function forgetShownDesigns(document: DesignDocument): void {
  walkProperties(document, (_owner, key, value) => {
    if (key !== 'qtvMockup' || !isRecord(value)) return;
    delete value.name;
    delete value.from;
  });
}

/** Mockups go on showing other designs; the pictures of those, which have far more than shows, stay here. */
function leaveOutShownDesigns(document: DesignDocument): void {
  walkProperties(document, (_owner, key, value) => {
    if (key === 'qtvMockup' && isRecord(value) && value.from) value.design = null;
  });
}

/** How the files of photos, drawings and clips end. */
const FILE_NAME = /\.(?:jpe?g|png|webp|gif|svg|heic|heif|avif|tiff?|bmp|mp4|m4v|mov|webm)$/i;

/** Pictures and clips are called after their files until somebody names them, and people name files for nobody but themselves. */
function forgetFileNames(document: DesignDocument): void {
  const forget = (record: unknown, key: string): void => {
    if (isRecord(record) && FILE_NAME.test(String(record[key]))) delete record[key];
  };
  walkProperties(document, (owner, key) => key === 'qtvName' && forget(owner, key));
  for (const { project } of projectsOf(document))
    if (isRecord(project)) for (const entry of list(project.media)) forget(entry, 'name');
}

/** What a file is called by, without its folder and ending. */
const contentOf = (name: string): string => name.replace(/^.*\/|\.[^./]*$/g, '');

const textsIn = (root: UnknownRecord): Set<string> => {
  const found = new Set<string>();
  walkProperties(root, (_owner, _key, value) => {
    for (const text of Array.isArray(value) ? value : [value]) if (typeof text === 'string') found.add(text);
  });
  return found;
};

/** Studios list every photo, clip and sound that somebody has placed, also those that were replaced or deleted since. */
function leaveOutUnusedMedia(document: DesignDocument): void {
  for (const { project } of projectsOf(document)) {
    if (!isRecord(project) || !Array.isArray(project.media)) continue;
    const { media, ...rest } = project;
    const named = textsIn(rest);
    project.media = media.filter((entry) => isRecord(entry) && named.has(String(entry.id)));
  }
}

/**
 * A copy of the document as it may go to somebody else: with other names for these files, its own pictures without their
 * notes, and nothing of other designs, of what it once showed or of how photos are called on this computer.
 */
export async function documentWithoutNotes(
  document: DesignDocument,
  renamed: ReadonlyMap<string, string> = new Map(),
): Promise<DesignDocument> {
  const changed = new Map(renamed);
  for (const address of inlinePictures(document)) {
    const cleaned = await addressWithoutNotes(address);
    if (cleaned !== address) changed.set(address, cleaned);
  }
  const sent = withNames(document, changed);
  leaveOutShownDesigns(sent);
  leaveOutUnusedMedia(sent);
  forgetShownDesigns(sent);
  forgetFileNames(sent);
  return sent;
}

/**
 * The package as it may go to somebody else: its photos, clips, sounds and drawings don't tell where they were made and by
 * whom, and its mockups not what else there is in the library. All look and sound the same.
 */
export async function packageWithoutNotes(pkg: DesignPackage): Promise<DesignPackage> {
  const assets = new Map<string, Uint8Array>();
  const renamed = new Map<string, string>();
  for (const asset of pkg.assets) {
    const [name, bytes] = await assetWithoutNotes(asset);
    assets.set(name, bytes);
    if (name !== asset[0]) renamed.set(asset[0], name);
  }
  const document = await documentWithoutNotes(pkg.document, renamed);
  const text = JSON.stringify(document);
  for (const name of assets.keys()) if (!text.includes(contentOf(name))) assets.delete(name);
  return { ...pkg, assets, document };
}
