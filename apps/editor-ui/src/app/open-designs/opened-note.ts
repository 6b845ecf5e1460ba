import { parseFontStack, walkProperties, type DesignDocument } from '@vantelle/design-format';
import type { OpenDocument } from '../state/design-store.ts';
import { counted } from '../ui/counted.ts';

/** The library's own fonts, as documents name them. */
const MANAGED = /^qtvFont[0-9a-f]{24}$/;

type Fonted = Pick<OpenDocument, 'pages' | 'fonts' | 'fontUrls'>;

/**
 * The fonts of the library that the pages name and nothing can draw, in the order first met. The host finds fonts that
 * the design doesn't carry yet, such as those of changes that were never saved: what it found counts.
 */
export function missingFonts({ pages, fonts = {}, fontUrls = fonts }: Fonted): string[] {
  const missing = new Set<string>();
  walkProperties(pages, (_owner, key, value) => {
    if (key !== 'fontFamily' || typeof value !== 'string') return;
    for (const name of parseFontStack(value))
      if (MANAGED.test(name) && !Object.hasOwn(fontUrls, name)) missing.add(name);
  });
  return [...missing];
}

export const pagesNote = ({ pages }: Pick<DesignDocument, 'pages'>): string => counted(pages.length, 'page');

/** What the status tells of a design that has just been opened. */
export function openedNote(document: Fonted): string {
  const fonts = missingFonts(document).length;
  if (!fonts) return pagesNote(document);
  const are = fonts === 1 ? 'font is' : 'fonts are';
  return `${pagesNote(document)} — ${fonts} ${are} missing, so some text is in a substitute and may not sit where it did`;
}
