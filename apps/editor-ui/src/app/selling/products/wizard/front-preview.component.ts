import { Component, computed, inject } from '@angular/core';
import { frontSide } from '@vantelle/design-format/products/index';
import { priceRows } from '@vantelle/design-format/products/new-product/index';
import { PageThumbs } from '../../../library/index.ts';
import { counted } from '../../../ui/counted.ts';
import { DesignRows } from '../design-rows.ts';
import { WizardState } from './wizard-state.ts';

const MADE_BY = { manual: 'made by hand', later: 'maker not chosen yet' } as const;

/** The product that is being made, in sight at every step: its front, its name and how many variants it has. */
@Component({
  selector: 'pellu-front-preview',
  template: `
    @if (picture(); as url) {
      <img alt="" [src]="url" />
      <b>{{ state.draft().name }}</b>
      <span class="muted">{{ facts() }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-1);
      overflow-wrap: anywhere;
    }
    img {
      width: 100%;
      max-height: 280px;
      margin-bottom: var(--space-2);
      padding: var(--space-3);
      border-radius: var(--radius-large);
      background: var(--well);
      object-fit: contain;
    }
  `,
})
export class FrontPreview {
  protected readonly state = inject(WizardState);
  readonly #designs = inject(DesignRows);
  readonly #thumbs = inject(PageThumbs);
  protected readonly picture = computed(() => {
    const front = this.state.draft().artwork[frontSide(this.state.facts().positions)];
    return front && this.#thumbs.of(this.#designs.of(front.designId), front.page);
  });
  protected readonly facts = computed(() => {
    const draft = this.state.draft();
    const count = priceRows(draft, this.state.facts().isCatalog).length;
    const maker = draft.fulfillment === 'manual' || draft.fulfillment === 'later' ? draft.fulfillment : null;
    return `${counted(count, 'variant')}, ${maker ? MADE_BY[maker] : 'made by Printify'}`;
  });
}
