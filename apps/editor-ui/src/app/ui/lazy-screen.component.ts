import { NgComponentOutlet } from '@angular/common';
import { Component, type Injector, input, resource, type Type } from '@angular/core';

/** `<pellu-lazy-screen [load]="row.load" />` shows a component that is loaded only when it is needed. */
@Component({
  selector: 'pellu-lazy-screen',
  imports: [NgComponentOutlet],
  template: `
    @if (screen.hasValue()) {
      <ng-container [ngComponentOutlet]="screen.value()" [ngComponentOutletInjector]="injector()" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class LazyScreen {
  readonly load = input.required<() => Promise<Type<unknown>>>();
  /** Gives the component more than its surroundings do. */
  readonly injector = input<Injector>();
  protected readonly screen = resource({ params: this.load, loader: ({ params }) => params() });
}
