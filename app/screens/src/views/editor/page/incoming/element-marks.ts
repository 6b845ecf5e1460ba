import { inject, Injectable, signal } from '@angular/core';
import type { ElementRecord } from '@vantelle/canvas-engine';
import { shownSize, type Size } from '@vantelle/design-format';
import { OpenPage } from '../open-page.ts';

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
  /** The same in the pixels that people read. */
  shown: Size;
  before: ElementRecord;
  /** What else was on its page. */
  others: readonly ElementRecord[];
}

/** What the person marks for repeating it on other pages. */
@Injectable({ providedIn: 'root' })
export class ElementMarks {
  readonly #page = inject(OpenPage);
  readonly #marks = signal<ReadonlyMap<string, ElementMark>>(new Map());

  /** The mark of the one chosen element; null without one. */
  elementMark(): ElementMark | null {
    return this.#marks().get(this.#key() ?? '') ?? null;
  }

  /** False when there isn't exactly one element to mark. */
  markElement(mode: ElementMark['mode']): boolean {
    const { store } = this.#page;
    const key = this.#key();
    const design = store.document();
    const elementId = this.#page.selection()?.id;
    const elements = (this.#page.serialisePage()?.elements ?? []) as ElementRecord[];
    const index = elements.findIndex(({ id }) => id === elementId);
    if (!key || !design?.id || !elementId || index < 0) return false;
    const { width, height } = design;
    const size = { width, height, shown: shownSize(design) };
    const mark = { mode, designId: design.id, elementId, index, count: elements.length, ...size };
    const before = structuredClone(elements[index]!);
    const others = elements.toSpliced(index, 1);
    this.#marks.update((marks) => new Map([...marks, [key, { ...mark, before, others }]]));
    return true;
  }

  forgetMark(): void {
    const key = this.#key();
    this.#marks.update((marks) => new Map([...marks].filter(([marked]) => marked !== key)));
  }

  #key(): string | null {
    const design = this.#page.store.document();
    const chosen = this.#page.selection();
    return design?.id && chosen?.count === 1 && chosen.id ? `${design.id}#${chosen.id}` : null;
  }
}
