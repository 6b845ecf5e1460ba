import { Component, computed, inject, signal } from '@angular/core';
import { isBuiltinType, type ProductTypeRecord } from '@vantelle/selling/products/index';
import { NEW_PRODUCT, typeChoices, withType } from '@vantelle/selling/products/new-product/index';
import { ipcMessage, refused, type ListedProductType } from '@vantelle/host-bridge';
import { AppDialogs } from '../../../../services/window/app-dialogs.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { ProductTypeEditor } from '../../type-editor.component.ts';
import { ChoiceCard } from '../choice-card.component.ts';
import { WizardState } from '../wizard-state.ts';

/** What kind of product is made. Sellers describe kinds of their own here. */
@Component({
  selector: 'pellu-type-step',
  imports: [ChoiceCard, ProductTypeEditor],
  templateUrl: './type-step.component.html',
  styleUrls: ['./step.css', './type-step.component.css'],
})
export class TypeStep {
  protected readonly state = inject(WizardState);
  readonly #products = inject(PLATFORM_BRIDGE).products;
  readonly #questions = inject(AppDialogs);
  protected readonly choices = computed(() =>
    typeChoices(this.state.types()).map((choice) => ({
      ...choice,
      own: this.state.types().find(({ id }) => id === choice.id && !isBuiltinType(id)),
    })),
  );
  protected readonly editing = signal<{ type?: ListedProductType } | null>(null);

  protected choose(id: string): void {
    this.state.change((draft) => withType(draft, id, this.state.types()));
  }

  protected async saved(type: ProductTypeRecord): Promise<void> {
    this.editing.set(null);
    await this.state.takeType(type);
  }

  /** A kind that products were made of only leaves the list: they keep what they have of it. */
  protected async remove({ id, name, usedBy }: ListedProductType): Promise<void> {
    const isSure = await this.#questions.confirm({
      title: 'Remove kind of product',
      message: `Remove “${name}” from the list?`,
      detail: usedBy ? 'Products of this kind stay as they are.' : '',
      ok: 'Remove',
      danger: true,
    });
    if (!isSure) return;
    const answer = await (
      usedBy ? this.#products?.archiveType?.(id, true) : this.#products?.removeType?.(id)
    )?.catch((failure: unknown) => ({ error: { code: '', message: ipcMessage(failure) } }));
    if (refused(answer)) return this.state.trouble.set(answer.error.message);
    if (this.state.draft().type === id) this.choose(NEW_PRODUCT.type);
    await this.state.readTypes();
  }
}
