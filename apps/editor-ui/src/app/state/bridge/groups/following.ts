import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { clamp } from '../../../ui/rounding.ts';

/** Texts that repeat another one. */
export interface Following {
  /**
   * Lets the chosen text repeat the words, the font and the place of another one, at its own size in per cent and with
   * its own colours; an empty id ends that, and the text stays where it is.
   */
  setFollow(patch: { leaderId?: string; percent?: number }, commit?: boolean): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Following {}
}

const operations: Following & ThisType<CanvasBridge> = {
  setFollow({ leaderId, percent }, commit = true) {
    const text = this.activeObject();
    if (text?.qtvElementType !== 'text') return;
    if (leaderId !== undefined) text.set({ qtvFlowObjectId: leaderId || undefined });
    if (percent !== undefined) text.set({ qtvFlowObjectPercent: clamp(percent, 0, 200) });
    if (text.qtvFlowObjectId) this.find(text.qtvFlowObjectId)?.qtvUpdateFlowObject();
    this.afterStyle(text, commit);
  },
};

export const following: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
