import type { SceneObject } from '@vantelle/canvas-engine';
import type { BridgeGroup } from '../bridge-groups.ts';
import { adjustedFilters, type Adjustments, adjustmentsRecord, readAdjustments } from '../adjustments.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { filterable, filterForBoard, setFilters } from '../picture-filtering.ts';

/** A change of some adjustments; the others stay. */
export type AdjustmentsChange = Partial<Omit<Adjustments, 'tint' | 'outline' | 'blend' | 'other'>> & {
  tint?: Partial<Adjustments['tint']>;
  outline?: Partial<Adjustments['outline']>;
};

/** Light and colours of a picture: of the one that is handed over, or of the chosen one. */
export interface Adjusting {
  setAdjustments(change: AdjustmentsChange, commit?: boolean, element?: SceneObject | null): void;
  /** Takes all of them off. What lies over the picture keeps its settings, and other filters stay. */
  resetAdjustments(): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Adjusting {}
}

declare module '../selection-model.ts' {
  interface SelectionModel {
    /** Nothing for a clip, and for anything that is no picture. */
    adjustments?: Adjustments;
  }
}

const operations: Adjusting & ThisType<CanvasBridge> = {
  setAdjustments(change, commit = true, given) {
    const picture = filterable(given ?? this.activeObject());
    if (!picture) return;
    const before = readAdjustments(picture);
    const now: Adjustments = {
      ...before,
      ...change,
      tint: { ...before.tint, ...change.tint },
      outline: { ...before.outline, ...change.outline },
    };
    picture.qtvStyles = { ...picture.qtvStyles, ...adjustmentsRecord(now) };
    setFilters(this, picture, adjustedFilters(picture.filters, now), commit);
  },
  resetAdjustments() {
    const none = { brightness: 0, contrast: 0, saturation: 0, hue: 0, blur: 0, noise: 0, sepia: false };
    this.setAdjustments({ ...none, tint: { on: false }, outline: { on: false } });
  },
};

export const adjusting: BridgeGroup = {
  install(bridge) {
    filterForBoard();
    Object.assign(bridge, operations);
  },
  read: (_bridge, element) => {
    const picture = filterable(element);
    return picture ? { adjustments: readAdjustments(picture) } : {};
  },
};
