import path from 'node:path';
import {
  collectAssetRefs,
  collectFontIds,
  isManagedFont,
  isRemote,
  SOURCE_ALTERNATIVES,
  TRANSIENT_KEYS,
  type DesignDocument,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';

const LIBRARY = 'pellu://vault/';
const CONTENT_ADDRESS = /([0-9a-f]{64})\.([a-z0-9]+)$/i;

/** The window's address of a stored file, or null when the library doesn't hold it. */
export function assetUrl(vault: Vault, ref: string): string | null {
  const file = vault.resolve(ref);
  return file === null ? null : LIBRARY + path.relative(vault.root, file).split(path.sep).join('/');
}

/** Calls `change` with every text that is a property's value, at any depth, and stores what it answers. */
function changeTexts(value: unknown, change: (text: string) => string): void {
  if (Array.isArray(value)) {
    for (const item of value) changeTexts(item, change);
  } else if (typeof value === 'object' && value !== null) {
    const record = value as Record<string, unknown>;
    for (const [key, inner] of Object.entries(record)) {
      if (typeof inner !== 'string') changeTexts(inner, change);
      else {
        const changed = change(inner);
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

const DRAWN_KEYS = ['src', ...SOURCE_ALTERNATIVES];

/** Pictures that an import couldn't download. Pages reach nothing on the web, so they are never drawn. */
const neverDownloaded = (document: DesignDocument): string[] =>
  collectAssetRefs({ ...document, music: undefined })
    .filter(({ key, value }) => DRAWN_KEYS.includes(key) && isRemote(value))
    .map(({ value }) => value);

/** Packages may bring a page without elements, or a design without a page. Either opens blank, so that people can go on. */
function completePages({ pages }: DesignDocument): void {
  if (!pages.length) pages.push({ page_num: 1, elements: [], background: null, backgroundImage: null });
  for (const page of pages) page.elements ??= [];
}

/** A design of the library as windows and exports take it, with addresses in place of package paths; null when there is none. */
export function resolveDesign(vault: Vault, id: string, override?: DesignDocument): ResolvedDocument | null {
  const stored = vault.get(id);
  if (!stored) return null;
  const document = structuredClone(override ?? stored.document);
  completePages(document);
  const missing = new Set(neverDownloaded(document));
  const toAddress = (text: string): string => {
    if (!text.startsWith('assets/')) return text;
    const url = assetUrl(vault, text);
    if (url === null) missing.add(text);
    return url ?? text;
  };
  changeTexts(document.pages, toAddress);
  if (document.music && typeof document.music.url === 'string' && document.music.url.startsWith('assets/')) {
    document.music.url = assetUrl(vault, document.music.url) ?? document.music.url;
  }
  if (missing.size)
    console.warn(`design ${id}: ${missing.size} file(s) it uses are no longer in the library`);
  return {
    ...document,
    id,
    fontUrls: fontUrls(vault, document),
    controlIconBase: 'pellu://app/icons',
    origin: stored.manifest.origin?.source ?? null,
    ...(missing.size && { missingAssets: [...missing] }),
  };
}

/** The document as it is stored: package paths in place of addresses, and nothing that belongs to the open design only. */
export function derefDesign(vault: Vault, document: DesignDocument): DesignDocument {
  const copy = structuredClone(document);
  const toPath = (text: string): string => {
    if (!text.startsWith('pellu://')) return text;
    const [, hash, extension] = CONTENT_ADDRESS.exec(text) ?? [];
    if (!hash || !extension) return text;
    const known = vault.packageRefFor(hash);
    if (known !== null) return known;
    // A file that has gone since: the path stays in the document, which reports it as missing when it opens again.
    if (!text.startsWith(LIBRARY)) return text;
    return `assets/${text.includes('/fonts/') ? 'fonts' : 'images'}/${hash}.${extension}`;
  };
  changeTexts(copy.pages, toPath);
  if (copy.music && typeof copy.music.url === 'string') copy.music.url = toPath(copy.music.url);
  for (const key of TRANSIENT_KEYS) delete copy[key];
  return copy;
}
