import { Component, computed, input, output } from '@angular/core';
import {
  combinationsProblem,
  countCombinations,
  type TypeOption,
} from '@vantelle/design-format/products/index';

/** What a buyer chooses between: up to three options, every combination of which is a variant. */
@Component({ selector: 'pellu-option-editor', template: `{{ problem() }}` })
export class OptionEditor {
  readonly options = input.required<readonly TypeOption[]>();
  /** Ready-made options to tick values of. */
  readonly presets = input<readonly TypeOption[]>([]);
  /** The whole list after an edit. */
  readonly changed = output<TypeOption[]>();
  protected readonly problem = computed(() => combinationsProblem(countCombinations(this.options())));
}
