/*
 * Draws one switch for each table row whose value is not null, in two groups with a line between
 * them. A click goes through flip to the row's value, and the page then reads back what was kept.
 * The footer counts the feature rows that are off and can turn everything on again.
 */
import { Component, computed, inject } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { FEATURE_SWITCHES, SWITCHES, type Switched, type SwitchRow } from './switches.table.ts';

/**
 * Calls the row's factory once, so that the template and flip share one Switched. This happens in
 * field initializers, where Angular still allows inject().
 */
const withValue = (row: SwitchRow) => ({ ...row, value: row.value() });

/** What the editor shows and does by itself. */
@Component({
  selector: 'pellu-visible-features',
  template: `
    <div class="body">
      <p class="about">
        Switch off what you don't use and its panel disappears. Nothing is removed from your designs — turn a
        feature back on and its settings are still there.
      </p>
      @for (group of groups; track group) {
        @for (row of group; track row.id) {
          @if (row.value() !== null) {
            <label class="row">
              <strong>
                {{ row.label }}
                @if (row.isBeingTested) {
                  <small>being tested</small>
                }
              </strong>
              <span class="hint">{{ row.hint }}</span>
              <input
                #field
                type="checkbox"
                role="switch"
                [attr.data-feature]="row.id"
                [checked]="row.value()"
                (change)="flip(row.value, field)"
              />
            </label>
          }
        }
        @if (!$last) {
          <div class="rule"></div>
        }
      }
    </div>
    <footer>
      <button type="button" class="button quiet" [disabled]="!hidden()" (click)="prefs.showEverything()">
        Show all{{ hidden() ? ' (' + hidden() + ' hidden)' : '' }}
      </button>
    </footer>
  `,
  styleUrl: './settings-page.css',
})
export class VisibleFeatures {
  protected readonly prefs = inject(EditorPrefs);
  readonly #features = FEATURE_SWITCHES.map(withValue);
  protected readonly groups = [SWITCHES.map(withValue), this.#features];
  protected readonly hidden = computed(() => this.#features.filter(({ value }) => !value()).length);

  /** The switch shows what could be kept. */
  protected async flip(value: Switched, field: HTMLInputElement): Promise<void> {
    await value.set(field.checked);
    // Needed when set keeps the old value: the binding sees true before and true after, writes
    // nothing, and the box would stay as the person clicked it.
    field.checked = value() === true;
  }
}
