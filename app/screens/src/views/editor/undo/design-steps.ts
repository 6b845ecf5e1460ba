import type { Page } from '@vantelle/design-format';
import type { DesignStore } from '../../../services/open-work/design-store.ts';
import { layoutOf, type DesignLayout } from '../../../services/open-work/page-edits.ts';
import { nextMoment, PageSteps } from './page-steps.ts';

interface PageThen {
  steps: PageSteps;
  /** What had been done to it last. */
  change: number;
  page: Page;
}

/** The design as it is at one moment. */
interface Moment {
  layout: DesignLayout;
  pages: readonly PageThen[];
  open: PageSteps;
}

interface StepKind {
  /** Only the page that it opened takes it back, and only while nothing else is left to undo there. */
  isOfPage: boolean;
  /** It has changed what is on the pages: it goes back only while that is all as it was. */
  isSized: boolean;
}

/** The design before it was changed as a whole, or before that was taken back. */
interface Step extends Moment, StepKind {
  time: number;
  /** The page that was open afterwards, and what had been done to it last. */
  next: PageSteps;
  nextChange: number;
}

/** Deleted pages stay in memory as long as they can come back. */
const MAX_STEPS = 50;

const isSameOrder = (one: Moment, other: Moment): boolean =>
  one.pages.length === other.pages.length &&
  one.pages.every(({ steps }, index) => steps === other.pages[index]!.steps);

const isSameLayout = (one: Moment, other: Moment): boolean =>
  JSON.stringify(one.layout) === JSON.stringify(other.layout);

/** What undo can take back in one design: the steps of each page, and changes of the design as a whole, such as its size. */
export class DesignSteps {
  readonly #store: DesignStore;
  #pages: PageSteps[] = [];
  #past: Step[] = [];
  #future: Step[] = [];

  constructor(store: DesignStore) {
    this.#store = store;
  }

  /** When the change of the design was made that the open page can take back; 0 without one. */
  get done(): number {
    return this.#timeOf(this.#past.at(-1));
  }
  /** When the change was taken back that the open page can repeat; 0 without one. */
  get undone(): number {
    return this.#timeOf(this.#future.at(-1));
  }

  /** The steps of the open page. */
  open(): PageSteps {
    const pages = this.#store.document()?.pages ?? [];
    const isKnown = pages.some(({ elements }, index) => this.#pages[index]?.stored === elements);
    if (pages.length !== this.#pages.length) this.#begin(pages);
    else if (!isKnown) this.#comeBack(pages);
    return this.#pages[this.#store.pageIndex()] ?? new PageSteps();
  }

  /** Changes the design as a whole, as one step. */
  change(edit: () => void, isOfPage = false): void {
    const before = this.#now();
    edit();
    const isSized = this.#follow(before);
    const after = this.#now();
    if (!isSized && isSameOrder(before, after) && isSameLayout(before, after)) return;
    this.#past = [...this.#past, this.#step(before, { isOfPage, isSized })].slice(-MAX_STEPS);
    this.forgetUndone();
  }

  back(): void {
    this.#swap(this.#past, this.#future);
  }

  forward(): void {
    this.#swap(this.#future, this.#past);
  }

  /** Something else was done: what was taken back is never repeated, nor what was done in a size that was taken back. */
  forgetUndone(): void {
    if (this.#future.some(({ isSized }) => isSized)) for (const page of this.#pages) page.forgetUndone();
    this.#future = [];
  }

  /** The design is closed: its pages may come back. */
  close(): void {
    for (const page of this.#pages) page.stored = null;
    this.#past = this.#future = [];
  }

  #begin(pages: readonly Page[]): void {
    this.#pages = pages.map(({ elements }) => new PageSteps(elements));
    this.#past = this.#future = [];
  }

  /** The design was opened again, or another version of it has taken its place. */
  #comeBack(pages: readonly Page[]): void {
    this.#pages.forEach((steps, index) => steps.comeBack(pages[index]!.elements));
    this.#past = this.#future = [];
  }

  #now(): Moment {
    const open = this.open();
    const document = this.#store.document()!;
    const pages = document.pages.map((page, index) => {
      const steps = this.#pages[index]!;
      return { steps, change: steps.change, page };
    });
    return { layout: layoutOf(document), pages, open };
  }

  /** Finds the steps of each page in its new place. Whether all pages have other content, as in another size. */
  #follow({ pages: before }: Moment): boolean {
    const { pages } = this.#store.document()!;
    const known = new Map(before.map(({ page, steps }) => [page.elements, steps]));
    const isSized = !pages.some(({ elements }) => known.has(elements));
    if (isSized) this.#takeOver(before, pages);
    else this.#pages = pages.map(({ elements }) => known.get(elements) ?? new PageSteps(elements));
    return isSized;
  }

  /** Other content in the same places is nothing that a page could take back by itself. */
  #takeOver(before: readonly PageThen[], pages: readonly Page[]): void {
    before.forEach(({ steps, page }, index) => {
      if (steps.stored === page.elements) steps.stored = pages[index]!.elements;
    });
  }

  #step(before: Moment, { isOfPage, isSized }: StepKind): Step {
    const next = this.open();
    return { ...before, isOfPage, isSized, time: nextMoment(), next, nextChange: next.change };
  }

  #timeOf(step: Step | undefined): number {
    if (!step) return 0;
    const open = this.open();
    const isThere = !step.isOfPage || (open === step.next && open.change === step.nextChange);
    const isUntouched = !step.isSized || step.pages.every(({ steps, change }) => steps.change === change);
    return isThere && isUntouched ? step.time : 0;
  }

  #swap(from: Step[], to: Step[]): void {
    const then = from.pop()!;
    const now = this.#now();
    const here = new Map(now.pages.map(({ steps, page }) => [steps, page]));
    const pages = then.pages.map(({ steps, page }) => {
      const present = here.get(steps) ?? page;
      const { elements, background, backgroundImage } = then.isSized ? page : present;
      return { ...present, elements, background, backgroundImage };
    });
    const stays = now.open !== then.next && then.pages.some(({ steps }) => steps === now.open);
    const open = stays ? now.open : then.open;
    this.#pages = then.pages.map(({ steps }) => steps);
    this.#store.arrange(then.layout, pages, this.#pages.indexOf(open));
    if (then.isSized) this.#takeOver(now.pages, pages);
    to.push(this.#step(now, then));
  }
}
