/*
 * Adds a shadow in the shape's own colour to the presets inherited from the picture's shadow
 * panel. Both kinds of tile go through LookPreviews: tried while pointed at, kept on a press,
 * ended when the pointer leaves the row. Lines get no coloured tile. The coloured shadow is the
 * floating preset with another colour, so the two are told apart by colour alone.
 */
import { Component, computed, inject } from '@angular/core';
import { dark, ownColour } from '../../../page/shapes/shape-look-parts.ts';
import { hex } from '../../../../../controls/colour/colour.ts';
import { ShadowPanel } from '../../image/shadow/shadow-panel.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import { ShapeColour } from '../colour/shape-colour.ts';
import { Outlines } from '../../../page/effects/outlines.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Shadows for a shape: those of pictures, and one in the shape's own colour. */
@Component({
  selector: 'pellu-shape-shadow',
  imports: [EffectsFold],
  template: `
    <div class="tiles shadows" (pointerleave)="lookPreviews.endPreview()">
      @for (one of shadows; track one.id) {
        <button
          type="button"
          [attr.data-shadow]="one.id"
          [title]="one.name + ' shadow'"
          [attr.aria-pressed]="one.id === now() && !isColoured()"
          (pointerenter)="lookPreviews.preview(put(one, { live: true }))"
          (click)="lookPreviews.commit(put(one))"
        >
          <i><b [style.background]="fill.paint()" [style.filter]="one.css"></b></i>
          {{ one.name }}
        </button>
      }
      @if (!page.selection()?.line) {
        <button
          type="button"
          data-shadow="coloured"
          title="A soft shadow in the shape's own colour"
          [attr.aria-pressed]="isColoured()"
          (pointerenter)="lookPreviews.preview(putColoured({ live: true }))"
          (click)="lookPreviews.commit(putColoured())"
        >
          <i>
            <b [style.background]="fill.paint()" [style.filter]="'drop-shadow(0 5px 4px ' + tint() + ')'"></b>
          </i>
          Coloured
        </button>
      }
    </div>
    @if (now() === null) {
      <p class="hint">This shadow is your own.</p>
    }
    <pellu-effects-fold holds="blur, distance, colour" [only]="layers" />
  `,
  styleUrls: ['../../shared/panel.css', '../shape-tiles.css'],
})
export class ShapeShadow extends ShadowPanel {
  readonly #outlines = inject(Outlines);
  protected readonly fill = inject(ShapeColour);
  /** A little deeper than the shape, so that it is seen beside it. */
  protected readonly tint = computed(() => dark(ownColour(this.page.selection()), 0.25));
  /**
   * Exactly one of the floating and the coloured tile is pressed for a floating shadow, because
   * the preset tiles also ask that this be false. A floating shadow in #000000 marks the preset;
   * one in #402010 marks Coloured. The colour is read from the first shadow layer.
   */
  protected readonly isColoured = computed(() => {
    const colour = hex(this.page.selection()?.effects.shadows[0]?.color);
    return this.now() === 'floating' && colour !== '#000000';
  });

  /**
   * The tint is read when the returned function runs, not when it is made, so it fits the shape's
   * colour at that moment.
   */
  protected putColoured(how?: Ending): () => void {
    return () => this.#outlines.setShadowPreset('floating', this.tint(), how);
  }
}
