import {
  ASSET_KEYS,
  collectFontNames,
  isManagedFont,
  isRecord,
  isRemote,
  text,
  TRANSIENT_KEYS,
  walkProperties,
  type DesignDocument,
  type UnknownRecord,
} from '@vantelle/design-format';
import type { SharedFont } from '@vantelle/design-format/share/share-design';
import { DROPPED_KEYS, DROPPED_REFS, isDrawnInline } from '@vantelle/design-format/share/share-files';
import type { StoredDesign, Vault } from '@vantelle/vault';
import { shopFonts } from '../design-packages/design-export.ts';
import type { CarriedFiles } from './carried-files.ts';

const DROPPED: ReadonlySet<string> = new Set([...DROPPED_KEYS, ...DROPPED_REFS]);
/** Words of the person's own, which may be an address. */
const WORDS: ReadonlySet<string> = new Set(['text', 'qtvLink', 'qtvName']);

/** Whether a text is the place of something, in the library or on the web. */
const isPlace = (value: string): boolean => isRemote(value) || value.startsWith('assets/');

/** Puts the link's own names in place of all references to files, in the document itself, and takes out every other place. */
export function carryFiles(document: DesignDocument, files: CarriedFiles): void {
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

function carried(owner: UnknownRecord, key: string, value: string, files: CarriedFiles): string {
  if (isDrawnInline(key, value)) return value;
  return files.take(value, key === 'videoSrc' ? 'clip' : 'picture', text(owner.qtvName));
}

/** Puts the link's own name in place of the soundtrack's file; false when there is a soundtrack whose file is gone. */
export function carryMusic(document: DesignDocument, files: CarriedFiles): boolean {
  const { music } = document;
  const url = isRecord(music) && files.take(text(music.url), 'sound', text(music.name));
  if (music && url) document.music = { ...music, url };
  else delete document.music;
  return !music || Boolean(url);
}

/**
 * The fonts that must stay here: those that their licence keeps, and those that the web shop sold for one buyer. Whoever
 * wrote the licence can't keep a font that comes with the application.
 */
export function keptFonts(
  vault: Vault,
  design: Pick<StoredDesign, 'document' | 'manifest'>,
  id: string,
): Set<string> {
  const rights = Object.entries(vault.licenseOf(id)?.fontRedistribution ?? {});
  const included = vault.listFonts().filter(({ source }) => source === 'included');
  const free = new Set(included.map(({ family }) => family));
  const forbidden = rights
    .filter(([font, right]) => right === 'forbidden' && !free.has(font))
    .map(([font]) => font);
  return new Set([...forbidden, ...shopFonts(vault, design).map(({ family }) => family)]);
}

/** The files of the fonts that the texts use, by font. */
export const fontFiles = (vault: Vault, document: DesignDocument): [id: string, ref: string][] =>
  collectFontNames(document)
    .map((id) => [id, document.fonts?.[id] ?? (isManagedFont(id) ? vault.findFontRef(id) : null)] as const)
    .filter((font): font is [string, string] => typeof font[1] === 'string');

/** Takes along the fonts that the texts use; one that must stay here is a problem. */
export function carryFonts(
  vault: Vault,
  { row, manifest, document }: StoredDesign,
  files: CarriedFiles,
): SharedFont[] {
  const found = fontFiles(vault, document);
  document.fonts = Object.fromEntries(found);
  const kept = keptFonts(vault, { document, manifest }, row.id);
  const names = new Map(vault.listFonts().map(({ family, name }) => [family, name]));
  const fonts: SharedFont[] = [];
  for (const [id, ref] of found) {
    const label = names.get(id) ?? null;
    if (kept.has(id))
      files.problems.add(
        `The font ${label ?? id} may not be passed on (its licence). Use another font for those texts, then share again.`,
      );
    const file = !kept.has(id) && files.take(ref, 'font', label ?? '');
    if (file) fonts.push({ id, file, label });
  }
  document.fonts = Object.fromEntries(fonts.map(({ id, file }) => [id, file]));
  return fonts;
}
