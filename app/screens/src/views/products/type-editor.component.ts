import { Component, computed, inject, Injector, input, linkedSignal, output, signal } from '@angular/core';
import {
  FULFILLMENT_INTENTS,
  MAX_SLOTS,
  PERSONALIZATION_KINDS,
  SIZE_UNITS,
  splitList,
  typeFormOf,
  typeFromForm,
  type FulfillmentIntent,
  type ProductTypeRecord,
  type TypeForm,
  type TypeOption,
} from '@vantelle/selling/products/index';
import { ipcMessage, refused, type ListedProductType } from '@vantelle/host-bridge';
import { keepTyped } from '../../services/open-work/typed-forms.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { ModelValue } from '../../controls/fields/model-value.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import { focusLast } from '../../controls/keys-and-pointer/focus-last.ts';
import { OptionEditor } from '../etsy/option-editor.component.ts';

type Rows = 'slots' | 'fields';

const NAMES = '.row > input:first-child';

/** Describes a kind of product that the seller makes, so that products can be made of it: a sheet over the window. */
@Component({
  selector: 'pellu-product-type-editor',
  imports: [FocusHere, Icon, ModelValue, OptionEditor, Sheet],
  templateUrl: './type-editor.component.html',
  styleUrl: './type-editor.component.css',
})
export class ProductTypeEditor {
  /** The type to change; absent for a new one. */
  readonly existing = input<ListedProductType>();
  /** The type as it was stored. */
  readonly saved = output<ProductTypeRecord>();
  readonly closed = output();
  readonly #products = inject(PLATFORM_BRIDGE).products;
  readonly #injector = inject(Injector);
  protected readonly kinds = PERSONALIZATION_KINDS;
  protected readonly intents = FULFILLMENT_INTENTS;
  protected readonly units = SIZE_UNITS;
  protected readonly mostSides = MAX_SLOTS;
  protected readonly form = linkedSignal(() => typeFormOf(this.existing()));
  protected readonly problems = signal<readonly string[]>([]);
  protected readonly isBusy = signal(false);
  /** Asks whether what was typed may go. */
  protected readonly isLeaving = signal(false);
  protected readonly usedBy = computed(() => {
    const count = this.existing()?.usedBy ?? 0;
    return count ? counted(count, 'product') : '';
  });
  protected readonly options = computed((): TypeOption[] =>
    this.form().choices.map(({ name, values }) => ({ name, values: splitList(values) })),
  );

  constructor() {
    keepTyped({
      isTouched: () => this.#isTouched(),
      loses: () => 'The kind of product that you are describing isn’t saved yet.',
      leave: () => this.closed.emit(),
    });
  }

  #isTouched = (): boolean => JSON.stringify(this.form()) !== JSON.stringify(typeFormOf(this.existing()));

  protected set(part: Partial<TypeForm>): void {
    this.form.update((form) => ({ ...form, ...part }));
  }

  protected setOptions(options: readonly TypeOption[]): void {
    this.set({ choices: options.map(({ name, values }) => ({ name, values: values.join(', ') })) });
  }

  protected edit<Key extends Rows>(rows: Key, at: number, part: Partial<TypeForm[Key][number]>): void {
    const edited = this.form()[rows].map((row, index) => (index === at ? { ...row, ...part } : row));
    this.set({ [rows]: edited });
  }

  protected addSide(within: Element): void {
    this.set({ slots: [...this.form().slots, { label: '', required: false }] });
    focusLast(NAMES, within, this.#injector);
  }

  protected addField(within: Element): void {
    const field = { label: '', kind: 'text' as const, required: false, choices: '' };
    this.set({ fields: [...this.form().fields, field] });
    focusLast(NAMES, within, this.#injector);
  }

  protected remove(rows: Rows, at: number): void {
    this.set({ [rows]: this.form()[rows].filter((_row, index) => index !== at) });
  }

  protected toggle(intent: FulfillmentIntent): void {
    const { fulfillment } = this.form();
    const others = fulfillment.filter((chosen) => chosen !== intent);
    this.set({ fulfillment: others.length < fulfillment.length ? others : [...others, intent] });
  }

  /** Closes at once when nothing was typed. */
  protected leave(): void {
    if (this.#isTouched() && !this.isLeaving()) this.isLeaving.set(true);
    else this.closed.emit();
  }

  protected async save(): Promise<void> {
    this.problems.set([]);
    if (this.isBusy()) return;
    this.isBusy.set(true);
    const type = typeFromForm(this.form(), this.existing()?.id);
    const answer = await this.#products?.saveType?.(type).catch((failure) => ipcMessage(failure));
    this.isBusy.set(false);
    if (typeof answer === 'string') this.problems.set([answer]);
    else if (refused(answer)) this.problems.set(issuesOf(answer.error));
    else if (answer) this.saved.emit(answer);
  }
}

const issuesOf = ({ message, issues }: { message: string; issues?: string[] }): string[] =>
  issues?.length ? issues : [message];
