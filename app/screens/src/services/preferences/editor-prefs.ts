import { computed, effect, inject, Injectable } from '@angular/core';
import { MAX_RECENT, readPrefs, type Feature, type Prefs, type Theme } from './editor-prefs-record.ts';
import { Preferences } from './preferences.ts';

export type * from './editor-prefs-record.ts';

/** The settings that many features read. Those of one feature are declared there, each as a `Preference`. */
@Injectable({ providedIn: 'root' })
export class EditorPrefs {
  readonly #preferences = inject(Preferences);
  readonly state = computed(() => readPrefs(this.#preferences.record(), 'system'));

  constructor() {
    // Without the attribute the window follows the computer.
    effect(() => {
      const { dataset } = document.documentElement;
      if (this.theme() === 'system') delete dataset.theme;
      else dataset.theme = this.theme();
    });
  }

  visible(feature: Feature): boolean {
    return !this.state().hidden.includes(feature);
  }
  setVisible(feature: Feature, on: boolean): void {
    const others = this.state().hidden.filter((hidden) => hidden !== feature);
    this.#change({ hidden: on ? others : [...others, feature] });
  }
  showEverything(): void {
    this.#change({ hidden: [] });
  }

  theme(): Theme {
    return this.state().theme;
  }
  setTheme(theme: Theme): void {
    this.#change({ theme, themePicked: true });
  }

  autosave(): boolean {
    return this.state().autosave !== false;
  }
  setAutosave(on: boolean): void {
    this.#change({ autosave: on ? undefined : false });
  }

  /** Whether products and the web shop are shown. */
  commerce(): boolean {
    return this.state().commerce;
  }
  setCommerce(on: boolean): void {
    this.#change({ commerce: on });
  }

  isFavourite(kind: string, id: string): boolean {
    return this.#favourites(kind).includes(id);
  }
  toggleFavourite(kind: string, id: string): void {
    const others = this.#favourites(kind).filter((favourite) => favourite !== id);
    const next = this.isFavourite(kind, id) ? others : [...others, id];
    this.#change({ favourites: { ...this.state().favourites, [kind]: next } });
  }
  #favourites(kind: string): readonly string[] {
    return this.state().favourites[kind] ?? [];
  }

  /** Newest first. */
  recentOf(kind: string): readonly string[] {
    return this.state().recent[kind] ?? [];
  }
  markRecent(kind: string, id: string): void {
    const before = this.recentOf(kind);
    if (before[0] === id) return;
    const next = [id, ...before.filter((recent) => recent !== id)].slice(0, MAX_RECENT);
    this.#change({ recent: { ...this.state().recent, [kind]: next } });
  }

  /** What was changed goes through the same checks as what was stored. */
  #change(change: Partial<Prefs>): void {
    this.#preferences.store({ ...change, ...readPrefs({ ...this.state(), ...change }, this.theme()) });
  }
}
