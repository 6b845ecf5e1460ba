/*
 * Offers the ready-made shadows as tiles, each drawn on a small copy of the chosen picture with a
 * CSS filter, so showing them leaves the page alone. Resting on a tile previews the preset on the
 * page, leaving the tiles ends that, and a click commits it. A fold below holds the settings of
 * the shadow itself.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Outlines } from '../../../page/effects/outlines.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import { PictureCopy } from '../picture-copy.ts';
import { SHADOW_NAMES, type ShadowName } from './shadow-names.table.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Shadows for a picture: ready-made ones, and every shadow by itself. */
@Component({
  selector: 'pellu-shadow-panel',
  imports: [EffectsFold],
  template: `
    <div class="tiles shadows" (pointerleave)="lookPreviews.endPreview()">
      @for (one of shadows; track one.id) {
        <button
          type="button"
          [attr.data-shadow]="one.id"
          [title]="one.name + ' shadow'"
          [attr.aria-pressed]="one.id === now()"
          (pointerenter)="lookPreviews.preview(put(one, { live: true }))"
          (click)="lookPreviews.commit(put(one))"
        >
          <i>
            @if (copy.address(); as address) {
              <img alt="" [src]="address" [style.filter]="one.css" />
            }
          </i>
          {{ one.name }}
        </button>
      }
    </div>
    @if (now() === null) {
      <p class="hint">This shadow is your own.</p>
    }
    <pellu-effects-fold holds="blur, distance, colour" [only]="layers" />
  `,
  styleUrls: ['../../shared/panel.css', '../picture-tiles.css'],
})
export class ShadowPanel {
  protected readonly page = inject(OpenPage);
  readonly #outlines = inject(Outlines);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly copy = inject(PictureCopy);
  protected readonly shadows = SHADOW_NAMES;
  /**
   * Narrows the shared effects fold to its shadow part. As a field it stays the same array, so the
   * input doesn't change at every check.
   */
  protected readonly layers: readonly EffectPart[] = ['shadow'];
  /**
   * The preset's id marks the pressed tile. Null matches no tile and brings up the hint instead.
   */
  protected readonly now = computed(() => this.page.selection() && this.#outlines.shadowPreset());

  protected put({ id }: ShadowName, how?: Ending): () => void {
    // Nothing happens until LookPreviews runs this function. A preview passes `{ live: true }`, a
    // click leaves `how` undefined; the middle argument is undefined only to reach the last one.
    return () => this.#outlines.setShadowPreset(id, undefined, how);
  }
}
