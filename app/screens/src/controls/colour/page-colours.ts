import { InjectionToken } from '@angular/core';
import { hex } from './colour.ts';

/** What the shared controls use of the open page. */
export interface PageColours {
  /** The open page's canvases: its drawing, and the one above it that shows the selection's handles. */
  surfaces(): { drawing: HTMLCanvasElement; handles: HTMLCanvasElement } | null;
  /** The colours used in the open design, as #rrggbb. */
  designColours(): readonly string[];
}

/** Provided by the workspace of the editor; controls on other screens do without. */
export const PAGE_COLOURS = new InjectionToken<PageColours>('PAGE_COLOURS');

/** Colours without a page, for tests and the gallery. */
export class FakePageColours implements PageColours {
  colours: string[] = [];
  canvases: ReturnType<PageColours['surfaces']> = null;

  surfaces(): ReturnType<PageColours['surfaces']> {
    return this.canvases;
  }

  designColours(): readonly string[] {
    return this.colours.flatMap((colour) => hex(colour) ?? []);
  }
}
