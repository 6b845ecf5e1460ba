import { Component, computed, inject, input, output, resource } from '@angular/core';
import { moneyText } from '@vantelle/design-format';
import {
  chooseBase,
  choosePrinter,
  chooseVariants,
  choiceProblem,
  optionLabel,
  type CatalogueChoice,
  type ProductCategory,
} from '@vantelle/selling/products/index';
import { ipcMessage, refused, type CatalogEntry, type OrRefusal } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { ModelValue } from '../../controls/fields/model-value.ts';

/** The answer of a catalogue; a refusal becomes a failure with its sentence. */
async function read<Answer>(asking: Promise<OrRefusal<Answer[]>> | undefined): Promise<Answer[]> {
  const answer = (await asking) ?? [];
  if (refused(answer)) throw new Error(answer.error.message);
  return answer as Answer[];
}

const entryText = ({ title, brand, model, audience }: CatalogEntry): string =>
  `${title} — ${brand} ${model}${audience ? ` (${audience})` : ''}`;

/** Chooses from a provider's catalogue: what the product is made of and who prints it, or which variants are sold. */
@Component({
  selector: 'pellu-catalog-picker',
  imports: [ModelValue],
  templateUrl: './catalogue-picker.component.html',
  styleUrl: './catalogue-picker.component.css',
})
export class CataloguePicker {
  readonly part = input.required<'base' | 'variants'>();
  readonly category = input.required<ProductCategory>();
  /** What a custom product is looked up by. */
  readonly search = input('');
  readonly choice = input.required<CatalogueChoice>();
  readonly providerName = input('Printify');
  readonly changed = output<CatalogueChoice>();
  readonly #products = inject(PLATFORM_BRIDGE).products ?? {};
  protected readonly textOf = entryText;
  protected readonly labelOf = optionLabel;

  /** What belongs to a choice is read anew when it changes, and a late answer for an earlier one is dropped. */
  readonly #base = computed(() => this.choice().blueprintId ?? undefined);
  readonly #pair = computed(() => {
    const { blueprintId, printProviderId } = this.choice();
    return this.part() === 'variants' && blueprintId && printProviderId
      ? `${blueprintId}:${printProviderId}`
      : undefined;
  });
  protected readonly catalogue = resource({
    params: () => (this.part() === 'base' ? { category: this.category(), search: this.search() } : undefined),
    loader: ({ params: { category, search } }) =>
      read(this.#products.catalog?.(category, ...(search ? [search] : []))),
  });
  protected readonly printers = resource({
    params: () => (this.part() === 'base' ? this.#base() : undefined),
    loader: ({ params: base }) => read(this.#products.printProviders?.(base)),
  });
  protected readonly variants = resource({
    params: this.#pair,
    loader: ({ params: pair }) => {
      const [base, printer] = pair.split(':').map(Number);
      return read(this.#products.variants?.(base!, printer!));
    },
  });
  readonly #shipping = resource({
    params: this.#pair,
    loader: async ({ params: pair }) => {
      const [base, printer] = pair.split(':').map(Number);
      const answer = await this.#products.shipping?.(base!, printer!);
      return refused(answer) ? undefined : answer;
    },
  });

  protected readonly trouble = computed(() => {
    const failure = [this.catalogue, this.printers, this.variants].map((one) => one.error()).find(Boolean);
    return failure ? ipcMessage(failure) : choiceProblem(this.choice());
  });
  protected readonly entries = computed(() => (this.catalogue.hasValue() ? this.catalogue.value() : []));
  protected readonly printersShown = computed(() => (this.printers.hasValue() ? this.printers.value() : []));
  protected readonly picture = computed(
    () => this.entries().find(({ id }) => id === this.choice().blueprintId)?.image,
  );
  protected readonly offered = computed(() => (this.variants.hasValue() ? this.variants.value() : []));
  protected readonly optionNames = computed(() => [
    ...new Set(this.offered().flatMap(({ options }) => Object.keys(options))),
  ]);
  protected readonly ticked = computed(
    () => new Set(this.choice().variants.map(({ providerVariantId }) => providerVariantId)),
  );
  protected readonly offeredWords = computed(() => {
    const areas = this.offered().flatMap(({ placeholders }) => placeholders.map(({ position }) => position));
    const [names, positions] = [this.optionNames(), [...new Set(areas)]].map((all) => all.join(', '));
    return `${this.offered().length} variants · options: ${names || 'none'} · print areas: ${positions}`;
  });
  protected readonly shippingWords = computed(() => {
    const shipping = this.#shipping.hasValue() ? this.#shipping.value() : undefined;
    const { handlingTime: time, profiles = [] } = shipping ?? {};
    const costs = profiles.slice(0, 3).map(({ countries, firstItem, additionalItems }) => {
      const [first, more] = [firstItem, additionalItems].map((cost) =>
        moneyText(cost.costMinor, cost.currency),
      );
      return `${countries.join('/')} first ${first}, each more ${more};`;
    });
    return [...(time?.value ? [`handling ${time.value} ${time.unit}(s);`] : []), ...costs].join(' ');
  });

  protected pickBase(id: number): void {
    const entry = this.entries().find((one) => one.id === id);
    if (entry) this.changed.emit(chooseBase(entry));
  }

  protected pickPrinter(id: number): void {
    const printer = this.printersShown().find((one) => one.id === id);
    if (printer) this.changed.emit(choosePrinter(this.choice(), printer));
  }

  protected toggle(id: number): void {
    const ticked = new Set(this.ticked());
    if (!ticked.delete(id)) ticked.add(id);
    this.changed.emit(chooseVariants(this.choice(), this.offered(), ticked));
  }

  protected tickAll(areTicked: boolean): void {
    const all = new Set(areTicked ? this.offered().map(({ id }) => id) : []);
    this.changed.emit(chooseVariants(this.choice(), this.offered(), all));
  }
}
