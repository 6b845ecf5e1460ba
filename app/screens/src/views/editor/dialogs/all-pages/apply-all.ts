import { inject, Injectable, signal } from '@angular/core';
import type { ElementRecord } from '@vantelle/canvas-engine';
import { kindOf, type Page } from '@vantelle/design-format';
import { DesignSaving, DesignTabs } from '../../open-designs/index.ts';
import { CanvasBridge } from '../../page/canvas-bridge.ts';
import { ElementMarks, type ElementMark } from '../../page/operations/element-marks.ts';
import type { OpenDocument } from '../../../../services/open-work/design-store.ts';
import { pageId } from '../../../../services/open-work/page-ids.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { changedFields, counterpart, withCopy, withFields, type ChangedField } from './same-element.ts';

export type Scope = 'design' | 'collection';

/** What applying would do, or has done. */
export interface Plan {
  changed: readonly ChangedField[];
  designs: number;
  /** How many of the designs aren't open: nothing there can be taken back. */
  closed: number;
  pages: number;
  /** Pages that stay as they are: how many in designs of another size, and the names of those without the element. */
  skipped: { size: number; missing: readonly string[] };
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
  changed: readonly ChangedField[];
}

const EMPTY: Plan = {
  changed: [],
  designs: 0,
  closed: 0,
  pages: 0,
  skipped: { size: 0, missing: [] },
  collections: [],
  nothing: null,
};

const NOT_MARKED = 'Choose the element and press Mark for all pages first.';
const UNCHANGED = 'Nothing about this element has changed since it was marked.';
const ALONE = 'This design is not in a collection.';
const NO_PAGES = 'There are no other pages to add it to.';
const NOT_FOUND =
  'No other page has this element: it is looked for in designs of the same size, as the same kind of element in the same place.';

const nothing = (why: string): Plan => ({ ...EMPTY, nothing: why });

/** The page with the element changed or added; null when it doesn't have it. */
function changedPage(page: Page, { mark, now, changed }: Work): Page | null {
  const elements = page.elements as ElementRecord[];
  if (mark.mode === 'new') return { ...page, elements: withCopy(elements, now, mark.index) };
  const at = counterpart(elements, mark);
  return at < 0 ? null : { ...page, elements: elements.with(at, withFields(elements[at]!, now, changed)) };
}

/** Repeats on other pages what was done to a marked element. */
@Injectable({ providedIn: 'root' })
export class ApplyAll {
  readonly #page = inject(CanvasBridge);
  readonly #marks = inject(ElementMarks);
  readonly #tabs = inject(DesignTabs);
  readonly #saving = inject(DesignSaving);
  readonly #platform = inject(PLATFORM_BRIDGE);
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
    return { ...counted, nothing: work.mark.mode === 'new' ? NO_PAGES : NOT_FOUND };
  }

  #work(): Work | string {
    const mark = this.#marks.elementMark();
    const elements = (this.#page.serialisePage()?.elements ?? []) as ElementRecord[];
    const now = elements.find(({ id }) => id === mark?.elementId);
    if (!mark || !now) return NOT_MARKED;
    const changed = mark.mode === 'new' ? [] : changedFields(mark.before, now);
    return mark.mode === 'update' && !changed.length
      ? UNCHANGED
      : { mark, page: pageId(this.#page.store.page()!), now, changed };
  }

  async #collections(designId: string): Promise<{ name: string; designIds: string[] }[]> {
    const answer = await this.#platform.collections?.list?.();
    return Array.isArray(answer) ? answer.filter(({ designIds }) => designIds.includes(designId)) : [];
  }

  /** Each design is read right before it is written, so that nothing done to it meanwhile is lost. */
  async #changeDesign(id: string, work: Work, plan: Plan, write: boolean): Promise<Plan> {
    const isClosed = !this.#tabs.openDocument(id);
    const stored = isClosed ? await this.#platform.loadDesign?.(id).catch(() => null) : null;
    // It may have been opened meanwhile.
    const design = this.#tabs.openDocument(id) ?? stored;
    if (!design || kindOf(design) !== 'design') return plan;
    const { skipped } = plan;
    if (design.width !== work.mark.width || design.height !== work.mark.height)
      return { ...plan, skipped: { ...skipped, size: skipped.size + design.pages.length } };
    // Another page may have come to the board meanwhile.
    const others = design.pages.map((page) => pageId(page) !== work.page);
    const pages = design.pages.map((page, index) => (others[index] ? changedPage(page, work) : null));
    const count = pages.filter(Boolean).length;
    if (count && write)
      await this.#store({ ...design, pages: pages.map((page, index) => page ?? design.pages[index]!) });
    const without = pages.flatMap((page, index) => (others[index] && !page ? [`page ${index + 1}`] : []));
    const isHere = id === work.mark.designId;
    const missing = [
      ...skipped.missing,
      ...without.map((page) => (isHere ? page : `${page} of “${design.name}”`)),
    ];
    const designs = plan.designs + (count ? 1 : 0);
    const closed = plan.closed + (count && isClosed ? 1 : 0);
    return { ...plan, designs, closed, pages: plan.pages + count, skipped: { ...skipped, missing } };
  }

  async #store(design: OpenDocument): Promise<void> {
    const isOpen = this.#tabs.tabs().some(({ id }) => id === design.id);
    const isSaved = isOpen
      ? await this.#tabs.changePages(design.id!, design.pages)
      : await this.#saving.saveWaiting(design);
    if (!isSaved) throw new Error(`“${design.name}” could not be saved.`);
  }
}
