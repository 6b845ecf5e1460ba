import { NgComponentOutlet } from '@angular/common';
import { Component, computed, type Injector, input, resource, type Type } from '@angular/core';

type Load = () => Promise<Type<unknown>>;

/** What was loaded before stands at once: a row or a bar that comes back doesn't flicker. */
const loaded = new WeakMap<Load, Type<unknown>>();

/** `<pellu-lazy-screen [load]="row.load" />` shows a component that is loaded only when it is needed. */
@Component({
  selector: 'pellu-lazy-screen',
  imports: [NgComponentOutlet],
  template: `
    @if (screen(); as type) {
      <ng-container [ngComponentOutlet]="type" [ngComponentOutletInjector]="injector()" />
    } @else if (loading.error()) {
      <p role="alert">
        This part could not be loaded. Check the internet connection.
        <button type="button" class="button small" (click)="loading.reload()">Try again</button>
      </p>
    }
  `,
  host: { '(window:online)': 'loading.error() && loading.reload()' },
  styles: `
    :host {
      display: contents;
    }
    p {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
      max-width: 280px;
      padding: var(--space-2) 0;
      color: var(--muted);
    }
  `,
})
export class LazyScreen {
  readonly load = input.required<Load>();
  /** Gives the component more than its surroundings do. */
  readonly injector = input<Injector>();
  protected readonly loading = resource({
    params: () => (loaded.has(this.load()) ? undefined : this.load()),
    loader: async ({ params: load }) => {
      const screen = await load();
      loaded.set(load, screen);
      return screen;
    },
  });
  protected readonly screen = computed(
    () => loaded.get(this.load()) ?? (this.loading.hasValue() ? this.loading.value() : undefined),
  );
}
