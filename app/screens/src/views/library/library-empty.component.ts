/*
 * Explains an empty list by the first reason that holds: typed words, then a filter's choice, then
 * the collection showing, and at last that no design is outside a collection. The wording follows
 * the signals of the list, the navigation and the scope. The button only emits the kind of studio
 * and opens nothing itself.
 */
import { Component, computed, inject, output } from '@angular/core';
import { DOCUMENT_KINDS, type StudioKind } from '@vantelle/design-format';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';

/** Why no design is listed, and the way on. */
@Component({
  selector: 'pellu-library-empty',
  template: `
    @if (nav.query().trim(); as words) {
      <p>Nothing matches “<bdi>{{ words }}</bdi>”{{ place() }}.</p>
    } @else if (choice(); as choice) {
      <p>{{ choice.none(place()) }}</p>
      @if (choice.studio; as kind) {
        <button type="button" class="button" (click)="openStudio.emit(kind)">
          Make one in the {{ kinds[kind].name }} tab
        </button>
      }
    } @else if (scope.collection(); as collection) {
      <p>
        “<bdi>{{ collection.name }}</bdi>” has no designs yet. Choose <strong>Select</strong>, pick some
        designs, and add them to it.
      </p>
    } @else {
      <p>Every design is in a collection.</p>
    }
  `,
  host: { class: 'empty' },
})
export class LibraryEmpty {
  readonly openStudio = output<StudioKind>();

  protected readonly kinds = DOCUMENT_KINDS;
  protected readonly list = inject(LibraryList);
  protected readonly nav = inject(LibraryNav);
  protected readonly scope = inject(ChosenScope);
  /**
   * Undefined while nothing is chosen, which lets the template fall through to the collection.
   */
  protected readonly choice = computed(() => this.list.choices().at(-1));
  /**
   * Begins with a blank so that it can follow a word directly, and is empty outside a collection.
   */
  protected readonly place = computed(() => {
    const collection = this.scope.collection();
    return collection ? ` in “${collection.name}”` : '';
  });
}
