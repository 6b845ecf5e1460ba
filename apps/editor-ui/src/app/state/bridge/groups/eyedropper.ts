import { signal, type Signal, type WritableSignal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';

/** Taking the whole look of another element up. */
export interface Eyedropping {
  /** The elements that will get the look; null while nobody takes one up. */
  readonly eyedropping: Signal<{ ids: readonly string[] } | null>;
  /** False when nothing is chosen that could take a look. */
  startEyedropper(): boolean;
  stopEyedropper(): void;
  /** Gives the waiting elements the look of this one, as one step, and ends. False when that changes nothing. */
  eyedrop(source: SceneObject | null): boolean;
  /** What was copied before is still there to be pasted. */
  copyLook(source: SceneObject, targets: readonly SceneObject[]): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Eyedropping {}
}

type Own = CanvasBridge & { eyedropping: WritableSignal<{ ids: readonly string[] } | null> };

const operations: Omit<Eyedropping, 'eyedropping'> & ThisType<Own> = {
  startEyedropper() {
    const targets = this.eachTarget();
    if (!targets.length || this.isEditingText() || targets.some(({ locked }) => locked)) return false;
    this.eyedropping.set({ ids: targets.flatMap(({ id }) => id ?? []) });
    return true;
  },
  stopEyedropper() {
    this.eyedropping.set(null);
  },
  eyedrop(source) {
    const ids = this.eyedropping()?.ids ?? [];
    const targets = this.eachTarget().filter(({ id }) => id && ids.includes(id));
    this.stopEyedropper();
    if (!source || !targets.length || targets.includes(source)) return false;
    this.copyLook(source, targets);
    return true;
  },
  copyLook(source, targets) {
    const held = this.styleClipboard();
    if (this.copyStyle(source)) this.pasteStyle(...targets);
    this.styleClipboard.set(held);
  },
};

export const eyedropping: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations, { eyedropping: signal(null) }),
};
