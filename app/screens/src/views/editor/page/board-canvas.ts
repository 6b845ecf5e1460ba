import { inject, Injectable } from '@angular/core';
import { mongoObjectId, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import type { Canvas as CanvasEngine } from '@vantelle/canvas-engine/canvas';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { PageAnswers } from './page-answers.ts';

/** The print area that some designs carry is drawn above the page; nobody counts or chooses it. */
const PRINT_AREA = 'printAreaRect';

/** The canvas of the board with the elements on it, and who is told when it comes and goes. */
@Injectable({ providedIn: 'root' })
export class BoardCanvas {
  readonly #store = inject(DesignStore);

  /** The live canvas and its engine; absent before the first page is drawn, when every operation does nothing. */
  canvas?: SceneCanvas;
  engine?: CanvasEngine;

  /** The store's token of the page that was drawn last, also while undo reloads it; null while another one is on its way. */
  drawnPage: string | null = null;
  /** The page is being made anew by undo or redo. */
  isReloading = false;
  /** Answers about the page as a whole: whoever looks at each element to find one asks here. */
  readonly answers = new PageAnswers();
  /** They are called with a canvas that has come, with one on which another page stands, and before a page leaves. */
  readonly attachHooks = new Set<(canvas: SceneCanvas) => void>();
  readonly shownHooks = new Set<(canvas: SceneCanvas) => void>();
  readonly leavingHooks = new Set<() => void>();

  /** Lets everything be finished that is being made on the page and isn't there yet. */
  finishMaking(): void {
    for (const hook of this.leavingHooks) hook();
  }

  /** `drawnPage` once that page stands on the board whole; null while it is being drawn, or reloaded by undo. */
  get shownPage(): string | null {
    return this.isReloading || !this.isDrawn ? null : this.drawnPage;
  }

  /** Whether the canvas has the open page, as it is or as it was before undo. */
  get isDrawn(): boolean {
    return this.drawnPage === this.#store.pageToken() && this.drawnPage !== null;
  }

  /** The page's elements, bottom first, without the helpers that the editor draws on the canvas. */
  elements(): SceneObject[] {
    if (!this.canvas || this.drawnPage === null) return [];
    const { canvas } = this;
    return this.answers
      .ask('elements', canvas, () =>
        canvas.getObjects().filter(({ excludeFromExport, id }) => !excludeFromExport && id !== PRINT_AREA),
      )
      .slice();
  }

  /** Every element gets an id that no other on the page has. The first of two keeps it: links lead to that one. */
  ownIds(): void {
    const taken = new Set<string>();
    for (const element of this.elements()) {
      if (!element.id || taken.has(element.id)) element.id = mongoObjectId();
      taken.add(element.id);
    }
  }
}
