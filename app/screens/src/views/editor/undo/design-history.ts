import type { Page } from '@vantelle/design-format';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { pageId } from '../../../services/open-work/page-ids.ts';
import { DataTexts } from './data-texts.ts';
import { isResize, pageOf, putBack, wayBack, type DesignChange, type DesignThen } from './design-change.ts';
import { snapshotOf } from './snapshot.ts';

export type Way = 'back' | 'forward';

interface Entry {
  /** Counts up with every change. */
  number: number;
  /** The page that takes it back, or repeats it; null for every page. */
  page: string | null;
  /** The entry before it is taken with it. */
  isPart: boolean;
}

/** What was done on a page. */
interface PageEntry extends Entry {
  page: string;
  /** The page's snapshot, as the texts keep it. */
  text: string;
  /** What had been done on the page before. */
  since: number;
}

/** What was done to the design around its pages, or to many of them as a whole. */
interface DesignEntry extends Entry {
  change: DesignChange;
  /** What had been done last on the pages whose content it has changed. */
  done: ReadonlyMap<string, number>;
}

type AnyEntry = PageEntry | DesignEntry;

const isOfDesign = (entry: AnyEntry): entry is DesignEntry => 'change' in entry;

const lengthOf = (texts: Iterable<string>): number => [...texts].reduce((sum, text) => sum + text.length, 0);

/**
 * All that was done to a design, in one list: what changes it adds an entry with what it has replaced. A page takes back the
 * last entry that concerns it, wherever it lies by then; what was done on other pages stays.
 */
export class DesignHistory {
  /** Steps of one page. */
  static readonly MAX_STEPS = 100;
  /** Characters of one page's steps together; generous, since one page can be several million. */
  static readonly MAX_CHARACTERS = 64_000_000;
  /** Changes of the design: deleted pages stay in memory as long as they can come back. */
  static readonly MAX_CHANGES = 50;

  /** The design's pages in their order, as they were seen last. */
  pages: readonly string[] = [];
  readonly #count: () => number;
  #texts = new DataTexts();
  #done: readonly AnyEntry[] = [];
  #undone: readonly AnyEntry[] = [];
  /** Snapshots of the pages as they were shown last: of the one on the board, and of those that have steps. */
  #shown: ReadonlyMap<string, string> = new Map();
  #onBoard = '';
  /** What was done last on each page, however it came back to that. */
  #last: ReadonlyMap<string, number> = new Map();
  /** Pages of a design that was closed: whether they are as they were left will be seen when they are shown. */
  readonly #unsure = new Set<string>();

  /** `count` numbers the entries. */
  constructor(count: () => number) {
    this.#count = count;
  }

