/*
 * Shows a row of look tiles and reports which one is pointed at or pressed, by its id. The parent
 * decides what a look does: it answers the two outputs by handing changes to LookPreviews. Ending
 * a preview is done here, when the pointer leaves the whole row, so going from tile to tile does
 * not end it in between.
 */
import { Component, inject, input, output } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import type { effectTiles, styleTiles } from './look-paint.ts';

/** Looks in the colour of the chosen shape, to try and choose. */
@Component({
  selector: 'pellu-look-tiles',
  template: `
    <div class="tiles" (pointerleave)="lookPreviews.endPreview()">
      @for (one of looks(); track one.id) {
        <button
          type="button"
          [attr.data-look]="one.id"
          [title]="one.title"
          [attr.aria-pressed]="one.id === worn()"
          (pointerenter)="preview.emit(one.id)"
          (click)="commit.emit(one.id)"
        >
          <i>
            <b
              [style.background]="one.paint.background"
              [style.border]="one.paint.border"
              [style.box-shadow]="one.paint.shadow"
              [style.opacity]="one.paint.opacity"
            ></b>
          </i>
          {{ one.name }}
        </button>
      }
    </div>
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    :host {
      padding: 0;
    }
    .tiles > button > i {
      height: 60px;
    }
    b {
      width: 30px;
      height: 30px;
      border-radius: 6px;
    }
  `,
})
export class LookTiles {
  readonly looks = input.required<ReturnType<typeof effectTiles | typeof styleTiles>>();
  /**
   * The parent must bind this, but may give null or undefined when no look is worn; then no tile
   * is marked as pressed.
   */
  readonly worn = input.required<string | null | undefined>();
  readonly preview = output<string>();
  readonly commit = output<string>();
  protected readonly page = inject(OpenPage);
  protected readonly lookPreviews = inject(LookPreviews);
}
