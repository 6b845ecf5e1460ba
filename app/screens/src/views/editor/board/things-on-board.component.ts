import { Component, computed, inject, Injector, input } from '@angular/core';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { PLACE_ON_BOARD, type BoardThing } from './board-thing.ts';

/** Puts things where they lie on the board. Only what they draw themselves is in the way of the pointer. */
@Component({
  selector: 'pellu-things',
  imports: [LazyScreen],
  template: `
    @for (thing of things(); track thing.name) {
      <pellu-lazy-screen [load]="thing.load" [injector]="thing.injector" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ThingsOnBoard {
  /** All of them, from the top down. */
  readonly all = input.required<readonly BoardThing[]>();
  readonly on = input.required<BoardThing['on']>();
  readonly #injector = inject(Injector);
  /** The lowest first: each lies over the ones before it. */
  protected readonly things = computed(() =>
    this.all()
      .map((thing, place) => ({ ...thing, injector: this.#at(place) }))
      .filter(({ on }) => on === this.on())
      .toReversed(),
  );

  #at(place: number): Injector {
    return Injector.create({
      parent: this.#injector,
      providers: [{ provide: PLACE_ON_BOARD, useValue: place }],
    });
  }
}
