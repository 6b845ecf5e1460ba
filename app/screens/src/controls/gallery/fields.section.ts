/*
 * Shows the browser's own form controls in their plain, filled, invalid, disabled and mixed
 * states. It is markup and layout alone: the class is empty, so what is typed or ticked stays in
 * the elements and reaches no other code.
 */
import { Component } from '@angular/core';

/**
 * The labels wrap their inputs, so no ids are needed; the two sliders stand without a label and
 * carry `aria-label` instead. `indeterminate` has no HTML attribute, so it is bound as a property.
 * The switches are still checkboxes, told apart by their role. A range runs from 0 to 100 by
 * default, so the value 40 goes with `--p: 40%`; change both together. The `wide` field spans both
 * columns.
 */
@Component({
  selector: 'pellu-fields-section',
  template: `
    <label class="field">
      <span>Name</span>
      <input type="text" value="Summer market" />
    </label>
    <label class="field">
      <span>Search</span>
      <input type="search" placeholder="Search designs, including text inside them" />
    </label>
    <label class="field">
      <span>Paper</span>
      <select>
        <option>Letter, 8.5 × 11 in</option>
        <option>A4</option>
      </select>
    </label>
    <label class="field">
      <span>Link</span>
      <input type="text" value="not a link" aria-invalid="true" />
      <span class="trouble">Type a web address, an e-mail address or a phone number.</span>
    </label>
    <label class="field">
      <span>Width</span>
      <span class="field-frame"><input type="number" value="1080" />px</span>
    </label>
    <label class="field">
      <span>Not now</span>
      <input type="text" value="Locked" disabled />
    </label>
    <label class="field wide">
      <span>Description</span>
      <textarea>Handmade cards for the summer market.</textarea>
    </label>
    <p>
      <label><input type="checkbox" />Bleed</label>
      <label><input type="checkbox" checked />Trim marks</label>
      <label><input type="checkbox" [indeterminate]="true" />Some</label>
      <label><input type="checkbox" disabled />No</label>
      <label><input type="checkbox" disabled checked />No</label>
    </p>
    <p>
      <label><input type="radio" />Print</label>
      <label><input type="radio" checked />Cut</label>
      <label><input type="checkbox" role="switch" />Snap</label>
      <label><input type="checkbox" role="switch" checked />Guides</label>
      <label><input type="checkbox" role="switch" checked disabled />No</label>
    </p>
    <input type="range" value="40" style="--p: 40%" aria-label="Plain slider" />
    <input type="range" value="40" disabled aria-label="Disabled slider" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-3) var(--space-4);
      align-items: start;
    }
    .wide {
      grid-column: 1 / -1;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-3);
    }
  `,
})
export class FieldsSection {}
