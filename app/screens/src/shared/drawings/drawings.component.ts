import { Component, computed, inject, input, linkedSignal, model, output, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { FindBar } from '../../controls/lists/find-bar.component.ts';
import { DrawingCatalogue } from './drawing-catalogue.ts';
import { DrawingGroupView } from './drawing-group.component.ts';
import { groupsOf, piecesOf, type DrawingGroup } from './drawing-groups.ts';
import { DrawingStrip } from './drawing-strip.component.ts';
import { DrawingTile } from './drawing-tile.component.ts';
import type { Piece } from './piece.ts';
import { Pieces } from './pieces.ts';

const PAGE = 60;
const RECENT = 12;

/** A choice among all drawings that is in force. */
export interface Narrowed {
  keys: ReadonlySet<string>;
  /** What they are, and what is said when there are none. */
  name: string;
  none: string;
}

/**
 * Every drawing, to find and to take. Between the tags stands what a screen has beside the catalogue: `own` sections
 * above the shapes, `findFilters` for the search, and `elsewhere`, where else something like it is found.
 */
@Component({
  selector: 'pellu-drawings',
  imports: [ArrowKeys, DrawingGroupView, DrawingStrip, DrawingTile, FindBar],
  templateUrl: './drawings.component.html',
  styleUrls: ['../../controls/lists/tile-groups.css', './drawings.component.css'],
})
export class Drawings {
  readonly narrowed = input<Narrowed | null>(null);
  /** Ends the choice; the search has filters only with it. */
  readonly showAll = input<(() => void) | null>(null);
  /** What is typed into the search. */
  readonly query = model('');
  readonly pick = output<Piece>();
  /** The drawing is to take the place of what is chosen. */
  readonly replace = output<Piece>();
  readonly #prefs = inject(EditorPrefs);
  readonly #catalogue = inject(DrawingCatalogue);
  protected readonly pieces = inject(Pieces);
  readonly #find = (key: string): Piece | null => this.pieces.find(key);
  protected readonly tab = this.#catalogue.shownTab;
  protected readonly opened = signal<DrawingGroup | null>(null);
  protected readonly error = signal('');

  readonly #groups = computed(() => this.pieces.tabs().flatMap(groupsOf));
  protected readonly shownGroups = computed(() => this.#groups().filter(({ tab }) => tab === this.tab()));
  /** As they were when the panel opened: what is clicked stays under the pointer. */
  readonly #recent = this.#prefs.recentOf('shape');
  protected readonly recentGroup = computed(() =>
    this.#ownGroup('recent', 'Recently used', this.#recent, RECENT),
  );
  /** What the person brought along leads them. */
  protected readonly favouriteGroup = computed(() => {
    const uploads = Map.groupBy(this.#prefs.state().favourites['shape'] ?? [], (key) => /^upload:/.test(key));
    const keys = [...(uploads.get(true) ?? []), ...(uploads.get(false) ?? [])];
    return this.#ownGroup('favourites', 'Favourites', keys);
  });

  protected readonly words = computed(() => this.#catalogue.art()?.searchWords(this.query()) ?? []);
  readonly #found = computed(() => (this.words().length ? this.pieces.search(this.query()) : null));
  /** What fits the search and the choice, on all tabs; null without both. */
  protected readonly results = computed(() => {
    const only = this.narrowed()?.keys;
    if (!only) return this.#found();
    return this.#found()?.filter((key) => only.has(key)) ?? [...only].filter(this.#find);
  });
  protected readonly foundGroups = computed(() => {
    const art = this.#catalogue.art();
    return art && this.#found() && !this.narrowed() ? art.fitting(this.#groups(), this.words()) : [];
  });
  /** None while something is searched. */
  protected readonly openTab = computed(() => (this.results() ? null : this.tab()));
  protected readonly shown = linkedSignal({ source: this.results, computation: () => PAGE });
  protected readonly page = computed(() =>
    piecesOf((this.results() ?? []).slice(0, this.shown()), this.#find),
  );
  protected readonly pageSize = PAGE;

  constructor() {
    void this.pieces
      .ready()
      .catch((failure: unknown) => this.error.set(`Could not load the drawings: ${ipcMessage(failure)}`));
  }

  protected showTab(id: string): void {
    this.tab.set(id);
    this.query.set('');
    if (this.narrowed()) this.showAll()?.();
  }

  #ownGroup(id: string, name: string, kept: readonly string[], most = Infinity): DrawingGroup {
    const keys = kept.filter(this.#find).slice(0, most);
    return { id, name, tab: 'shapes', tabName: 'Shapes', topics: [], keys };
  }
}
