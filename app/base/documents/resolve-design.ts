import path from 'node:path';
import {
  collectAssetRefs,
  collectFontIds,
  isManagedFont,
  isRecord,
  isRemote,
  list,
  projectsOf,
  record,
  SOURCE_ALTERNATIVES,
  text,
  WORD_KEYS,
  type DesignDocument,
  type ElementRecord,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';

/** Root of the addresses of the library's files. */
export const LIBRARY = 'pellu://vault/';

/** The window's address of a stored file, or null when the library doesn't hold it. */
export function assetUrl(vault: Vault, ref: string): string | null {
  const file = vault.resolve(ref);
  return file === null ? null : LIBRARY + path.relative(vault.root, file).split(path.sep).join('/');
}

/** Calls `change` with every text but words that is a property's value, at any depth, and stores what it answers. */
export function changeTexts(value: unknown, change: (text: string, key: string) => string): void {
  if (Array.isArray(value)) {
    for (const item of value) changeTexts(item, change);
  } else if (typeof value === 'object' && value !== null) {
    const record = value as Record<string, unknown>;
    for (const key of Object.keys(record)) {
      const inner = record[key];
      if (typeof inner !== 'string') changeTexts(inner, change);
      else if (!WORD_KEYS.has(key)) {
        const changed = change(inner, key);
        if (changed !== inner) record[key] = changed;
      }
    }
  }
}

function fontUrls(vault: Vault, document: DesignDocument): Record<string, string> {
  const urls: Record<string, string> = {};
  const add = (family: string, ref: string | null): void => {
    const url = ref === null ? null : assetUrl(vault, ref);
    if (url !== null) urls[family] = url;
  };
  // The names end up in style sheets, so only the library's own ids pass.
  for (const [family, ref] of Object.entries(document.fonts ?? {})) {
    if (isManagedFont(family) && typeof ref === 'string') add(family, ref);
  }
  for (const family of collectFontIds(document)) {
    if (!urls[family]) add(family, vault.findFontRef(family));
  }
  return urls;
}

/** What people call the fonts of a design. Of those that its package came without, that tells the names. */
function fontNames(vault: Vault, id: string, families: readonly string[]): Record<string, string> {
  const named = new Map(families.map((family) => [family, vault.fontNameOf(family)]));
  const unnamed = families.some((family) => !named.get(family));
  const told = unnamed ? record(vault.licenseOf(id)?.fontNames) : {};
  const names = [...named].map(([family, name]) => [family, name || text(told[family])] as const);
  return Object.fromEntries(names.filter(([, name]) => name));
}

const DRAWN_KEYS = ['src', ...SOURCE_ALTERNATIVES];

/** Pictures that an import couldn't download. Pages reach nothing on the web, so they are never drawn. */
const neverDownloaded = (document: DesignDocument): string[] =>
  collectAssetRefs({ ...document, music: undefined })
    .filter(({ key, value }) => DRAWN_KEYS.includes(key) && isRemote(value))
    .map(({ value }) => value);

/** The elements of a list, in groups too; `count` gets the number of entries that are none. */
function onlyElements(entries: unknown, count: (damaged: number) => void): ElementRecord[] {
  const all = list(entries);
  const elements = all.filter(isRecord) as ElementRecord[];
  if (elements.length < all.length) count(all.length - elements.length);
  for (const element of elements)
    if (element.type === 'group') element.objects = onlyElements(element.objects, count);
  return elements;
}

/**
 * Packages may bring a page without elements, or a design without a page. Either opens blank, so that people can go on. Answers
 * how many damaged elements and pages were left out.
 */
function completePages({ pages }: DesignDocument): number {
  const whole = pages.filter((page) => isRecord(page));
  let damaged = pages.length - whole.length;
  if (damaged) pages.splice(0, pages.length, ...whole);
  if (!pages.length) pages.push({ page_num: 1, elements: [], background: null, backgroundImage: null });
  for (const page of pages) page.elements = onlyElements(page.elements, (count) => (damaged += count));
  return damaged;
}

/**
 * A design of the library as windows and exports take it, with addresses in place of package paths; null when there is
 * none. A document that is given becomes the answer, and what the library stores of the design is never read.
 */
export function resolveDesign(vault: Vault, id: string, given?: DesignDocument): ResolvedDocument | null {
  const row = vault.rowOf(id);
  if (!row) return null;
  const document = given ?? vault.get(id)!.document;
  const damagedElements = completePages(document);
  const missing = new Set(neverDownloaded(document));
  const toAddress = (text: string): string => {
    if (!text.startsWith('assets/')) return text;
    const url = assetUrl(vault, text);
    if (url === null) missing.add(text);
    return url ?? text;
  };
  for (const { row, project } of projectsOf(document))
    changeTexts(project, (text, key) => (row.paths.includes(key) ? text : toAddress(text)));
  if (document.music && typeof document.music.url === 'string' && document.music.url.startsWith('assets/')) {
    document.music.url = assetUrl(vault, document.music.url) ?? document.music.url;
  }
  if (missing.size)
    console.warn(`design ${id}: ${missing.size} file(s) it uses are no longer in the library`);
  const fonts = fontUrls(vault, document);
  return {
    ...document,
    id,
    fontUrls: fonts,
    fontNames: fontNames(vault, id, [...new Set([...Object.keys(fonts), ...collectFontIds(document)])]),
    controlIconBase: 'pellu://app/icons',
    origin: row.origin_source,
    ...(missing.size && { missingAssets: [...missing] }),
    ...(damagedElements && { damagedElements }),
  };
}
