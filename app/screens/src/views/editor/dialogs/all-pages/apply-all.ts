import { inject, Injectable, signal } from '@angular/core';
import type { ElementRecord } from '@vantelle/canvas-engine';
import { kindOf, type Page } from '@vantelle/design-format';
import { DesignSaving, DesignTabs } from '../../open-designs/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { ElementMarks, type ElementMark } from '../../page/incoming/element-marks.ts';
import type { OpenDocument } from '../../../../services/open-work/design-store.ts';
import { pageId, withIds } from '../../../../services/open-work/page-ids.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { withFontAlong } from './font-along.ts';
import { lettersAlong } from './letters-along.ts';
import {
  changedFields,
  changesFor,
  counterpart,
  withCopy,
  withFields,
  type ChangedField,
} from './same-element.ts';
import { textsAlong, textsIn, withOwnTexts } from './table-along.ts';

export type Scope = 'design' | 'collection';

/** What applying would do, or has done. */
export interface Plan {
  changed: readonly ChangedField[];
  designs: number;
  /** How many of the designs aren't open: nothing there can be taken back. */
  closed: number;
  /** How many designs can't be opened, and so stay as they are. */
  unread: number;
  pages: number;
  /**
   * Pages that stay as they are: how many in designs of another size, and the names of those without the element, and of those
   * where it says or shows something else.
   */
  skipped: { size: number; missing: readonly string[]; other: readonly string[] };
  collections: readonly string[];
  /** Why nothing can be done; null when something can. */
  nothing: string | null;
}

/** The marked element as it is now, with what has changed about it. */
interface Work {
  mark: ElementMark;
  /** The page on which it was changed. */
  page: string;
  now: ElementRecord;
  /** What stands in its cells, if it is a table. */
  texts: readonly ElementRecord[];
  changed: readonly ChangedField[];
  fonts: FontRegistry;
  /** The ids of the copies that were made for this mark so far. */
  copies: Set<unknown>;
}

/** Where the texts of a table go along with it, by the page on which they stand. */
type Along = ReadonlyMap<string, readonly Partial<ElementRecord>[]>;

const EMPTY: Plan = {
  changed: [],
  designs: 0,
  closed: 0,
  unread: 0,
  pages: 0,
  skipped: { size: 0, missing: [], other: [] },
  collections: [],
  nothing: null,
};

const NOT_MARKED = 'Choose the element and press Mark for all pages first.';
const UNCHANGED = 'Nothing about this element has changed since it was marked.';
const ALONE = 'This design is not in a collection.';
const NO_PAGES = 'There are no other pages to add it to.';
const NOT_FOUND =
  'No other page has this element: it is looked for in designs of the same size, as the same kind of element in the same place.';
const OTHER =
  'The other pages say or show something else there, which stays: changed words and pictures go only to where the same ones were.';

const nothing = (why: string): Plan => ({ ...EMPTY, nothing: why });

/** Why a page stays as it is. */
type Reason = 'missing' | 'other';

const isPage = (page: Page | Reason | null): page is Page => typeof page === 'object' && page !== null;

/** The marked element on another page, as it is there and as it becomes. */
function changeOn(page: Page, { mark, now, changed, fonts }: Work) {
  const elements = page.elements as ElementRecord[];
  const at = counterpart(elements, mark);
  const before = elements[at];
  if (!before) return 'missing';
  const fields = changesFor(before, mark.before, now, changed);
  if (!fields.length) {
    // A try that failed may have changed it already, and its design may still have to be saved.
    const isDone = !changedFields(before, now).some((field) => changed.includes(field));
    return isDone ? { at, before, after: before } : 'other';
  }
  const isByWords = fields.includes('styles') && before.text !== mark.before.text;
  const from = isByWords ? { ...now, styles: lettersAlong(before, mark.before, now) } : now;
  const after = withFontAlong(withFields(before, from, fields), before, now, fonts);
  return { at, before, after: withOwnTexts(after, before) };
}

/** The page with a copy of the element, in place of the one that a try which failed has left there. */
function addedTo(page: Page, { mark, now, texts, copies }: Work): Page {
  const own = (page.elements as ElementRecord[]).filter(({ id }) => !copies.has(id));
  const elements = withCopy(own, now, texts, mark.index);
  for (const element of elements) if (!own.includes(element)) copies.add(element.id);
  return { ...page, elements };
}

/** The page with the element changed or added. */
function changedPage(page: Page, work: Work, along: Along): Page | Reason {
  if (work.mark.mode === 'new') return addedTo(page, work);
  const elements = page.elements as ElementRecord[];
  const change = changeOn(page, work);
  if (typeof change === 'string') return change;
  const laid = new Map(along.get(pageId(page))?.map((text) => [text.id, text]));
  const others = elements.map((element) => ({ ...element, ...laid.get(element.id) }));
  return { ...page, elements: others.with(change.at, change.after) };
}

async function tablesAlong(pages: readonly Page[], work: Work): Promise<Along> {
  const along = new Map<string, readonly Partial<ElementRecord>[]>();
  if (!work.now.qtvTable || work.mark.mode === 'new') return along;
  for (const page of pages) {
    const change = changeOn(page, work);
    const elements = page.elements as ElementRecord[];
    if (typeof change === 'string') continue;
    along.set(pageId(page), await textsAlong(change.before, change.after, elements));
  }
  return along;
}

