/*
 * Recolours the chosen shapes one colour at a time. The row is a copy of ShapeColour's list, taken
 * again at each step, with the colour as it was and the colour as it is now. set updates that
 * copy, has Recolouring replace the old colour by the new one, and notes the new one as recent
 * when it is final.
 */
import { Component, computed, inject, linkedSignal, untracked } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Recolouring } from '../../../page/looks/recolouring.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ShapeColour } from './shape-colour.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Every colour of the chosen shapes, where there are several. */
@Component({
  selector: 'pellu-part-colours',
  imports: [ColorField],
  template: `
    <h4 class="heading">{{ isOne() ? "This shape's colours" : "These shapes' colours" }}</h4>
    <div class="colours">
      @for (colour of colours(); track $index) {
        <pellu-color-field
          [compact]="true"
          [showPalette]="false"
          [value]="colour.now"
          (preview)="set($index, $event, { live: true })"
          (commit)="set($index, $event)"
        />
      }
    </div>
    <p class="hint">Each colour changes everywhere it is used in the {{ isOne() ? 'shape' : 'shapes' }}.</p>
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      gap: var(--space-2);
      padding: 0;
    }
    .colours {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
  `,
})
export class PartColours {
  readonly #page = inject(OpenPage);
  readonly #recolouring = inject(Recolouring);
  readonly #prefs = inject(EditorPrefs);
  readonly #colour = inject(ShapeColour);
  protected readonly isOne = computed(() => this.#page.selection()?.count === 1);

  /**
   * The colours as they were at the last step, with the one that is being chosen: the row stands still, also when that
   * one comes upon another.
   */
  protected readonly colours = linkedSignal({
    source: this.#colour.step,
    // Untracked, so that the row keeps its length while a colour is dragged. With three colours,
    // the index 2 still means the third field even when the first two have become the same.
    computation: () => untracked(this.#colour.all).map((from) => ({ from, now: from })),
  });

  protected set(index: number, now: string, how?: Ending): void {
    // Not the colour of the last preview but that of the last step, so each preview of a drag
    // names the same starting colour.
    const { from } = this.colours()[index]!;
    this.colours.update((colours) => colours.with(index, { from, now }));
    this.#recolouring.setShapeColor(from, now, how);
    if (!how?.live) this.#prefs.markRecent('colour', now);
  }
}
