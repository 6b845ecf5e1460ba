import type { CanvasBridgeUse } from '../../../ui/canvas-bridge-use.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Pick<CanvasBridgeUse, 'surfaces' | 'designColours'> {}
}

/** What the shared colour controls ask of the board. */
const operations: Pick<CanvasBridgeUse, 'surfaces' | 'designColours'> & ThisType<CanvasBridge> = {
  surfaces() {
    const { canvas } = this;
    return canvas ? { drawing: canvas.lowerCanvasEl, handles: canvas.upperCanvasEl } : null;
  },
  designColours() {
    // They are counted anew when a change is recorded, not while a slider is being dragged.
    this.historyStep();
    return this.palette();
  },
};

export const controls: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
