/*
 * Lets the seller edit an item's options and keeps the priced rows in step with them. The editor
 * reports a changed list, `change` works out the rows for it, and one patch stores both, from
 * which the template draws again. Rows seen earlier are remembered as long as this component
 * lives.
 */
import { Component, computed, inject } from '@angular/core';
import { OPTIONS } from '@vantelle/selling/listing/limits';
import { normaliseOptions, type ItemOption, type OptionRow } from '@vantelle/selling/listing/options';
import { OptionEditor } from '../option-editor.component.ts';
import { FieldIssues } from '../field-issues.component.ts';
import { Listing } from '../listing.ts';
import { SupplierPanel } from '../supplier/supplier-panel.component.ts';
import { FILE_OPTIONS, presetsFor } from './option-presets.table.ts';
import { OptionRows } from './option-rows.component.ts';

/** What a buyer chooses of the item, with a price for each combination. */
@Component({
  selector: 'pellu-item-options',
  imports: [FieldIssues, OptionEditor, OptionRows, SupplierPanel],
  template: `
    <h3>Item options</h3>
    @if (listing.isPhysical()) {
      <pellu-supplier />
    }
    <pellu-option-editor
      [options]="listing.draft().options"
      [presets]="presets()"
      [hidesUsed]="true"
      [most]="limits.maxOptions"
      [mostValues]="limits.maxValues"
      [mostVariants]="limits.maxCombinations"
      (changed)="change($event)"
    />
    <pellu-field-issues [fields]="['options']" />
    @if (rows().length) {
      <pellu-option-rows />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class ItemOptions {
  protected readonly listing = inject(Listing);
  protected readonly rows = computed(() => this.listing.draft().optionRows);
  protected readonly limits = OPTIONS;
  /**
   * Physical items get presets by what they are; files get a fixed list.
   */
  protected readonly presets = computed(() => {
    const { facts, title, supplier, taxonomyPath } = this.listing.draft();
    return this.listing.isPhysical()
      ? presetsFor(facts.product, title, supplier?.title ?? '', taxonomyPath)
      : FILE_OPTIONS;
  });

  /** Every combination that there was, by its values: one that returns has what was typed for it. */
  readonly #known = new Map<string, OptionRow>();

  protected change(changed: readonly ItemOption[]): void {
    // Remembered before the patch replaces them. Lower case makes ["S"] and ["s"] one key, and the
    // latest row wins.
    for (const row of this.rows()) this.#known.set(JSON.stringify(row.values).toLowerCase(), row);
    // All remembered rows are offered, not just the current ones: with S at 12, adding a second
    // option and removing it finds ["S"] and its 12 again.
    const { options, rows } = normaliseOptions(changed, [...this.#known.values()]);
    this.listing.patch({ options, optionRows: rows });
  }
}
