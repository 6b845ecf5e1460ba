import { Component, computed, inject } from '@angular/core';
import { CanvasBridge } from '../../state/bridge/canvas-bridge.ts';
import { LazyScreen } from '../../ui/lazy-screen.component.ts';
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
        (contextmenu)="$event.preventDefault(); $event.stopPropagation()"
      >
        <pellu-lazy-screen [load]="load" />
      </div>
    }
  `,
  styles: `
    .toolbar {
      position: absolute;
      z-index: 2;
      top: var(--space-2);
      left: 50%;
      height: 40px;
      max-width: calc(100% - 2 * var(--space-3));
      translate: -50%;
    }
  `,
})
export class Toolbar {
  readonly #bridge = inject(CanvasBridge);
  protected readonly toolbar = computed(() => {
    const chosen = this.#bridge.selection();
    if (!chosen) return undefined;
    const kind = elementKind(chosen) === 'text' ? 'text' : subjectOf(chosen);
    return kind === 'page' ? undefined : TOOLBARS[kind];
  });
}
