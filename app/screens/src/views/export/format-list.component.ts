import { Component, computed, input, output, signal } from '@angular/core';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { EscapeCloses } from '../../controls/floating/escape-stack.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import type { FormatGroup } from './export-formats.ts';

/** How many formats stand side by side while the list is folded. */
const SIDE_BY_SIDE = 5;

/** The formats on offer: a row of buttons, which unfolds over what is below into a list that says what each is for. */
@Component({
  selector: 'pellu-format-list',
  imports: [ArrowKeys, EscapeCloses, Icon],
  templateUrl: './format-list.component.html',
  styleUrl: './format-list.component.css',
  host: { '[style.--rows]': 'rows()', '[style.--columns]': 'columns()' },
})
export class FormatList {
  readonly groups = input.required<readonly FormatGroup[]>();
  readonly chosen = input<string>();
  readonly suggested = input<string>();
  readonly choose = output<string>();

  protected readonly typeOpen = signal(false);
  readonly #count = computed(() => this.groups().flatMap(({ types }) => types).length);
  protected readonly rows = computed(() => Math.ceil(this.#count() / SIDE_BY_SIDE));
  protected readonly columns = computed(() => Math.min(this.#count(), SIDE_BY_SIDE));

  protected chooseType(format: string): void {
    this.typeOpen.set(false);
    this.choose.emit(format);
  }
}
