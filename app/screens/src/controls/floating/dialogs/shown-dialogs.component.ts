/*
 * Renders each entry of `Dialogs.shown` through an injector of its own, in which `OpenDialog` is
 * that entry's dialog; `thisDialog` in the screen finds it there.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, Injector } from '@angular/core';
import { Dialogs, OpenDialog } from './dialogs.ts';

/** `<pellu-dialogs />` stands once in the window and shows whatever `Dialogs` opens. */
@Component({
  selector: 'pellu-dialogs',
  imports: [NgComponentOutlet],
  template: `
    @for (shown of dialogs.shown(); track shown) {
      <ng-container *ngComponentOutlet="shown.screen; injector: within(shown.dialog)" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ShownDialogs {
  protected readonly dialogs = inject(Dialogs);
  readonly #injector = inject(Injector);
  readonly #injectors = new WeakMap<object, Injector>();

  /**
   * The template calls this at every change detection, and `NgComponentOutlet` builds its
   * component anew when the injector changes. One injector per dialog keeps the screen and its
   * state.
   */
  protected within(dialog: OpenDialog<unknown, unknown>): Injector {
    const known = this.#injectors.get(dialog);
    if (known) return known;
    const providers = [{ provide: OpenDialog, useValue: dialog }];
    const injector = Injector.create({ parent: this.#injector, providers });
    this.#injectors.set(dialog, injector);
    return injector;
  }
}
