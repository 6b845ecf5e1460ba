import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, ElementRef, inject, viewChild } from '@angular/core';
import { LibraryNav } from '../library/index.ts';
import { HomeFind } from '../../services/window/home-find.ts';
import { keyOwner } from '../../controls/keys-and-pointer/key-owner.ts';
import { isMac, modPressed } from '../../controls/keys-and-pointer/keys.ts';
import { FindBar } from '../../controls/lists/find-bar.component.ts';

const isUndo = (event: KeyboardEvent): boolean => modPressed(event) && /^[zy]$/i.test(event.key);

/** The search across the top of the home: it finds in the screen showing, or else in the library. */
@Component({
  selector: 'pellu-home-find-bar',
  imports: [FindBar, NgTemplateOutlet],
  template: `
    <pellu-find-bar
      [hasOptions]="!!spec()?.options"
      [active]="spec()?.active() ?? false"
      [summary]="spec()?.summary() ?? ''"
      [clear]="spec()?.clear ?? null"
      [hint]="hint"
    >
      <input
        #field
        type="search"
        class="home-find"
        [placeholder]="spec()?.placeholder ?? 'Search designs, including text inside them'"
        [attr.aria-label]="spec()?.label ?? 'Search designs'"
        [value]="query()"
        (input)="find(field.value)"
        (keydown.escape)="leave($event)"
        (keydown.enter)="goToFound($event)"
        (keydown.arrowdown)="goToFound($event)"
      />
      @if (spec()?.options; as options) {
        <div findFilters><ng-container [ngTemplateOutlet]="options" /></div>
      }
      @if (spec()?.sorts; as sorts) {
        <div findSort><ng-container [ngTemplateOutlet]="sorts" /></div>
      }
    </pellu-find-bar>
  `,
  host: { role: 'search', '(document:keydown)': 'shortcut($event)' },
})
export class HomeFindBar {
  protected readonly spec = inject(HomeFind).spec;
  protected readonly query = computed(() => this.spec()?.query() ?? this.#nav.query());
  protected readonly hint = isMac ? '⌘K' : 'Ctrl K';
  readonly #nav = inject(LibraryNav);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  protected find(text: string): void {
    const spec = this.spec();
    if (spec) spec.find(text);
    else this.#nav.search(text);
  }

  protected leave(event: Event): void {
    event.preventDefault();
    this.find('');
    this.field().nativeElement.blur();
  }

  /** From the words to the first design that they found. */
  protected goToFound(event: Event): void {
    if (this.spec() || (event as KeyboardEvent).isComposing) return;
    event.preventDefault();
    this.#nav.askFirst.update((times) => times + 1);
  }

  protected shortcut(event: KeyboardEvent): void {
    // Outside a field, the browser would take back what was last typed in one: an old search.
    if (isUndo(event) && keyOwner(event) !== 'text') event.preventDefault();
    const { key, ctrlKey, metaKey, altKey, shiftKey } = event;
    if (key.toLowerCase() !== 'k' || !(ctrlKey || metaKey) || altKey || shiftKey) return;
    event.preventDefault();
    event.stopPropagation();
    const { nativeElement: field } = this.field();
    field.focus();
    field.select();
  }
}
