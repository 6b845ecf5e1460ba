/*
 * Offers a switch for whether a drawing is filled inside. The state comes from the selection, and
 * a change goes straight to Drawings, so nothing is kept here.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Drawings } from '../../../page/drawings/drawings.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';

/** Fills a closed shape that was drawn by hand: cutters cut out areas, no lines. */
@Component({
  selector: 'pellu-drawing-inside',
  imports: [ModelValue],
  template: `
    @if (inside() !== undefined) {
      <label class="line">
        Filled inside
        <input
          #on
          type="checkbox"
          role="switch"
          [pelluValue]="inside()!"
          (change)="drawings.fillDrawing(on.checked)"
        />
      </label>
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class DrawingInside {
  protected readonly page = inject(OpenPage);
  protected readonly drawings = inject(Drawings);
  /**
   * Undefined hides the switch, while false shows it turned off; a plain truth test in the
   * template would mix up the two.
   */
  protected readonly inside = computed(() => this.page.selection()?.inside);
}
