import { computed, effect, inject, Injectable, Injector, signal, untracked } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import type { Services } from '../../../services/host/services.ts';
import type { InspectorPanel } from './inspector-panel.ts';
import { elementKind } from './subject.ts';

/**
 * Which panel stands in place of the overview. A wish outlives what it can't have now: it is fulfilled as soon as an
 * element of the same kind is chosen that can take the panel.
 */
@Injectable({ providedIn: 'root' })
export class FocusPanel {
  /** Everything that can be changed, in the overview's order. The workspace brings it, since panels open others. */
  readonly panels = signal<readonly InspectorPanel[]>([]);

  readonly #page = inject(OpenPage);
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);
  readonly #wanted = signal<{ subject: string; key: string } | null>(null);
  #keysTo: string | null = null;
  readonly #kind = computed(() => elementKind(this.#page.selection()));

  /** The panel that is open; null while the overview shows. */
  readonly panel = computed(() => {
    const wanted = this.#wanted();
    const panel = wanted && this.find(wanted.subject, wanted.key);
    return panel && this.allowed(panel) ? panel : null;
  });

  constructor() {
    effect(() => {
      this.#page.restored();
      const kind = this.#kind();
      // Undo empties the selection for a moment and chooses the same elements again.
      if (!this.#page.isRestoring && untracked(this.#wanted)?.subject !== kind) this.#wanted.set(null);
    });
  }

  find(subject: string, key: string): InspectorPanel | undefined {
    return this.panels().find((panel) => panel.subject === subject && panel.key === key);
  }

  /** Whether what is chosen can take the panel now. */
  allowed(panel: InspectorPanel): boolean {
    const chosen = this.#page.selection();
    if (!chosen || panel.subject !== this.#kind() || (chosen.count > 1 && !panel.several)) return false;
    return panel.allowed?.(chosen, this.#get) ?? true;
  }

  isOpen(subject: InspectorPanel['subject'], key: string): boolean {
    const open = this.panel();
    return open?.subject === subject && open.key === key;
  }

  open(subject: InspectorPanel['subject'], key: string): void {
    this.#noteKeys();
    this.#wanted.set({ subject, key });
  }

  /** Closes the panel when it is the open one, else opens it. */
  toggle(subject: InspectorPanel['subject'], key: string): void {
    if (this.isOpen(subject, key)) this.back();
    else this.open(subject, key);
  }

  /** Escape leads out of the open panel, before it lets go of what is chosen; false without one. */
  escape(): boolean {
    if (!this.panel()) return false;
    this.back();
    return true;
  }

  /** Shows the overview again. */
  back(): void {
    this.#noteKeys(this.panel()?.key);
    this.#wanted.set(null);
  }

  /** Where the keyboard goes on, once: what it was on goes with the view that another one replaces. */
  takeKeysTo(): string | null {
    const selector = this.#keysTo;
    this.#keysTo = null;
    return selector;
  }

  #noteKeys(row?: string): void {
    const isInside = document.activeElement?.matches('[data-inspector] :focus-visible') ?? false;
    this.#keysTo = isInside ? (row ? `[data-row=${row}]` : '.back') : null;
  }
}