  /** Characters of all that is kept. */
  get characters(): number {
    return lengthOf(this.#pageTexts()) + this.#texts.size;
  }
  /** The number of the oldest step of a page; infinite without one. */
  get oldest(): number {
    const steps = [...this.#done, ...this.#undone].filter((entry) => !isOfDesign(entry));
    return Math.min(...steps.map(({ number }) => number));
  }

  /** What a page takes back, or repeats, next. A size that stays lets older steps through, but for those of its own fields. */
  next(way: Way, page: string): AnyEntry | undefined {
    const staying = new Set<string>();
    return this.#list(way).findLast((entry) => {
      if (entry.page !== null && entry.page !== page) return false;
      if (!isOfDesign(entry)) return true;
      const fields = Object.keys(entry.change.fields);
      if (isResize(entry.change) && !this.#isUntouched(entry)) for (const field of fields) staying.add(field);
      return !fields.some((field) => staying.has(field)) && this.#leavesPages(this.#parts(entry)[0]!.change);
    });
  }

  // Pages

  /** The page as it is on the board; null when it isn't known. */
  snapshot(page: string): string | null {
    const text = this.#shown.get(page);
    return text === undefined ? null : this.#texts.restore(text);
  }

  /** A page comes to the board. One that comes back from a closed design otherwise than it was left has no steps any more. */
  show(page: string, snapshot: string): void {
    if (this.#unsure.delete(page) && this.#texts.shorten(snapshot) !== this.#shown.get(page))
      this.#keep((entry) => entry.page !== page);
    this.#onBoard = page;
    this.now(page, snapshot);
    this.#tidy();
  }

  /** No page of the design is on the board. */
  leave(): void {
    this.#onBoard = '';
    this.#tidy();
  }

  /** Says what the page is now, without a step. */
  now(page: string, snapshot: string): void {
    this.#shown = new Map(this.#shown).set(page, this.#texts.shorten(snapshot));
  }

  /** Records a change of the page on the board; false when it is as it was. */
  record(page: string, snapshot: string, isPart: boolean): boolean {
    const before = this.#shown.get(page);
    this.now(page, snapshot);
    if (before === undefined || before === this.#shown.get(page)) return false;
    this.#addText(page, before, isPart);
    return true;
  }

  /** Takes a page's step; answers its snapshot. */
  takeOfPage(way: Way, entry: PageEntry, isPart: boolean): string {
    const { page, text, since, number } = entry;
    this.#move(way, entry, { ...entry, text: this.#shown.get(page) ?? text, isPart });
    this.#shown = new Map(this.#shown).set(page, text);
    this.#last = new Map(this.#last).set(page, way === 'back' ? since : number);
    return this.#texts.restore(text);
  }

  // The design

  /** Records what has changed about the design between two moments; false when it is as it was. */
  change(was: DesignThen, is: DesignThen, isPart: boolean): boolean {
    this.pages = is.document.pages.map(pageId);
    const change = wayBack(was, is);
    if (!change) return false;
    const page = pageOf(change);
    const entry = { number: this.#count(), page, isPart: isPart && page === is.open };
    this.#add({ ...entry, change, done: this.#doneOn(change) }, page ?? is.open);
    return true;
  }

  /** Records what has changed on pages that aren't on the board. Each takes back its own part. */
  changePages(was: OpenDocument, pages: readonly Page[]): void {
    was.pages.forEach((page, place) => {
      const { elements, background, backgroundImage } = page;
      if (elements === pages[place]?.elements) return;
      const scene = {
        objects: elements,
        ...(background && { background }),
        ...(backgroundImage && { backgroundImage }),
      };
      const text = this.#texts.shorten(snapshotOf(scene as never, was));
      this.#addText(pageId(page), text, false);
    });
  }

  /** Takes a change of the design; answers the design as it is then. */
  takeOfDesign(way: Way, entry: DesignEntry, isPart: boolean, now: DesignThen): DesignThen {
    const [taken, ...staying] = this.#parts(entry);
    const then = putBack(now, taken!.change);
    this.pages = then.document.pages.map(pageId);
    const change = wayBack(now, then);
    const page = entry.page && then.open;
    const back = change && { ...entry, page, isPart, change, done: this.#doneOn(change) };
    this.#move(way, entry, back, staying);
    return then;
  }

  /** The design is closed. When it is opened again as it was left, its pages still have their steps. */
  close(): void {
    this.#keep((entry) => !isOfDesign(entry));
    this.leave();
    for (const page of this.#shown.keys()) this.#unsure.add(page);
  }

  /** Names what was done last on a page: a higher number than before says that something was. */
  lastOn(page: string): number {
    return this.#last.get(page) ?? 0;
  }

  /** Remembers this moment; the answer goes back to it. */
  remember(): () => void {
    const done = this.#done;
    const undone = this.#undone;
    const shown = this.#shown;
    const last = this.#last;
    return () => {
      [this.#done, this.#undone, this.#shown, this.#last] = [done, undone, shown, last];
    };
  }

  /** Lets go of data that no step needs, or else of the oldest step of a page. */
  drop(): void {
    const before = this.#texts.size;
    this.#texts.keepFor(this.#pageTexts());
    if (this.#texts.size < before) return;
    const { oldest } = this;
    this.#keep(({ number }) => number !== oldest);
  }

  #list(way: Way): readonly AnyEntry[] {
    return way === 'back' ? this.#done : this.#undone;
  }

  #pageTexts(): string[] {
    const steps = [...this.#done, ...this.#undone].flatMap((entry) => (isOfDesign(entry) ? [] : entry.text));
    return [...steps, ...this.#shown.values()];
  }

  #doneOn({ pages }: DesignChange): Map<string, number> {
    const changed = [...pages].filter(([, then]) => !then || then.elements).map(([id]) => id);
    return new Map(changed.map((id) => [id, this.lastOn(id)]));
  }

  /** Whether no page has been worked on since a change of the design's size. */
  #isUntouched({ done }: DesignEntry): boolean {
    return this.pages.every((page) => this.lastOn(page) === (done.get(page) ?? 0));
  }

  /**
   * What can be taken of a change now, and what stays: pages that were worked on since are left alone, and each takes back its
   * own part after that work.
   */
  #parts(entry: DesignEntry): DesignEntry[] {
    const { change, done } = entry;
    const own = this.pages.filter((page) => done.has(page) && this.lastOn(page) !== done.get(page));
    if (!own.length || isResize(change)) return [entry];
    const part = (page: string | null, fields: object, isIn: (id: string) => boolean): DesignEntry => {
      const pages = new Map([...change.pages].filter(([id]) => isIn(id)));
      return {
        ...entry,
        page,
        change: { ...change, fields: { ...fields }, pages, placed: change.placed.filter(isIn) },
      };
    };
    const rest = part(entry.page, change.fields, (id) => !own.includes(id));
    return [rest, ...own.map((page) => part(page, {}, (id) => id === page))];
  }

  /** Whether a change does something, and doesn't take the last page. */
  #leavesPages({ fields, pages, order, placed }: DesignChange): boolean {
    const isEmpty = !pages.size && !placed.length && !Object.keys(fields).length;
    const stays = this.pages.some((page) => !placed.includes(page));
    return !isEmpty && (stays || order.some((page) => placed.includes(page)));
  }

  #addText(page: string, text: string, isPart: boolean): void {
    const number = this.#count();
    this.#add({ number, page, isPart, text, since: this.lastOn(page) }, page);
    this.#last = new Map(this.#last).set(page, number);
    const steps = this.#done.filter((entry): entry is PageEntry => !isOfDesign(entry) && entry.page === page);
    while (
      steps.length > DesignHistory.MAX_STEPS ||
      lengthOf(steps.map((step) => step.text)) > DesignHistory.MAX_CHARACTERS
    ) {
      const oldest = steps.shift();
      this.#keep((entry) => entry !== oldest);
    }
  }

  /**
   * `at`: the page on which it was done. What was taken back there, or of the design, is never repeated; nor is what was done
   * in a size that was taken back.
   */
  #add(entry: AnyEntry, at: string): void {
    const isOver = ({ page }: AnyEntry): boolean => page === null || page === at;
    const size = this.#undone.find((one) => isOver(one) && isOfDesign(one) && isResize(one.change));
    const since = size?.number ?? Infinity;
    this.#undone = this.#undone.filter((one) => !isOver(one) && one.number < since);
    this.#done = [...this.#done, entry];
    const changes = this.#done.filter(isOfDesign);
    const oldest = changes.length > DesignHistory.MAX_CHANGES ? changes[0] : null;
    this.#keep((one) => one !== oldest);
  }

  /** `staying`: what stays of the entry where it was. */
  #move(way: Way, entry: AnyEntry, back: AnyEntry | null, staying: readonly AnyEntry[] = []): void {
    const without = this.#list(way).flatMap((one) => (one === entry ? staying : one));
    const other = [...this.#list(way === 'back' ? 'forward' : 'back'), ...(back ? [back] : [])];
    [this.#done, this.#undone] = way === 'back' ? [without, other] : [other, without];
  }

  /** Keeps only these entries. Pages that can never come back take theirs with them. */
  #keep(isKept: (entry: AnyEntry) => boolean): void {
    const all = [...this.#done, ...this.#undone].filter(isKept);
    const pages = new Set([
      ...this.pages,
      ...all.filter(isOfDesign).flatMap(({ change }) => [...change.pages.keys()]),
    ]);
    const stays = (entry: AnyEntry): boolean =>
      isKept(entry) && (entry.page === null || pages.has(entry.page));
    [this.#done, this.#undone] = [this.#done.filter(stays), this.#undone.filter(stays)];
    this.#tidy();
  }

  #tidy(): void {
    const pages = new Set([...this.#done, ...this.#undone].map(({ page }) => page));
    this.#shown = new Map([...this.#shown].filter(([page]) => page === this.#onBoard || pages.has(page)));
  }
}
