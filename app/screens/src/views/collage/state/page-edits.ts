import { inject, Injectable } from '@angular/core';
import {
  addPage,
  goToPage,
  movePage,
  pagesOf,
  removePage,
  setPageMotion,
  type PageMotion,
} from '@vantelle/design-format/collage/index';
import { CollageStudio } from './collage-studio.ts';

/** What can be done with the pages of the collage; each change is one step. */
@Injectable({ providedIn: 'root' })
export class CollagePageEdits {
  readonly #studio = inject(CollageStudio);

  goToPage(id: string): boolean {
    this.#studio.note.set('');
    return this.#leaving(() => this.#studio.work.visit((project) => goToPage(project, id)));
  }

  /** Adds a page after the one that shows: a copy of it, or an empty one with its look and frames. */
  addPage({ copy = false } = {}): boolean {
    const { newId } = this.#studio;
    return this.#leaving(() => this.#studio.apply((project) => addPage(project, newId, { copy })));
  }

  removePage(id: string): boolean {
    return this.#leaving(() =>
      this.#studio.apply((project) => removePage(project, id), 'A collage keeps at least one page.'),
    );
  }

  movePage(id: string, step: -1 | 1): boolean {
    return this.#studio.apply((project) => movePage(project, id, step));
  }

  setPageMotion(id: string, motion: Partial<PageMotion>): boolean {
    return this.#studio.apply((project) => setPageMotion(project, id, motion));
  }

  /** Every page plays like this. */
  motionForAll(motion: PageMotion): boolean {
    return this.#studio.apply((project) =>
      pagesOf(project).reduce((next, { id }) => setPageMotion(next, id, motion), project),
    );
  }

  /** What is being typed or dragged belongs to the page that it began on. */
  #leaving(change: () => boolean): boolean {
    this.#studio.work.finish();
    return change();
  }
}
