import type { CanvasBridgeUse } from '../../../ui/canvas-bridge-use.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { storedPalette } from '../element-colours.ts';

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Pick<CanvasBridgeUse, 'surfaces' | 'designColours'> {}
}

/** A design can have more colours than anybody looks through. */
const MOST_COLOURS = 24;

/** What the shared colour controls ask of the board. */
const operations: Pick<CanvasBridgeUse, 'surfaces' | 'designColours'> & ThisType<CanvasBridge> = {
  surfaces() {
    const { canvas } = this;
    return canvas ? { drawing: canvas.lowerCanvasEl, handles: canvas.upperCanvasEl } : null;
  },
  designColours() {
    // They are counted anew when a change is recorded, not while a slider is being dragged.
    this.historyStep();
    const { pages = [] } = this.store.document() ?? {};
    const others = pages.filter((_page, index) => index !== this.store.pageIndex());
    return [...new Set([...this.palette(), ...storedPalette(others)])].slice(0, MOST_COLOURS);
  },
};

export const controls: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
