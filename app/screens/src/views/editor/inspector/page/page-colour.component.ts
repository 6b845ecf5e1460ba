import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { PageBackgrounds } from '../../page/sheet/background.ts';
import { BoardColours } from '../../page/looks/board-colours.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { ColourPop } from '../../../../controls/colour/colour-pop.component.ts';
import { hex } from '../../../../controls/colour/colour.ts';
import { recentColours } from '../shared/colour/chosen-colour.ts';

const WHITE = '#ffffff';

/** The colour behind everything on the page. */
@Component({
  selector: 'pellu-page-colour',
  imports: [ColourPop],
  template: `
    <h4>Background</h4>
    <div class="colours">
      @for (colour of colours(); track colour) {
        <button
          type="button"
          class="swatch round"
          [style.--colour]="colour"
          [title]="colour"
          [class.on]="colour === current()"
          [attr.aria-pressed]="colour === current()"
          (click)="choose(colour)"
        ></button>
      }
      <span class="any">
        <button
          #all
          type="button"
          class="swatch round wheel"
          title="All colours"
          [attr.aria-expanded]="open()"
          (click)="open.set(!open())"
        ></button>
      </span>
    </div>
    @if (open()) {
      <pellu-colour-pop
        title="Background"
        [anchor]="all"
        [moreLabel]="null"
        [value]="current()"
        [recent]="recent()"
        [design]="boardColours.designColours()"
        (preview)="pageBackgrounds.setBackgroundColor($event, { live: true })"
        (commit)="choose($event)"
        (closed)="open.set(false)"
      />
    }
  `,
  styleUrl: './page-section.css',
  styles: `
    .colours {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
    .swatch,
    .any {
      width: 28px;
      height: 28px;
    }
  `,
})
export class PageColour {
  protected readonly page = inject(OpenPage);
  protected readonly pageBackgrounds = inject(PageBackgrounds);
  protected readonly boardColours = inject(BoardColours);
  readonly #prefs = inject(EditorPrefs);
  protected readonly open = signal(false);
  protected readonly recent = computed(() => recentColours(this.#prefs));
  /** A page without a colour is white. */
  protected readonly current = computed(() => hex(this.pageBackgrounds.background().color ?? WHITE));
  /** The row as it was pressed on this page: no colour leaves it, or goes elsewhere, under the pointer. */
  readonly #pressed = linkedSignal<string, readonly string[]>({
    source: computed(() => `${this.page.store.document()?.id} ${this.page.store.pageIndex()}`),
    computation: () => [],
  });
  /** White, the page's own colour, and the first ones of the design. */
  protected readonly colours = computed(() => {
    const own = this.current() ?? WHITE;
    if (this.#pressed().includes(own)) return this.#pressed();
    return [...new Set([WHITE, own, ...this.boardColours.designColours()])].slice(0, 5);
  });

  protected choose(colour: string): void {
    this.#pressed.set(this.colours());
    this.pageBackgrounds.setBackgroundColor(colour);
    this.#prefs.markRecent('colour', colour);
  }
}
