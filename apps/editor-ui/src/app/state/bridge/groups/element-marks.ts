import { signal, type Signal } from '@angular/core';
import type { ElementRecord } from '@vantelle/canvas-engine';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';

/** An element as it was when the person marked it, for repeating on other pages what is done to it from then on. */
export interface ElementMark {
  /** "update": the same element there gets its changes; "new": it is copied there. */
  mode: 'update' | 'new';
  designId: string;
  elementId: string;
  /** Its place in the stack of its page, and how many elements that had. */
  index: number;
  count: number;
  /** The size of the page. */
  width: number;
  height: number;
  before: ElementRecord;
}

export interface ElementMarks {
  /** The mark of the one chosen element; null without one. */
  elementMark(): ElementMark | null;
  /** False when there isn't exactly one element to mark. */
  markElement(mode: ElementMark['mode']): boolean;
  forgetMark(): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends ElementMarks {}
}

type Marks = ReadonlyMap<string, ElementMark>;

const marks = new WeakMap<
  CanvasBridge,
  { all: Signal<Marks>; change(change: (marks: Map<string, ElementMark>) => void): void }
>();

function keyOf(bridge: CanvasBridge): string | null {
  const [design, chosen] = [bridge.store.document(), bridge.selection()];
  return design?.id && chosen?.count === 1 && chosen.id ? `${design.id}#${chosen.id}` : null;
}

const operations: ElementMarks & ThisType<CanvasBridge> = {
  elementMark() {
    return (
      marks
        .get(this)!
        .all()
        .get(keyOf(this) ?? '') ?? null
    );
  },
  markElement(mode) {
    const [key, design, elementId] = [keyOf(this), this.store.document(), this.selection()?.id];
    const elements = (this.serialisePage()?.elements ?? []) as ElementRecord[];
    const index = elements.findIndex(({ id }) => id === elementId);
    if (!key || !design?.id || !elementId || index < 0) return false;
    const { width, height } = design;
    const mark = { mode, designId: design.id, elementId, index, count: elements.length, width, height };
    marks.get(this)!.change((all) => all.set(key, { ...mark, before: structuredClone(elements[index]!) }));
    return true;
  },
  forgetMark() {
    marks.get(this)!.change((all) => all.delete(keyOf(this) ?? ''));
  },
};

export const elementMarking: BridgeGroup = {
  install(bridge) {
    const all = signal<Marks>(new Map());
    const change = (edit: (marks: Map<string, ElementMark>) => void): void =>
      all.update((before) => {
        const after = new Map(before);
        edit(after);
        return after;
      });
    marks.set(bridge, { all, change });
    Object.assign(bridge, operations);
  },
};
