import { Component, inject } from '@angular/core';
import { splitAtCommas } from '@vantelle/design-format/words/fold-text';
import { ITEM } from '@vantelle/selling/listing/limits';
import { FieldIssues } from '../field-issues.component.ts';
import { Listing } from '../listing.ts';
import { NumberEntry } from '../number-entry.component.ts';

/** What an item that is posted weighs, how large it is, and of what it is made. */
@Component({
  selector: 'pellu-posted-item',
  imports: [FieldIssues, NumberEntry],
  template: `
    @let draft = listing.draft();
    <div class="field">
      <span>Weight, optional</span>
      <div class="line">
        <pellu-number-entry
          name="Weight"
          [value]="draft.itemWeight"
          (changed)="listing.patch({ itemWeight: $event })"
        />
        <select
          #weight
          aria-label="Unit of the weight"
          (change)="listing.patch({ itemWeightUnit: weight.value })"
        >
          @for (unit of units.weightUnits; track unit) {
            <option [selected]="unit === draft.itemWeightUnit">{{ unit }}</option>
          }
        </select>
      </div>
    </div>
    <div class="field">
      <span>Length, width and height, optional</span>
      <div class="line">
        @for (side of sides; track side.field) {
          <pellu-number-entry
            [name]="side.name"
            [value]="draft[side.field]"
            (changed)="setSide(side.field, $event)"
          />
        }
        <select
          #size
          aria-label="Unit of the size"
          (change)="listing.patch({ itemDimensionsUnit: size.value })"
        >
          @for (unit of units.sizeUnits; track unit) {
            <option [selected]="unit === draft.itemDimensionsUnit">{{ unit }}</option>
          }
        </select>
      </div>
    </div>
    <label class="field">
      <span>Materials, with commas between them</span>
      <input
        #materials
        [value]="draft.materials.join(',')"
        (input)="listing.patch({ materials: materials.value ? materials.value.split(',') : [] })"
        (change)="listing.patch({ materials: splitAtCommas(materials.value) })"
      />
    </label>
    <pellu-field-issues [fields]="['itemWeight', 'itemSize', 'materials']" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    .line {
      display: flex;
      gap: var(--space-2);
    }

    pellu-number-entry {
      flex: 1;
    }

    select {
      width: 64px;
    }
  `,
})
export class PostedItem {
  protected readonly listing = inject(Listing);
  protected readonly units = ITEM;
  protected readonly splitAtCommas = splitAtCommas;
  protected readonly sides = [
    { field: 'itemLength', name: 'Length' },
    { field: 'itemWidth', name: 'Width' },
    { field: 'itemHeight', name: 'Height' },
  ] as const;

  protected setSide(side: (typeof this.sides)[number]['field'], length: number | null): void {
    this.listing.patch({ [side]: length });
  }
}
