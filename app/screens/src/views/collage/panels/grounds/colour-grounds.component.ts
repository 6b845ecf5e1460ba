import { Component, inject } from '@angular/core';
import { isSame } from '@vantelle/design-format';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { ColorField } from '../../../../controls/colour/color-field.component.ts';
import { ColourGrid } from '../../../../controls/colour/colour-grid.component.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { CollageBackgroundSwatch } from './background-swatch.component.ts';
import { GRADIENTS, SOLIDS } from './backgrounds.table.ts';
import { Ground } from './ground.ts';

type Gradient = Extract<CollageBackground, { kind: 'gradient' }>;

/** One colour behind everything, several that run into each other, or none. */
@Component({
  selector: 'pellu-colour-grounds',
  imports: [ArrowKeys, CollageBackgroundSwatch, ColorField, ColourGrid, Slider],
  template: `
    <pellu-colour-grid
      [value]="ground.of('solid')?.color ?? null"
      [swatches]="solids"
      (preview)="ground.set({ kind: 'solid', color: $event }, { live: true })"
      (commit)="ground.set({ kind: 'solid', color: $event })"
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
    @let gradient = ground.of('gradient');
    <div class="stops">
      @for (colour of gradient?.colors; track $index) {
        <pellu-color-field
          [compact]="true"
          [showPalette]="false"
          [value]="colour"
          (preview)="change({ colors: gradient!.colors.with($index, $event) }, { live: true })"
          (commit)="change({ colors: gradient!.colors.with($index, $event) })"
        />
      } @empty {
        <span class="muted">Choose one to change its colours and its angle.</span>
      }
    </div>
    <pellu-slider
      label="Angle"
      unit="°"
      cls="bg-angle"
      [max]="359"
      [value]="gradient?.angle ?? 0"
      [disabled]="!gradient || !!gradient.radial"
      (preview)="change({ angle: $event }, { live: true })"
      (commit)="change({ angle: $event })"
    />
    <div class="tiles" pelluArrowKeys data-own-arrows="grid">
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
      align-items: center;
      min-height: var(--control);
    }
  `,
})
export class ColourGrounds {
  protected readonly ground = inject(Ground);
  protected readonly solids = SOLIDS;
  protected readonly gradients = GRADIENTS;
  protected readonly same = isSame;

  protected change(patch: Partial<Pick<Gradient, 'colors' | 'angle'>>, how?: Ending): void {
    const gradient = this.ground.of('gradient');
    if (gradient) this.ground.set({ ...gradient, ...patch }, how);
  }
}
