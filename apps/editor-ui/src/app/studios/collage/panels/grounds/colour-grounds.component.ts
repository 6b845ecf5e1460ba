import { Component, inject } from '@angular/core';
import { ColorField } from '../../../../ui/color-field.component.ts';
import { ColourGrid } from '../../../../ui/colour-grid.component.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { CollageBackgroundSwatch } from './background-swatch.component.ts';
import { GRADIENTS, SOLIDS } from './backgrounds.table.ts';
import { Ground, isSameGround } from './ground.ts';

/** One colour behind everything, several that run into each other, or none. */
@Component({
  selector: 'pellu-colour-grounds',
  imports: [CollageBackgroundSwatch, ColorField, ColourGrid, Slider],
  template: `
    <pellu-colour-grid
      [value]="ground.of('solid')?.color ?? null"
      [swatches]="solids"
      (preview)="ground.set({ kind: 'solid', color: $event }, true)"
      (pick)="ground.set({ kind: 'solid', color: $event })"
    />
    <button
      type="button"
      class="button"
      data-no-bg
      [class.on]="ground.of('none')"
      [attr.aria-pressed]="!!ground.of('none')"
      (click)="ground.set({ kind: 'none' })"
    >
      No background (transparent PNG)
    </button>
    <h4>Gradients</h4>
    @if (ground.of('gradient'); as gradient) {
      <div class="stops">
        @for (colour of gradient.colors; track $index) {
          <pellu-color-field
            [compact]="true"
            [showPalette]="false"
            [value]="colour"
            (preview)="recolour($index, $event, true)"
            (pick)="recolour($index, $event)"
          />
        }
      </div>
      @if (!gradient.radial) {
        <pellu-slider
          label="Angle"
          unit="°"
          cls="bg-angle"
          [max]="359"
          [value]="gradient.angle"
          (live)="ground.set({ kind: 'gradient', colors: gradient.colors, angle: $event }, true)"
          (commit)="ground.set({ kind: 'gradient', colors: gradient.colors, angle: $event })"
        />
      }
    }
    <div class="tiles">
      @for (one of gradients; track one.id) {
        <button
          type="button"
          [title]="one.name"
          [attr.data-gradient]="one.id"
          [attr.aria-pressed]="same(one.background, ground.now())"
          (click)="ground.set(one.background)"
        >
          <pellu-collage-bg [bg]="one.background" />
        </button>
      }
    </div>
  `,
  styleUrl: './grounds.css',
  styles: `
    .stops {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
  `,
})
export class ColourGrounds {
  protected readonly ground = inject(Ground);
  protected readonly solids = SOLIDS;
  protected readonly gradients = GRADIENTS;
  protected readonly same = isSameGround;

  protected recolour(at: number, colour: string, live = false): void {
    const gradient = this.ground.of('gradient');
    if (gradient) this.ground.set({ ...gradient, colors: gradient.colors.with(at, colour) }, live);
  }
}