/** Repeats on other pages what was done to a marked element. */
@Injectable({ providedIn: 'root' })
export class ApplyAll {
  readonly #page = inject(OpenPage);
  readonly #marks = inject(ElementMarks);
  readonly #tabs = inject(DesignTabs);
  readonly #saving = inject(DesignSaving);
  readonly #fonts = inject(FontRegistry);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #copies = new WeakMap<ElementMark, Set<unknown>>();
  readonly busy = signal(false);
  readonly hasCollections = Boolean(this.#platform.collections?.list);

  /** Counts what applying would do. */
  plan(scope: Scope): Promise<Plan> {
    return this.#run(scope, false);
  }

  /** Changes the pages and saves their designs. */
  async apply(scope: Scope): Promise<Plan> {
    this.busy.set(true);
    try {
      const plan = await this.#run(scope, true);
      // From now on only what is changed later is carried to the others.
      if (!plan.nothing) this.#marks.markElement('update');
      return plan;
    } finally {
      this.busy.set(false);
    }
  }

  async #run(scope: Scope, write: boolean): Promise<Plan> {
    const work = this.#work();
    if (typeof work === 'string') return nothing(work);
    const collections = scope === 'collection' ? await this.#collections(work.mark.designId) : [];
    if (scope === 'collection' && !collections.length) return nothing(ALONE);
    const others = new Set(collections.flatMap(({ designIds }) => designIds));
    others.delete(work.mark.designId);
    const plan = { ...EMPTY, changed: work.changed, collections: collections.map(({ name }) => name) };
    let counted = await this.#changeDesign(work.mark.designId, work, plan, write);
    for (const id of others) counted = await this.#changeDesign(id, work, counted, write);
    if (counted.pages) return counted;
    if (work.mark.mode === 'new') return { ...counted, nothing: NO_PAGES };
    return { ...counted, nothing: counted.skipped.other.length ? OTHER : NOT_FOUND };
  }

  #work(): Work | string {
    const mark = this.#marks.elementMark();
    const elements = (this.#page.serialisePage()?.elements ?? []) as ElementRecord[];
    const now = elements.find(({ id }) => id === mark?.elementId);
    if (!mark || !now) return NOT_MARKED;
    const changed = mark.mode === 'new' ? [] : changedFields(withOwnTexts(mark.before, now), now);
    if (mark.mode === 'update' && !changed.length) return UNCHANGED;
    const page = pageId(this.#page.store.page()!);
    const copies = this.#copies.get(mark) ?? new Set();
    this.#copies.set(mark, copies);
    return { mark, page, now, texts: textsIn(now, elements), changed, fonts: this.#fonts, copies };
  }

  async #collections(designId: string): Promise<{ name: string; designIds: string[] }[]> {
    const answer = await this.#platform.collections?.list?.();
    return Array.isArray(answer) ? answer.filter(({ designIds }) => designIds.includes(designId)) : [];
  }

  /** Each design is read right before it is written, so that nothing done to it meanwhile is lost. */
  async #changeDesign(id: string, work: Work, plan: Plan, write: boolean): Promise<Plan> {
    const isClosed = !this.#tabs.openDocument(id);
    const loaded = isClosed ? await this.#platform.loadDesign?.(id).catch(() => null) : null;
    // Pages from the library have no ids yet.
    const stored = loaded && { ...loaded, pages: withIds(loaded.pages) };
    const known = this.#tabs.openDocument(id) ?? stored;
    const along = await tablesAlong(write && known && kindOf(known) === 'design' ? known.pages : [], work);
    // It may have been opened meanwhile.
    const design = this.#tabs.openDocument(id) ?? stored;
    if (!design) return { ...plan, unread: plan.unread + 1 };
    if (kindOf(design) !== 'design') return plan;
    const { skipped } = plan;
    if (design.width !== work.mark.width || design.height !== work.mark.height)
      return { ...plan, skipped: { ...skipped, size: skipped.size + design.pages.length } };
    // Another page may have come to the board meanwhile.
    const others = design.pages.map((page) => pageId(page) !== work.page);
    const pages = design.pages.map((page, index) => (others[index] ? changedPage(page, work, along) : null));
    const count = pages.filter(isPage).length;
    if (count && write)
      await this.#store({
        ...design,
        pages: pages.map((page, index) => (isPage(page) ? page : design.pages[index]!)),
      });
    const where = id === work.mark.designId ? '' : ` of “${design.name}”`;
    const left = (reason: Reason): string[] =>
      pages.flatMap((page, index) => (page === reason ? [`page ${index + 1}${where}`] : []));
    const missing = [...skipped.missing, ...left('missing')];
    const other = [...skipped.other, ...left('other')];
    const designs = plan.designs + (count ? 1 : 0);
    const closed = plan.closed + (count && isClosed ? 1 : 0);
    return { ...plan, designs, closed, pages: plan.pages + count, skipped: { ...skipped, missing, other } };
  }

  async #store(design: OpenDocument): Promise<void> {
    const isOpen = this.#tabs.tabs().some(({ id }) => id === design.id);
    const isSaved = isOpen
      ? await this.#tabs.changePages(design.id!, design.pages)
      : await this.#saving.saveWaiting(design);
    if (!isSaved) throw new Error(`“${design.name}” could not be saved.`);
  }
}
