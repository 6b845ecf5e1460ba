import { Component, computed, inject, resource, signal } from '@angular/core';
import { ShortcutService } from '../../../../services/shortcuts/shortcut.service.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { FindBar } from '../../../../controls/lists/find-bar.component.ts';

/** Guides, the keys of every command, and a way to ask the makers for something. */
@Component({
  selector: 'pellu-help',
  imports: [FindBar],
  templateUrl: './help-panel.component.html',
  styleUrl: './help-panel.component.css',
})
export class HelpPanel {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #keys = inject(ShortcutService);
  protected readonly query = signal('');
  protected readonly wish = signal('');
  readonly #addresses = resource({ loader: async () => this.#platform.siteAddresses?.() });
  /** Null while they aren't known, or where the host has none. */
  protected readonly site = computed(
    () => (this.#addresses.hasValue() ? this.#addresses.value() : undefined) ?? null,
  );

  /** The groups with a row whose label, keys or heading has every word of the search. */
  protected readonly found = computed(() => {
    const words = typedWords(this.query());
    return this.#keys
      .help()
      .map(({ group, rows }) => ({
        group,
        rows: bestFirst(rows, ({ label, keys }) =>
          fit(words, label.toLowerCase(), `${group} ${keys}`.toLowerCase()),
        ),
      }))
      .filter(({ rows }) => rows.length > 0);
  });

  protected readonly mailto = computed(() => {
    const wish = this.wish().trim();
    const support = this.site()?.support;
    if (!wish || !support) return null;
    return `mailto:${support}?subject=${encodeURIComponent('A wish for Vantelle')}&body=${encodeURIComponent(wish)}`;
  });
}
