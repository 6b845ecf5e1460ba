/*
 * Offers effect tiles for a shape and, once one is worn, a slider for its strength with buttons to
 * reset or remove it. Pointing at a tile hands LookPreviews a live change to try, and a press
 * hands it the same change to keep. The slider and the buttons go straight to ShapeLooks without a
 * preview. What is worn is read back from ShapeLooks, so tiles and slider follow the page.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ShapeLooks } from '../../../page/shapes/shape-looks.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { ownColour } from '../../../page/shapes/shape-look-parts.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import { LookTiles } from './look-tiles.component.ts';
import { effectTiles } from './look-paint.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Looks of a shape that can be made weaker and stronger. */
@Component({
  selector: 'pellu-shape-effects',
  imports: [EffectsFold, LookTiles, Slider],
  template: `
    <pellu-look-tiles
      [looks]="looks()"
      [worn]="worn()?.id"
      (preview)="lookPreviews.preview(wear($event, { live: true }))"
      (commit)="lookPreviews.commit(wear($event))"
    />
    @if (worn(); as effect) {
      <section class="block">
        <pellu-slider
          label="Strength"
          unit="%"
          [min]="0.3"
          [max]="2.5"
          [step]="0.05"
          [scale]="100"
          [value]="effect.strength"
          (commit)="shapeLooks.applyShapeEffect(effect.id, $event)"
        />
        <div class="buttons">
          <button
            type="button"
            class="button small"
            [disabled]="effect.strength === 1"
            (click)="shapeLooks.applyShapeEffect(effect.id)"
          >
            Reset
          </button>
          <button type="button" class="button small" (click)="shapeLooks.removeShapeEffect()">Remove</button>
        </div>
      </section>
    } @else {
      <p class="hint">Choose an effect; then you can make it weaker or stronger.</p>
    }
    <pellu-effects-fold holds="every outline and shadow layer" [only]="layers" />
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .buttons {
      display: flex;
      gap: var(--space-2);
    }
  `,
})
export class ShapeEffects {
  protected readonly page = inject(OpenPage);
  protected readonly shapeLooks = inject(ShapeLooks);
  protected readonly lookPreviews = inject(LookPreviews);
  /**
   * Limits the fold below the tiles to these two kinds of layer.
   */
  protected readonly layers: readonly EffectPart[] = ['stroke', 'shadow'];
  protected readonly looks = computed(() => effectTiles(ownColour(this.page.selection())));
  /**
   * When this is empty the hint takes the slider's place. A strength of 1 is shown as 100%, and
   * the slider's range of 0.3 to 2.5 as 30% to 250%.
   */
  protected readonly worn = computed(() => this.shapeLooks.shapeEffectOn());

  protected wear(id: string, how?: Ending): () => Promise<void> {
    // Nothing is applied until LookPreviews runs the returned function. The strength is passed as
    // undefined to reach the third argument, so a tile leaves the strength to applyShapeEffect, as
    // the Reset button does.
    return () => this.shapeLooks.applyShapeEffect(id, undefined, how);
  }
}
