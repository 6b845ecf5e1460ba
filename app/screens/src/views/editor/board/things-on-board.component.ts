import { Component, computed, inject, Injector, input } from '@angular/core';
import { LazyScreen } from '../../../controls/lazy-screen.component.ts';
import { BOARD_THINGS, PLACE_ON_BOARD, type BoardThing } from './board-things.ts';

/** Puts the things of `BOARD_THINGS` where they lie. Only what they draw themselves is in the way of the pointer. */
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
  readonly on = input.required<BoardThing['on']>();
  readonly #injector = inject(Injector);
  /** The lowest first: each lies over the ones before it. */
  protected readonly things = computed(() =>
    BOARD_THINGS.map((thing, place) => ({ ...thing, injector: this.#at(place) }))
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
