import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { WordsControl } from '../controls/words-control.component.ts';
import { BendPicture } from './bend-picture.component.ts';
import { straighten, transformationOf, TRANSFORMATIONS } from './transformations.table.ts';
import type { Transformation, TransformationControl, TransformationValue } from './transformations.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Bends a text: ways to choose from, and what can be set about the one it has. */
@Component({
  selector: 'pellu-transformation',
  imports: [BendPicture, ModelValue, Slider, WordsControl],
  templateUrl: './transformation-panel.component.html',
  styleUrl: '../../shared/panel.css',
  styles: `
    /* In two rows, so that what is set about the bend stands in sight below them. */
    .tiles {
      grid-template-columns: repeat(4, 1fr);
    }
  `,
})
export class TransformationPanel {
  readonly #page = inject(OpenPage);
  protected readonly text = computed(() => this.#page.selection()?.textStyle);
  protected readonly current = computed(() => {
    const text = this.text();
    return text ? transformationOf(text) : null;
  });
  /** Those that are offered, and the one that the text has. */
  protected readonly tiles = computed(() =>
    TRANSFORMATIONS.filter((one) => !one.legacy || one === this.current()),
  );

  protected read(control: TransformationControl): TransformationValue {
    return control.read(this.text()!);
  }

  protected number(control: TransformationControl): number {
    return Number(this.read(control));
  }

  protected write(control: TransformationControl, value: TransformationValue, how?: Ending): void {
    control.write(this.#page, this.text()!, value, how);
  }

  protected reset(): void {
    const current = this.current();
    void this.#page.asOneStep(() => {
      for (const control of current?.controls ?? []) this.write(control, control.usual);
      current?.reset?.(this.#page);
    });
  }

  /** One step, however many changes lead there. */
  protected async choose(one: Transformation | null): Promise<void> {
    // A bend that only other programs make shows as none, and goes with it.
    if (one && (one.legacy || one === this.current())) return;
    await this.#page.asOneStep(() => (one ? one.enable(this.#page) : straighten(this.#page)));
  }
}
