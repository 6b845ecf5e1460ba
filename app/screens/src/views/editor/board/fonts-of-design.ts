import { collectFontNames, type Page } from '@vantelle/design-format';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import type { FontRegistry } from '../../../services/media/font-registry.ts';

async function register(
  registry: FontRegistry,
  fonts: [family: string, url: string][],
  names: OpenDocument['fontNames'],
): Promise<void> {
  const { failed } = await registry.register(Object.fromEntries(fonts), names);
  if (failed.length) console.warn(`[canvas] ${failed.length} font(s) unavailable`);
}

/** Loads the fonts that a design brings with it. Done with those of the page that is to be drawn; the others follow. */
export async function loadFonts(registry: FontRegistry, design: OpenDocument, page: Page): Promise<void> {
  const used = new Set(collectFontNames({ ...design, pages: [page] }));
  const { first = [], later = [] } = Object.groupBy(Object.entries(design.fontUrls ?? {}), ([family]) =>
    used.has(family) ? 'first' : 'later',
  );
  await register(registry, first, design.fontNames);
  void register(registry, later, design.fontNames);
}
