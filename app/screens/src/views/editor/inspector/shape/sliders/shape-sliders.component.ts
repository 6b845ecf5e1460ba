import { Component, computed, inject } from '@angular/core';
import type { ShapeSlider } from '@vantelle/design-format/shapes/adjustable';
import { ALL_SHAPES } from '@vantelle/design-format/shapes/built-in-shapes';
import { Slider } from '../../../../../controls/slider.component.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { ShapeSliders } from '../../../page/shapes/shape-sliders.ts';

/** The sliders that a built-in shape has of its own. */
@Component({
  selector: 'pellu-shape-sliders',
  imports: [Slider],
  template: `
    @for (slider of outline()?.sliders; track slider.key) {
      <pellu-slider
        [label]="slider.label"
        [min]="slider.min"
        [max]="slider.max"
        [step]="slider.step ?? 1"
        [decimals]="decimalsOf(slider)"
        [value]="slider.value"
        (preview)="set(slider.key, $event, { live: true })"
        (commit)="set(slider.key, $event)"
      />
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class ShapeSlidersPanel {
  readonly #page = inject(OpenPage);
  readonly #shapes = inject(ShapeSliders);
  readonly #shape = computed(() => {
    const id = this.#page.selection()?.sliders?.id;
    return ALL_SHAPES.find((shape) => shape.id === id);
  });
  protected readonly outline = computed(() =>
    this.#shape()?.outline?.with(this.#page.selection()?.sliders?.values ?? {}),
  );

  protected readonly decimalsOf = ({ step = 1 }: ShapeSlider): number => `${step}`.split('.')[1]?.length ?? 0;

  protected set(key: string, value: number, how?: Ending): void {
    const outline = this.outline()?.with({ [key]: value });
    if (outline) this.#shapes.redraw({ ...this.#shape()!, d: outline.d, outline }, how);
  }
}
