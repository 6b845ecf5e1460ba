/*
 * Lays out colour fields, angle dials, an HSV picker and two colour grids, with much of it tied to
 * one colour. A bound control gets `colour` as its value and writes its `preview` and `commit`
 * events back to it, so a change in one shows in the others. `alpha` travels the same way between
 * the second field and the first grid. The colours of the page come from `PAGE_COLOURS`, which the
 * component provides itself.
 */
import { Component, signal } from '@angular/core';
import { AngleDial } from '../colour/gradient/angle-dial.component.ts';
import { PAGE_COLOURS, FakePageColours } from '../colour/page-colours.ts';
import { ColorField } from '../colour/color-field.component.ts';
import { ColourGrid } from '../colour/colour-grid.component.ts';
import { HsvPicker } from '../colour/hsv-picker.component.ts';

/**
 * A component's provider runs for each instance of it, so two copies of the section don't share
 * this object, while the controls inside one copy do.
 */
const withColours = (): FakePageColours => {
  const page = new FakePageColours();
  page.colours = ['#12ab34', '#f2542d', '#0e9594', '#f5dfbb', '#562c2c', '#ffffff'];
  return page;
};

@Component({
  selector: 'pellu-colours-section',
  imports: [AngleDial, ColorField, ColourGrid, HsvPicker],
  providers: [{ provide: PAGE_COLOURS, useFactory: withColours }],
  template: `
    <div class="column">
      <pellu-color-field [value]="colour()" (preview)="colour.set($event)" (commit)="colour.set($event)" />
      <pellu-color-field
        [value]="colour()"
        [showPalette]="false"
        [alpha]="alpha()"
        (preview)="colour.set($event)"
        (commit)="colour.set($event)"
        (alphaChange)="alpha.set($event)"
      />
      <pellu-color-field [value]="'#ffffff'" [showPalette]="false" [large]="true" />
      <p>
        @for (one of ['#ffffff', '#12ab34', '#000000']; track one) {
          <pellu-color-field [value]="one" [compact]="true" [showPalette]="false" />
        }
        @for (angle of [0, 45, -90]; track angle) {
          <pellu-angle-dial [value]="angle" />
        }
        <pellu-angle-dial [value]="turned()" (preview)="turned.set($event)" (commit)="turned.set($event)" />
        {{ turned() }}°
      </p>
      <pellu-hsv-picker [value]="colour()" (preview)="colour.set($event)" (commit)="colour.set($event)" />
    </div>
    <pellu-colour-grid
      [field]="true"
      [alpha]="alpha()"
      [value]="colour()"
      [design]="['#12ab34', '#f2542d']"
      [recent]="['#0e9594', '#f5dfbb', '#562c2c']"
      note="Several colours, a gradient or a pattern: a colour here makes it one colour."
      (preview)="colour.set($event)"
      (commit)="colour.set($event)"
      (alphaChange)="alpha.set($event)"
    />
    <pellu-colour-grid
      kind="border"
      [value]="null"
      [marked]="marked"
      [swatches]="['#000000', '#ffffff', '#e0322c', '#1b74e4']"
    />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(230px, 1fr));
      gap: var(--space-5);
      align-items: start;
    }
    .column {
      display: grid;
      gap: var(--space-4);
    }
    p {
      display: flex;
      align-items: center;
      gap: var(--space-2);
    }
  `,
})
export class ColoursSection {
  /**
   * Previews land here as well as commits, so nothing keeps the colour from before a preview.
   */
  protected readonly colour = signal('#12ab34');
  protected readonly alpha = signal(0.4);
  /**
   * Drives just the last dial and the number printed beside it. The dials at 0, 45 and -90 have
   * fixed values and no listeners.
   */
  protected readonly turned = signal(135);
  /**
   * Two of the second grid's four swatches. A Set finds strings by exact match, so keep the same
   * lowercase spelling as in `swatches`.
   */
  protected readonly marked = new Set(['#e0322c', '#ffffff']);
}
