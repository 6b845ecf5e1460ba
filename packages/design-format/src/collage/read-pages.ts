import { distinct } from '../record-fields.ts';
import { isRecord, number, oneOf, record, text, type UnknownRecord } from '../records.ts';
import type { CollagePage, CollageProject, PageContent, PageMotion } from './project-types.ts';
import { PAGE_DIRECTIONS, PAGE_ENTRANCES, PAGE_SECONDS, PAGE_TRANSITIONS } from './values.ts';

const LONGEST_NAME = 80;

/** The fields that each page has for itself. */
export const PAGE_KEYS = [
  'spacing',
  'margin',
  'radius',
  'border',
  'shadow',
  'background',
  'style',
  'decor',
  'layout',
  'items',
] as const satisfies readonly (keyof PageContent)[];

export const DEFAULT_MOTION: PageMotion = { seconds: 4, enter: 'pop', oneByOne: true, transition: 'fade' };

/** A whole motion: the usual values for what is missing or can't be. */
export function readMotion(stored: unknown): PageMotion {
  const { seconds, enter, oneByOne, transition, direction } = record(stored);
  const held = Math.min(
    PAGE_SECONDS.maximum,
    Math.max(PAGE_SECONDS.minimum, number(seconds, DEFAULT_MOTION.seconds)),
  );
  const side = oneOf(direction, PAGE_DIRECTIONS, null);
  return {
    seconds: Math.round(held * 10) / 10,
    enter: oneOf(enter, PAGE_ENTRANCES, DEFAULT_MOTION.enter),
    oneByOne: typeof oneByOne === 'boolean' ? oneByOne : DEFAULT_MOTION.oneByOne,
    transition: oneOf(transition, PAGE_TRANSITIONS, DEFAULT_MOTION.transition),
    ...(side && { direction: side }),
  };
}

/** What a collage, or the stored content of a page, has for one page. */
export const contentOf = (collage: Partial<PageContent>): Partial<PageContent> =>
  Object.fromEntries(PAGE_KEYS.filter((key) => collage[key] !== undefined).map((key) => [key, collage[key]]));

/** The pages of a stored collage, each mended as the one that shows; nothing for a collage of one page. */
export function readPages(
  stored: UnknownRecord,
  readPage: (content: UnknownRecord) => Partial<PageContent>,
): Pick<CollageProject, 'pages' | 'pageId'> {
  const kept = distinct(
    stored.pages,
    (page) => (isRecord(page) && text(page.id) ? page : null),
    ({ id }) => id as string,
  );
  if (!kept.length) return {};
  const shown = (kept.find(({ id }) => id === stored.pageId) ?? kept[0]!).id as string;
  const pages = kept.map(({ id, name, motion, content }): CollagePage => ({
    id: id as string,
    ...(text(name) && { name: text(name).slice(0, LONGEST_NAME) }),
    motion: readMotion(motion),
    ...(id !== shown && { content: contentOf(readPage(contentOf(record(content)))) }),
  }));
  return { pages, pageId: shown };
}
