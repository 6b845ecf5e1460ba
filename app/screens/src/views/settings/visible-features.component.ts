import { Component, computed, inject, signal } from '@angular/core';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { FEATURE_ROWS } from './features.table.ts';

/** What the editor shows and does by itself. */
@Component({
  selector: 'pellu-visible-features',
  template: `
    <div class="body">
      <p class="about">
        Switch off what you don't use and its panel disappears. Nothing is removed from your designs — turn a
        feature back on and its settings are still there.
      </p>
      @if (looksForUpdates() !== null) {
        <label class="row">
          <strong>Auto check for updates</strong>
          <span class="hint">
            Check for a new version once each time the app opens. Off, nothing is checked at start-up; click
            the version number to check and update yourself.
          </span>
          <input
            #looks
            type="checkbox"
            role="switch"
            data-feature="updates"
            [checked]="looksForUpdates()"
            (change)="lookForUpdates(looks)"
          />
        </label>
      }
      <label class="row">
        <strong>Save automatically</strong>
        <span class="hint">
          Changes are saved a moment after you make them. Off, a design is saved only when you press Save.
        </span>
        <input
          type="checkbox"
          role="switch"
          [checked]="prefs.autosave()"
          (change)="prefs.setAutosave(!prefs.autosave())"
        />
      </label>
      <label class="row">
        <strong>Products and Etsy <small>being tested</small></strong>
        <span class="hint">
          What you sell, in the side bar, and the connections to Etsy, Printify and Merchize.
        </span>
        <input
          type="checkbox"
          role="switch"
          data-feature="commerce"
          [checked]="prefs.commerce()"
          (change)="prefs.setCommerce(!prefs.commerce())"
        />
      </label>
      <div class="rule"></div>
      @for (feature of features; track feature.key) {
        <label class="row">
          <strong>{{ feature.label }}</strong>
          <span class="hint">{{ feature.hint }}</span>
          <input
            type="checkbox"
            role="switch"
            [attr.data-feature]="feature.key"
            [checked]="prefs.visible(feature.key)"
            (change)="prefs.setVisible(feature.key, !prefs.visible(feature.key))"
          />
        </label>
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
  readonly #host = inject(PLATFORM_BRIDGE);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly features = FEATURE_ROWS;
  protected readonly hidden = computed(
    () => FEATURE_ROWS.filter(({ key }) => !this.prefs.visible(key)).length,
  );
  /** Null until the host has answered, and for a copy that never looks. */
  protected readonly looksForUpdates = signal<boolean | null>(null);

  constructor() {
    void this.#host.looksForUpdates?.().then((looks) => this.looksForUpdates.set(looks));
  }

  /** The switch shows what the host could keep. */
  protected async lookForUpdates(field: HTMLInputElement): Promise<void> {
    const looks = await this.#host.lookForUpdates?.(field.checked);
    this.looksForUpdates.set(looks ?? null);
    field.checked = looks === true;
  }
}
