import type { Page } from '@vantelle/design-format';

const ID = Symbol('page id');

type KnownPage = Page & { [ID]?: string };

/**
 * Names a page for as long as the window is open, wherever it lies in its design and whatever is on it. Files and clones of
 * the page don't have it; a record that is spread into another hands it on.
 */
export const pageId = (page: Page): string => (page as KnownPage)[ID] ?? '';

/** The pages with an id each. Those without one get the id that stands in their place, or a new one. */
export function withIds(pages: Page[], ids: readonly string[] = []): Page[] {
  if (pages.every(pageId)) return pages;
  return pages.map((page, place) =>
    pageId(page) ? page : { ...page, [ID]: ids[place] ?? crypto.randomUUID() },
  );
}
