/*
 * Lets the seller edit one family: rename it, add roles, choose who makes its new products, or
 * delete it. An OpenFamily made for the shown id holds the stored state and sends the changes,
 * while the page itself keeps just what is typed for a new role. Adding and deleting wait for
 * OpenFamily's answer, so the typed role is cleared, or the page left, after a success and not
 * before.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { FULFILLMENT_NAME, offeredMakers, type FulfillmentProvider } from '@vantelle/selling/products/index';
import { refused } from '@vantelle/host-bridge';
import { AppDialogs } from '../../../services/window/app-dialogs.ts';
import { keepTyped } from '../../../services/open-work/typed-forms.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { DesignSelect } from '../design-select.component.ts';
import { ProductsHead } from '../page-head.component.ts';
import { ProductsNav, shownId } from '../products-nav.ts';
import { OpenFamily } from './open-family.ts';

/** A family of products: a design for each role, and the product made of it. */
@Component({
  selector: 'pellu-family-page',
  imports: [DesignSelect, Icon, ModelValue, ProductsHead],
  templateUrl: './family-page.component.html',
  styleUrl: './family-page.component.css',
})
export class FamilyPage {
  protected readonly nav = inject(ProductsNav);
  /**
   * OpenFamily injects services in its own fields, so it has to be made here, while there is an
   * injection context. The id is read once, when the page is made.
   */
  protected readonly open = new OpenFamily(shownId());
  protected readonly names = FULFILLMENT_NAME;
  protected readonly newRole = signal('');
  protected readonly newDesign = signal('');
  readonly #questions = inject(AppDialogs);
  readonly #products = inject(PLATFORM_BRIDGE).products;
  readonly #status = resource({ loader: async () => this.#products?.status?.() });
  /** Those who can make products in this run, and whoever was chosen earlier. */
  protected readonly makers = computed(() => {
    const status = this.#status.hasValue() ? this.#status.value() : undefined;
    // With no usable status, be it still loading, failed or refused, the makers are those offered
    // for 'printify'.
    const offered = offeredMakers(status && !refused(status) ? status.kind : 'printify');
    const chosen = this.open.family()?.defaultProviderType;
    // The Set keeps a chosen maker that is also offered from being listed twice.
    return [...new Set([...offered, ...(chosen ? [chosen] : [])])];
  });

  constructor() {
    keepTyped({
      view: 'products',
      // A design picked without a role name doesn't count as unsaved work.
      isTouched: () => this.newRole().trim() !== '',
      loses: () => `The role “${this.newRole().trim()}” isn’t in the family yet.`,
      leave: () => this.newRole.set(''),
    });
  }

  /**
   * Gives an edit in the form OpenFamily.save takes: ' Smiths ' leads to { name: 'Smiths' }.
   */
  protected rename = (name: string) => () => ({ name: name.trim() });

  /** What was typed stays where the role isn't taken. */
  protected async addRole(): Promise<void> {
    if (!(await this.open.addRole(this.newRole(), this.newDesign()))) return;
    this.newRole.set('');
    this.newDesign.set('');
  }

  protected async setMaker(maker: string): Promise<void> {
    // An empty choice becomes undefined. The key stays in the edit, so it replaces the earlier
    // maker when it is spread over the family.
    const defaultProviderType = (maker || undefined) as FulfillmentProvider;
    await this.open.save(() => ({ defaultProviderType }), 'New products of this family start with that.');
  }

  protected async remove(): Promise<void> {
    const isSure = await this.#questions.confirm({
      title: 'Delete family',
      message: `Delete the family “${this.open.family()!.name}”?`,
      detail: 'Its products are kept as separate products. Nothing at a provider or on Etsy changes.',
      ok: 'Delete',
      danger: true,
    });
    // A refused removal keeps the seller on this page.
    if (isSure && (await this.open.remove())) this.nav.home();
  }
}
