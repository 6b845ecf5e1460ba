import { InjectionToken } from '@angular/core';
import { hex } from './colour.ts';

/** What the shared controls use of the canvas bridge. */
export interface CanvasBridgeUse {
  /** The open page's canvases: its drawing, and the one above it that shows the selection's handles. */
  surfaces(): { drawing: HTMLCanvasElement; handles: HTMLCanvasElement } | null;
  /** The colours used in the open design, as #rrggbb. */
  designColours(): readonly string[];
}

/** Provided by the workspace of the editor; controls on other screens do without. */
export const CANVAS_BRIDGE = new InjectionToken<CanvasBridgeUse>('CanvasBridge');

/** A canvas bridge without a canvas, for tests and the gallery. */
export class FakeCanvasBridge implements CanvasBridgeUse {
  colours: string[] = [];
  canvases: ReturnType<CanvasBridgeUse['surfaces']> = null;

  surfaces(): ReturnType<CanvasBridgeUse['surfaces']> {
    return this.canvases;
  }

  designColours(): readonly string[] {
    return this.colours.flatMap((colour) => hex(colour) ?? []);
  }
}
