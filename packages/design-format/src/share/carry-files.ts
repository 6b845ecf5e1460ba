import { ASSET_KEYS, isRemote } from '../files/asset-refs.ts';
import { isRecord, text, type UnknownRecord } from '../records.ts';
import { TRANSIENT_KEYS, type DesignDocument } from '../types.ts';
import { walkProperties } from '../documents/walk-properties.ts';
import { DROPPED, isDrawnInline } from './share-files.ts';

/** The files that a shared design takes along. */
export interface TakesFiles {
  /** Answers the name that a file has in the share; an empty one for a file that is gone. `name` is what people call it. */
  take(place: string, kind: 'picture' | 'clip' | 'sound' | 'font', name: string): string;
}

/** Words of the person's own, which may be an address. */
const WORDS: ReadonlySet<string> = new Set(['text', 'qtvLink', 'qtvName']);

/** Whether a text is the place of something, in the library or on the web. */
const isPlace = (value: string): boolean => isRemote(value) || value.startsWith('assets/');

/** Puts the link's own names in place of all references to files, in the document itself, and takes out every other place. */
export function carryFiles(document: DesignDocument, files: TakesFiles): void {
  for (const key of TRANSIENT_KEYS) delete document[key];
  const { pages, variables: _words, music: _sound, fonts: _fonts, ...facts } = document;
  cleanTexts(pages, (owner, key, value) => carried(owner, key, value, files));
  cleanTexts(facts, () => '');
  Object.assign(document, facts);
}

/** Drops what no link carries, and replaces references to files; other places of files and pages are emptied. */
function cleanTexts(
  root: unknown,
  replace: (owner: UnknownRecord, key: string, value: string) => string,
): void {
  walkProperties(root, (owner, key, value) => {
    if (DROPPED.has(key)) delete owner[key];
    else if (typeof value !== 'string' || value === '' || WORDS.has(key)) return;
    else if (Object.hasOwn(ASSET_KEYS, key)) owner[key] = replace(owner, key, value);
    else if (isPlace(value)) owner[key] = '';
  });
}

function carried(owner: UnknownRecord, key: string, value: string, files: TakesFiles): string {
  if (isDrawnInline(key, value)) return value;
  return files.take(value, key === 'videoSrc' ? 'clip' : 'picture', text(owner.qtvName));
}

/** Puts the link's own name in place of the soundtrack's file; false when there is a soundtrack whose file is gone. */
export function carryMusic(document: DesignDocument, files: TakesFiles): boolean {
  const { music } = document;
  const url = isRecord(music) && files.take(text(music.url), 'sound', text(music.name));
  if (music && url) document.music = { ...music, url };
  else delete document.music;
  return !music || Boolean(url);
}
