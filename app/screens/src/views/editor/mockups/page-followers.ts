import { effect, inject, Injectable, untracked } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../page/open-page.ts';
import { mockupData } from './mockup-data.ts';
import { MockupDesigns } from './mockup-designs.ts';
import { MockupElements } from './mockup-elements.ts';
import { PageDesigns } from './page-designs.ts';

/** Nobody waits for a mockup between two changes. */
const PAUSE = 500;

/**
 * Draws mockups that show their own page again when that has changed. What they show belongs to the step that changed the
 * page: it is taken back with it.
 */
@Injectable({ providedIn: 'root' })
export class PageFollowers {
  readonly #page = inject(OpenPage);
  readonly #designs = inject(MockupDesigns);
  readonly #elements = inject(MockupElements);
  readonly #pageDesigns = inject(PageDesigns);
  #timer?: ReturnType<typeof setTimeout>;

  constructor() {
    this.#page.onPageShown(() => this.#note());
    this.#page.onCatchUp(() => this.#catchUp());
    this.#note();
    effect(() => {
      this.#page.historyStep();
      untracked(() => this.#lookLater());
    });
  }

  /** A page that has just come is as its mockups show it. */
  #note(): void {
    for (const { design } of this.#followers())
      if (this.#pageDesigns.isShownBy(design) === undefined) this.#pageDesigns.note(design);
  }

  #followers(): { element: SceneObject; design: string }[] {
    return this.#page.pageElements().flatMap((element) => {
      const { ownPage, design } = mockupData(element) ?? {};
      return ownPage && design ? [{ element, design }] : [];
    });
  }

  #lookLater(): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => void this.#look(), PAUSE);
  }

  /** Draws at once what the pause still holds back, after what is being drawn. */
  #catchUp(): Promise<void> | null {
    const { underWay } = this.#elements;
    if (!underWay && !this.#late().length) return null;
    clearTimeout(this.#timer);
    return Promise.resolve(underWay).then(() => this.#look(true));
  }

  /** Typing puts a drawing off, unless somebody waits for it. */
  #isBusy(isAwaited: boolean): boolean {
    return !!this.#page.canvas?._currentTransform || (!isAwaited && this.#page.isEditingText());
  }

  #late(): { element: SceneObject; design: string }[] {
    const late = this.#followers().filter(({ design }) => !this.#pageDesigns.isShownBy(design));
    return late.length && this.#pageDesigns.live() ? late : [];
  }

  async #look(isAwaited = false): Promise<void> {
    if (!this.#late().length) return;
    if (this.#isBusy(isAwaited)) return this.#lookLater();
    await this.#elements.run('Drawing the page…', async () => {
      // What came before may have drawn it.
      const late = this.#late();
      if (!late.length) return;
      const design = await this.#designs.storePage();
      for (const { element } of late) await this.#follow(element.id!, design, isAwaited);
    });
  }

  async #follow(id: string, design: string, isAwaited: boolean): Promise<void> {
    if (mockupData(this.#page.find(id))?.design === design) return;
    await this.#elements.redraw(id, { design }, (put) => {
      // What has changed meanwhile brings the next drawing.
      if (this.#isBusy(isAwaited) || !this.#pageDesigns.isShownBy(design)) return this.#lookLater();
      // The words that were typed until now are the step that it follows.
      if (this.#page.isEditingText()) this.#page.commit();
      this.#page.asPartOfLastStep(put);
    });
  }
}
