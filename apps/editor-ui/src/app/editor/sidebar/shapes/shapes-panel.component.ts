import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { FindBar } from '../../../ui/find-bar.component.ts';
import { MyElementsSection } from './my-elements-section.component.ts';
import { MyElements } from './my-elements.ts';
import { ShapeGroupView } from './shape-group.component.ts';
import { entriesOf, groupsOf, type PanelGroup } from './shape-groups.ts';
import { ShapeLibrary } from './shape-library.ts';
import { ShapeStrip } from './shape-strip.component.ts';
import { ShapeTile } from './shape-tile.component.ts';

const PAGE = 60;

/** Everything that goes onto a page as a drawing: shapes, art, icons, and what the person keeps. */
@Component({
  selector: 'pellu-shapes',
  imports: [FindBar, MyElementsSection, ShapeGroupView, ShapeStrip, ShapeTile],
  templateUrl: './shapes-panel.component.html',
  styleUrls: ['../../../ui/tile-groups.css', './shapes-panel.component.css'],
})
export class ShapesPanel {
  readonly #prefs = inject(EditorPrefs);
  readonly #mine = inject(MyElements);
  protected readonly library = inject(ShapeLibrary);
  protected readonly query = signal('');
  protected readonly tab = signal('shapes');
  protected readonly opened = signal<PanelGroup | null>(null);
  protected readonly error = signal('');
  protected readonly tabs = computed(() => this.library.art()?.artTabs() ?? []);
  readonly #groups = computed(() => this.tabs().flatMap(groupsOf));
  protected readonly shownGroups = computed(() => this.#groups().filter(({ tab }) => tab === this.tab()));
  protected readonly recent = computed(() => (this.#mine.state(), this.library.recent()));
  protected readonly favourites = computed(() => {
    this.#mine.state();
    return entriesOf(this.#prefs.state().favourites['shape'] ?? [], (key) => this.library.find(key));
  });
  protected readonly favouriteGroup = computed<PanelGroup>(() => ({
    ...{ id: 'favourites', name: 'Favourites', tab: 'shapes', tabName: 'Shapes', topics: [] },
    keys: this.favourites().map(({ key }) => key),
  }));

  /** What fits the search, on all tabs; null without one. */
  protected readonly results = computed(() => {
    const art = this.library.art();
    const words = art?.searchWords(this.query()) ?? [];
    if (!art || !words.length) return null;
    return art.searchPieces(this.tabs(), this.query());
  });
  protected readonly foundGroups = computed(() => {
    const art = this.library.art();
    if (!art || !this.results()) return [];
    const words = art.searchWords(this.query());
    return this.#groups().filter(({ name }) => art.matches(words, name));
  });
  protected readonly shown = linkedSignal({ source: this.results, computation: () => PAGE });
  protected readonly page = computed(() =>
    entriesOf((this.results() ?? []).slice(0, this.shown()), (key) => this.library.find(key)),
  );
  protected readonly pageSize = PAGE;

  constructor() {
    void this.#mine.load();
    void this.library
      .ready()
      .catch((failure: unknown) => this.error.set(`Could not load the drawings: ${ipcMessage(failure)}`));
  }

  protected async add(key: string): Promise<void> {
    this.error.set('');
    try {
      await this.library.add(key);
    } catch (failure) {
      this.error.set(`Could not add that: ${ipcMessage(failure)}`);
    }
  }
}
