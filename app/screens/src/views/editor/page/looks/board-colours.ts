import { inject, Injectable } from '@angular/core';
import type { PageColours } from '../../../../controls/colour/page-colours.ts';
import { OpenPage } from '../open-page.ts';
import { storedPalette } from '../paint/element-colours.ts';
import { Recolouring } from './recolouring.ts';

/** A design can have more colours than anybody looks through. */
const MOST_COLOURS = 24;

/** What the shared colour controls ask of the board. */
@Injectable({ providedIn: 'root' })
export class BoardColours implements PageColours {
  readonly #page = inject(OpenPage);
  readonly #recolouring = inject(Recolouring);

  surfaces(): ReturnType<PageColours['surfaces']> {
    const { canvas } = this.#page;
    return canvas ? { drawing: canvas.lowerCanvasEl, handles: canvas.upperCanvasEl } : null;
  }

  designColours(): readonly string[] {
    // They are counted anew when a change is recorded, not while a slider is being dragged.
    this.#page.historyStep();
    const { store } = this.#page;
    const { pages = [] } = store.document() ?? {};
    const others = pages.filter((_page, index) => index !== store.pageIndex());
    return [...new Set([...this.#recolouring.palette(), ...storedPalette(others)])].slice(0, MOST_COLOURS);
  }
}
