/*
 * Shows one tile per quick effect while something is chosen, each with a copy of the picture under
 * a CSS filter that hints at the effect. Entering a tile with a mouse or pen tries the effect on
 * the page as a live preview, leaving the tiles ends it, and a press commits the opposite of the
 * present state. Whether a tile is on is read from the selection, so no state is kept here.
 */
import { Component, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { PictureCopy } from '../picture-copy.ts';
import { QUICK_EFFECTS, type QuickEffect } from './quick-effects.table.ts';

/** Looks that are switched on and off with one press each. */
@Component({
  selector: 'pellu-quick-effects',
  template: `
    @if (page.selection(); as chosen) {
      <div class="tiles" (pointerleave)="lookPreviews.endPreview()">
        @for (one of effects; track one.id) {
          @let isOn = one.isOn(chosen);
          <button
            type="button"
            [attr.data-quick-effect]="one.id"
            [title]="one.title + (isOn ? ' — press to take it off' : '')"
            [attr.aria-pressed]="isOn"
            (pointerenter)="peek($event, one)"
            (click)="toggle(one)"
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
    }
  `,
  styleUrls: ['../../shared/panel.css', '../picture-tiles.css'],
  styles: `
    :host {
      padding: 0;
    }
    .tiles {
      grid-template-columns: repeat(4, 1fr);
    }
  `,
})
export class QuickEffects {
  protected readonly page = inject(OpenPage);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly copy = inject(PictureCopy);
  protected readonly effects = QUICK_EFFECTS;

  /** Fingers have no way to rest on a tile. One that is on shows already. */
  protected peek(event: PointerEvent, one: QuickEffect): void {
    // Going from tile to tile does not leave the tiles' container, so the neighbour's preview has
    // to end here, even when this tile starts none.
    this.lookPreviews.endPreview();
    if (event.pointerType === 'touch' || one.isOn(this.page.selection()!)) return;
    this.lookPreviews.preview(() => one.set(this.page, true, { live: true }));
  }

  protected toggle(one: QuickEffect): void {
    // The new state is settled before commit runs the callback, so nothing that commit does first
    // can turn it round.
    const on = !one.isOn(this.page.selection()!);
    void this.lookPreviews.commit(() => one.set(this.page, on));
  }
}
