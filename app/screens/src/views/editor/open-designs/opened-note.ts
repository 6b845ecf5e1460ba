import { parseFontStack, walkProperties, type DesignDocument } from '@vantelle/design-format';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';

/** The library's own fonts, as documents name them. */
const MANAGED = /^qtvFont[0-9a-f]{24}$/;

type Fonted = Pick<OpenDocument, 'pages' | 'fonts' | 'fontUrls' | 'fontNames' | 'damagedElements'>;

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

/** What is told of missing fonts, with the names of those that have one. */
function fontsNote(document: Fonted, computer: readonly string[]): string {
  const library = missingFonts(document);
  const count = library.length + computer.length;
  if (!count) return '';
  const are = count === 1 ? 'font is' : 'fonts are';
  const known = library.flatMap((family) => document.fontNames?.[family] ?? []);
  const names = [...known, ...computer].slice(0, 3).join(', ');
  const named = names && ` (${names}${count > 3 ? ' …' : ''})`;
  return `${count} ${are} missing${named}, so some text is in a substitute and may not sit where it did`;
}

/** What the status tells of a design that has just been opened. `notInstalled`: the computer's fonts that it lacks here. */
export function openedNote(document: Fonted, notInstalled: readonly string[] = []): string {
  const { damagedElements: damaged = 0 } = document;
  const were = damaged === 1 ? 'was' : 'were';
  return [
    pagesNote(document),
    damaged ? `${counted(damaged, 'damaged element')} ${were} left out` : '',
    fontsNote(document, notInstalled),
  ]
    .filter(Boolean)
    .join(' — ');
}
