import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../page/open-page.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { elementKind, subjectOf } from '../inspector/subject.ts';
import { TOOLBARS } from './toolbars.ts';

/** The bar above the page: what people change first about what they have chosen. */
@Component({
  selector: 'pellu-toolbar',
  imports: [LazyScreen],
  template: `
    @if (toolbar(); as load) {
      <div
        class="toolbar floating"
        (pointerdown)="$event.stopPropagation()"
        (mousedown)="keepTyping($event)"
        (contextmenu)="$event.preventDefault(); $event.stopPropagation()"
      >
        <pellu-lazy-screen [load]="load" />
      </div>
    }
  `,
  host: { 'data-region': '' },
  styles: `
    :host {
      position: absolute;
      z-index: 2;
      inset: calc(var(--space-2) + var(--rulers, 0px)) var(--space-3) auto;
      display: flex;
      justify-content: center;
      container: toolbar / inline-size;
      pointer-events: none;
    }
    .toolbar {
      height: 40px;
      max-width: 100%;
      padding: 0 5px;
      overflow: auto hidden;
      pointer-events: auto;
      scrollbar-width: none;
    }
  `,
})
export class Toolbar {
  readonly #page = inject(OpenPage);
  protected readonly toolbar = computed(() => {
    const chosen = this.#page.selection();
    if (!chosen) return undefined;
    const kind = elementKind(chosen) === 'text' ? 'text' : subjectOf(chosen);
    return kind === 'page' ? undefined : TOOLBARS[kind];
  });

  /** A press on a button leaves the keyboard with the text that is being typed. */
  protected keepTyping(event: Event): void {
    if (this.#page.isEditingText() && !(event.target as Element).closest('input, select'))
      event.preventDefault();
  }
}
