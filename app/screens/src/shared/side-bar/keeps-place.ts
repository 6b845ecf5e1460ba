import { afterRenderEffect, computed, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';
import { PanelHead } from '../../controls/panels/panel-head.ts';

/**
 * `<div [pelluKeepsPlace]="places" [place]="tab">` scrolls to where it was when it last showed this `place`. A level that
 * is opened inside begins at its top, and the way back leads to where it was opened; a panel that was closed in one begins
 * at its top again.
 */
@Directive({ selector: '[pelluKeepsPlace]', host: { '(scroll)': 'keep()' } })
export class KeepsPlace {
  readonly places = input.required<Map<string, number>>({ alias: 'pelluKeepsPlace' });
  readonly place = input.required<string>();
  readonly #area = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #head = inject(PanelHead);
  readonly #level = computed(() => this.#head.current());
  #wanted = 0;
  readonly #growth = new MutationObserver(() => this.#goOn());

  constructor() {
    let isDown = false;
    afterRenderEffect(() => {
      isDown = this.#level() !== null;
      this.#wanted = isDown ? 0 : (this.places().get(this.place()) ?? 0);
      this.#growth.observe(this.#area, { childList: true, subtree: true });
      this.#goOn();
    });
    this.#area.addEventListener('wheel', () => this.#growth.disconnect(), { passive: true });
    inject(DestroyRef).onDestroy(() => {
      this.#growth.disconnect();
      if (isDown) this.places().delete(this.place());
    });
  }

  protected keep(): void {
    if (!this.#head.current()) this.places().set(this.place(), this.#area.scrollTop);
  }

  /** What is loaded later makes the area longer: it is waited for until it reaches that far. */
  #goOn(): void {
    this.#area.scrollTop = this.#wanted;
    if (this.#area.scrollTop >= Math.floor(this.#wanted)) this.#growth.disconnect();
  }
}
