import { Component, computed, ElementRef, input, signal, viewChild } from '@angular/core';
import { EscapeCloses } from '../floating/escape-stack.ts';
import { Icon } from '../icons/icon.component.ts';

/**
 * The frame of every search: the owner puts in its own field, and searches and sorts its own list.
 *
 *     <pellu-find-bar [active]="…" [summary]="…" [clear]="…">
 *       <input type="search" />
 *       <div findFilters>chips, a list of categories</div>
 *       <label findSort>Sort <select>…</select></label>
 *       <button findMore class="icon-button">what makes the list longer</button>
 *     </pellu-find-bar>
 */
@Component({
  selector: 'pellu-find-bar',
  imports: [EscapeCloses, Icon],
  templateUrl: './find-bar.component.html',
  styleUrl: './find-bar.component.css',
})
export class FindBar {
  /** False for a bar with nothing but a search field. */
  readonly hasOptions = input(true);
  /** Some filter or sort differs from its default. */
  readonly active = input(false);
  /** The words for what is in force. */
  readonly summary = input('');
  /** Puts every filter and sort back to its default. */
  readonly clear = input<(() => void) | null>(null);
  /** The keys that lead into the search field. */
  readonly hint = input('');

  private readonly opener = viewChild<ElementRef<HTMLElement>>('opener');
  private readonly options = viewChild.required<ElementRef<HTMLElement>>('options');
  protected readonly open = signal(false);
  /** The options may go while their panel is open. */
  protected readonly shown = computed(() => this.open() && this.hasOptions());
  protected readonly tip = computed(() =>
    this.active() ? `Filter and sort — now: ${this.summary()}` : 'Filter and sort',
  );
  protected readonly name = computed(() =>
    this.active() ? `Filter and sort: ${this.summary()}` : 'Filter and sort',
  );

  toggle(): void {
    this.open.update((open) => !open);
  }

  /** The keyboard goes back to where the options were opened. */
  protected close(): void {
    if (this.options().nativeElement.contains(document.activeElement)) this.opener()?.nativeElement.focus();
    this.open.set(false);
  }

  protected showEverything(): void {
    this.clear()?.();
    this.close();
  }
}
