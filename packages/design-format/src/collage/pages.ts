import { isSame } from '../documents/project-history.ts';
import type { CollagePage, CollageProject, PageContent, PageMotion } from './project-types.ts';
import { contentOf, DEFAULT_MOTION, PAGE_KEYS, readMotion } from './read-pages.ts';

/** The first page of a collage that has no list of pages. */
export const FIRST = 'page-1';

type Change = (collage: CollageProject) => CollageProject;

/** All pages in order. */
export const pagesOf = ({ pages }: CollageProject): readonly CollagePage[] =>
  pages?.length ? pages : [{ id: FIRST, motion: DEFAULT_MOTION }];

/** The id of the page that shows. */
export const pageNow = (collage: CollageProject): string =>
  (collage.pages?.length && collage.pageId) || pagesOf(collage)[0]!.id;

/** The place of the page that shows. */
export const pageIndex = (collage: CollageProject): number =>
  Math.max(
    0,
    pagesOf(collage).findIndex(({ id }) => id === pageNow(collage)),
  );

/** The collage with another page's content in place of its own. */
export function showing(collage: CollageProject, content: Partial<PageContent> = {}): CollageProject {
  const shared = Object.fromEntries(
    Object.entries(collage).filter(([key]) => !PAGE_KEYS.some((own) => own === key)),
  );
  return { ...shared, items: [], ...contentOf(content) } as CollageProject;
}

/** Every page with the collage as it shows that page. */
export const pageProjects = (collage: CollageProject): [CollagePage, CollageProject][] => {
  const shown = pageNow(collage);
  // A stranger's collage may hold anything else, which would be copied for each page.
  const { schema, id, name, width, height, size, media, pages, pageId } = collage;
  const shared = { schema, id, name, width, height, size, media, pages, pageId } as CollageProject;
  return pagesOf(collage).map((page) => [page, page.id === shown ? collage : showing(shared, page.content)]);
};

export const videoSeconds = (collage: CollageProject): number =>
  pagesOf(collage).reduce((sum, { motion }) => sum + motion.seconds, 0);

/** The ids of the photos that any page uses. */
export function mediaInUse(collage: CollageProject): Set<string> {
  const used = pageProjects(collage).flatMap(([, { items, background }]) => [
    ...items.map((item) => (item.kind === 'frame' ? item.image?.media : undefined)),
    background?.kind === 'image' ? background.media : undefined,
  ]);
  return new Set(used.filter((id) => id !== undefined));
}

const withoutContent = ({ content: _content, ...page }: CollagePage): CollagePage => page;

/** Shows another page. */
export function goToPage(collage: CollageProject, id: string): CollageProject {
  const now = pageNow(collage);
  const pages = pagesOf(collage);
  const target = pages.find((page) => page.id === id);
  if (!target || id === now) return collage;
  const stored = pages.map((page) => {
    if (page.id === now) return { ...page, content: contentOf(collage) };
    return page.id === id ? withoutContent(page) : page;
  });
  return { ...showing(collage, target.content), pages: stored, pageId: id };
}

/** The look and the empty grid of a page, without what lies on it. */
function emptied(content: Partial<PageContent>): Partial<PageContent> {
  const grid = (content.items ?? []).flatMap((item) => {
    if (item.kind !== 'frame' || !item.cell) return [];
    const { image: _image, ...frame } = item;
    return [frame];
  });
  return { ...content, items: grid };
}

/** Adds a page after the one that shows, and shows it: a copy of that page, or an empty one with its look and grid. */
export function addPage(
  collage: CollageProject,
  newId: () => string,
  { copy = false }: { copy?: boolean } = {},
): CollageProject {
  const pages = pagesOf(collage);
  const at = pageIndex(collage);
  const shown = contentOf(collage);
  const content = structuredClone(copy ? shown : emptied(shown));
  const page = { id: `page-${newId()}`, motion: { ...pages[at]!.motion }, content };
  const next = [...pages.slice(0, at + 1), page, ...pages.slice(at + 1)];
  return goToPage({ ...collage, pages: next, pageId: pageNow(collage) }, page.id);
}

/** Removes a page; the last one stays. */
export function removePage(collage: CollageProject, id: string): CollageProject {
  const pages = pagesOf(collage);
  const at = pages.findIndex((page) => page.id === id);
  if (pages.length < 2 || at < 0) return collage;
  const listed = { ...collage, pages, pageId: pageNow(collage) };
  const next = id === listed.pageId ? goToPage(listed, (pages[at + 1] ?? pages[at - 1])!.id) : listed;
  return { ...next, pages: pagesOf(next).filter((page) => page.id !== id) };
}

/** Swaps a page with the one that many places away. */
export function movePage(collage: CollageProject, id: string, step: number): CollageProject {
  const pages = [...pagesOf(collage)];
  const from = pages.findIndex((page) => page.id === id);
  const to = from + step;
  if (from < 0 || !pages[to] || !step) return collage;
  [pages[from], pages[to]] = [pages[to], pages[from]!];
  return { ...collage, pages, pageId: pageNow(collage) };
}

/** Changes how a page plays. */
export function setPageMotion(
  collage: CollageProject,
  id: string,
  motion: Partial<PageMotion>,
): CollageProject {
  const pages = pagesOf(collage);
  const before = pages.find((page) => page.id === id)?.motion;
  const after = readMotion({ ...before, ...motion });
  if (!before || isSame(before, after)) return collage;
  const changed = pages.map((page) => (page.id === id ? { ...page, motion: after } : page));
  return { ...collage, pages: changed, pageId: pageNow(collage) };
}

/** Makes a change on every page. */
export function mapPages(collage: CollageProject, change: Change): CollageProject {
  const changed = change(collage);
  if (!collage.pages?.length || changed === collage) return changed;
  const shown = pageNow(collage);
  const pages = collage.pages.map((page) =>
    page.id === shown || !page.content
      ? page
      : { ...page, content: contentOf(change(showing(collage, page.content))) },
  );
  return { ...changed, pages, pageId: shown };
}
