import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { PageBackgrounds } from '../../page/sheet/background.ts';
import { BoardColours } from '../../page/looks/board-colours.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { CustomColour } from '../../../../controls/custom-colour.component.ts';
import { hex } from '../../../../controls/colour.ts';

const WHITE = '#ffffff';

/** The colour behind everything on the page. */
@Component({
  selector: 'pellu-page-colour',
  imports: [CustomColour],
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
      <pellu-custom-colour
        class="any"
        [value]="current() ?? white"
        (preview)="pageBackgrounds.setBackgroundColor($event, { live: true })"
        (commit)="choose($event)"
      />
    </div>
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
  readonly #boardColours = inject(BoardColours);
  readonly #prefs = inject(EditorPrefs);
  protected readonly white = WHITE;
  /** A page without a colour is white. */
  protected readonly current = computed(() => hex(this.pageBackgrounds.background().color ?? WHITE));
  /** White, the page's own colour, and the first ones of the design. */
  protected readonly colours = computed(() => {
    const own = this.current();
    return [...new Set([WHITE, ...(own ? [own] : []), ...this.#boardColours.designColours()])].slice(0, 5);
  });

  protected choose(colour: string): void {
    this.pageBackgrounds.setBackgroundColor(colour);
    this.#prefs.markRecent('colour', colour);
  }
}
