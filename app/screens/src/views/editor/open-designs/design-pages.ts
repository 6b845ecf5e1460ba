import { inject, Injectable } from '@angular/core';
import { AppDialogs } from '../../../services/window/app-dialogs.ts';
import { OpenPage } from '../page/open-page.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { DesignTabs } from './design-tabs.ts';
import { PageNotes } from './page-notes.ts';

/** Which pages to delete, seen from the open one. */
export type PageChoice = 'this' | 'after' | 'before';

/** What the page bar does with the pages of the open design. */
@Injectable({ providedIn: 'root' })
export class DesignPages {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #tabs = inject(DesignTabs);
  readonly #notes = inject(PageNotes);
  readonly #dialogs = inject(AppDialogs);

  /**
   * Adds a blank page after the open one, or a copy of it, and opens it; undo takes it back. What is still being drawn for
   * the open page gets its place there first.
   */
  addPage(copy = false): void {
    const late = this.#page.catchUp();
    if (late) void this.#page.whenHere(late, () => this.#page.changeDesign((store) => store.addPage(copy)));
    else this.#page.changeDesign((store) => store.addPage(copy));
  }

  /** Goes to the page whose number was typed; text that begins with no number leads nowhere. */
  jumpToPage(typed: string): void {
    const number = parseInt(typed.trim(), 10);
    const count = this.#store.pageCount();
    if (!Number.isNaN(number) && count) this.#tabs.goToPage(Math.min(Math.max(number, 1), count) - 1);
  }

  /** Deletes pages, asking first when that is more than one; undo brings them back. */
  async deletePages(choice: PageChoice): Promise<void> {
    const open = this.#store.pageIndex();
    const ranges = { this: [open, open + 1], after: [open + 1, this.#store.pageCount()], before: [0, open] };
    const [start, end] = ranges[choice] as [number, number];
    if (end - start > 1 && !(await this.#mayDelete(end - start, choice))) return;
    const before = this.#store.pageCount();
    this.#page.changeDesign((store) => store.deletePages(start, end));
    const count = before - this.#store.pageCount();
    if (count === 1) this.#notes.say(`Page ${start + 1} deleted`);
    else if (count) this.#notes.say(`Pages ${start + 1}–${start + count} deleted`);
  }

  #mayDelete(count: number, choice: PageChoice): Promise<boolean> {
    return this.#dialogs.confirm({
      title: 'Delete pages',
      message: `Delete ${count} pages ${choice} this one?`,
      detail: 'Undo brings them back.',
      ok: `Delete ${count} pages`,
      danger: true,
    });
  }
}
