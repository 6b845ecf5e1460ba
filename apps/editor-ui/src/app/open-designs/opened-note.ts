import { parseFontStack, walkProperties, type DesignDocument } from '@vantelle/design-format';

/** The library's own fonts, as documents name them. */
const MANAGED = /^qtvFont[0-9a-f]{24}$/;

/** The fonts of the library that the pages name and the design doesn't carry, in the order first met. */
export function missingFonts({ pages, fonts = {} }: Pick<DesignDocument, 'pages' | 'fonts'>): string[] {
  const missing = new Set<string>();
  walkProperties(pages, (_owner, key, value) => {
    if (key !== 'fontFamily' || typeof value !== 'string') return;
    for (const name of parseFontStack(value))
      if (MANAGED.test(name) && !Object.hasOwn(fonts, name)) missing.add(name);
  });
  return [...missing];
}

export const pagesNote = ({ pages }: Pick<DesignDocument, 'pages'>): string =>
  `${pages.length} ${pages.length === 1 ? 'page' : 'pages'}`;

/** What the status tells of a design that has just been opened. */
export function openedNote(document: Pick<DesignDocument, 'pages' | 'fonts'>): string {
  const fonts = missingFonts(document).length;
  if (!fonts) return pagesNote(document);
  const are = fonts === 1 ? 'font is' : 'fonts are';
  return `${pagesNote(document)} — ${fonts} ${are} missing, so some text is in a substitute and may not sit where it did`;
}
