import { Component, computed, inject } from '@angular/core';
import {
  FULFILLMENT_NAME,
  isBuiltinType,
  OPTION_PRESETS,
  variantParts,
} from '@vantelle/selling/products/index';
import { OptionEditor } from '../../etsy/option-editor.component.ts';
import { OpenProduct } from './open-product.ts';
import { VARIANTS } from './typed-parts.ts';

/** What a buyer chooses between. */
@Component({
  selector: 'pellu-variants-tab',
  imports: [OptionEditor],
  template: `
    @if (open.isCatalogue()) {
      <p class="muted">
        These come from the {{ maker() }} product. Change which ones you sell in Fulfillment.
      </p>
      <ul>
        @for (variant of variants(); track variant.id) {
          <li>
            <label>
              <input
                type="checkbox"
                [checked]="variant.enabled"
                (change)="setOnSale(variant.id, !variant.enabled)"
              />
              {{ variant.text }}
            </label>
          </li>
        }
      </ul>
    } @else {
      <p class="muted">
        What the buyer chooses between. Every combination is a variant; prices and costs stay with a variant
        whose choices you keep.
      </p>
      <pellu-option-editor
        [options]="open.fields()!.options"
        [presets]="presets()"
        (changed)="open.type({ options: $event })"
      />
      <button
        type="button"
        class="button primary"
        [disabled]="!typed.isFine(open.fields()!)"
        (click)="typed.save(open)"
      >
        Save variants
      </button>
    }
  `,
  styleUrl: './tab.css',
})
export class VariantsTab {
  protected readonly open = inject(OpenProduct);
  protected readonly typed = VARIANTS;
  protected readonly maker = computed(() => FULFILLMENT_NAME[this.open.active()!.providerType]);
  protected readonly variants = computed(() =>
    this.open.product()!.variants.map((variant) => ({
      ...variant,
      text: variantParts(variant)
        .map(({ label, value }) => `${label}: ${value}`)
        .join(' · '),
    })),
  );
  protected readonly presets = computed(() => {
    const { category } = this.open.product()!;
    return isBuiltinType(category) ? OPTION_PRESETS[category] : [];
  });

  protected async setOnSale(id: string, enabled: boolean): Promise<void> {
    await this.open.save(
      ({ variants }) => ({
        variants: variants.map((variant) => (variant.id === id ? { ...variant, enabled } : variant)),
      }),
      enabled ? 'On sale.' : 'No longer on sale.',
    );
  }
}
