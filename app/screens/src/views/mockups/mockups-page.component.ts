/*
 * Derives the lists of the mockups page from the studio's mockups and the filters of MockupsPlace,
 * and starts the actions on them. The filters are that service's own signals, so a write here
 * changes them there and the computed lists follow. A chosen or dropped design goes to the studio,
 * from where the preview picks it up, while downloads and new designs go through MockupFiles.
 * Whether a new design is opened at once is decided only after it is made.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, DestroyRef, effect, inject, signal, untracked } from '@angular/core';
import {
  FEATURED_ROWS,
  MOCKUP_CATALOGUE,
  type CatalogueKind,
} from '@vantelle/design-format/mockup/catalogue.table';
import { featuredRow, mockupsIn, searchMockups } from '@vantelle/design-format/mockup/catalogue';
import { isPrintedBare } from '@vantelle/design-format/mockup/element';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';
import { HomeFind } from '../../services/window/home-find.ts';
import { Hands } from '../../services/tool-calls/hands.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { WrittenFiles } from '../../services/window/written-files.ts';
import { ColorField } from '../../controls/colour/color-field.component.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { EdgeScroll } from '../../controls/lists/edge-scroll.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { LevelBack } from '../../controls/panels/level-back.component.ts';
import { PageHead } from '../../controls/panels/page-head.component.ts';
import { DESIGN_CHOOSER } from './choosers.ts';
import { MockupBand } from './mockup-band.component.ts';
import { MockupDrawer } from './mockup-drawer.ts';
import { MockupFiles } from './mockup-files.ts';
import { MockupStudio } from './mockup-studio.ts';
import { MockupTile } from './mockup-tile.component.ts';
import { MockupsPlace } from './mockups-place.ts';
import { fit, hasGround } from './pictures.ts';

/**
 * Imported on call, so the page itself doesn't pull in the dialog's code.
 */
const FORMAT = async () => (await import('./format.dialog.ts')).FormatDialog;

const PREVIEW_SIDE = 216;
/** So long the editor tells how many pages came of the mockups. */
const PAGES_TOLD_MS = 3000;

interface Row {
  id: string;
  title: string;
  mockups: readonly ListedMockup[];
}

/** The person's design on every product, to look at, to save and to design with. */
@Component({
  selector: 'pellu-mockups',
  imports: [
    ArrowKeys,
    ColorField,
    EdgeScroll,
    Icon,
    LevelBack,
    MockupBand,
    MockupTile,
    NgTemplateOutlet,
    PageHead,
  ],
  templateUrl: './mockups-page.component.html',
  styleUrl: './mockups-page.component.css',
})
export class MockupsPage {
  protected readonly studio = inject(MockupStudio);
  readonly #drawer = inject(MockupDrawer);
  readonly #files = inject(MockupFiles);
  protected readonly written = inject(WrittenFiles);
  readonly #dialogs = inject(Dialogs);
  readonly #editor = inject(LazyEditor);
  readonly #state = inject(WindowState);
  readonly #hands = inject(Hands);

  protected readonly tabs = [{ id: 'featured', label: 'Featured' }, ...MOCKUP_CATALOGUE];
  readonly #place = inject(MockupsPlace);
  protected readonly tab = this.#place.tab;
  protected readonly query = this.#place.query;
  protected readonly whole = this.#place.whole;
  protected readonly kind = this.#place.kind;
  protected readonly style = this.#place.style;
  protected readonly over = signal(false);

  protected readonly featured = computed((): Row[] => {
    const all = this.studio.mockups();
    const favourites = all.filter(({ id }) => this.studio.isFavourite(id));
    const rows = FEATURED_ROWS.map((row) => ({ ...row, mockups: featuredRow(all, row) }));
    // Favourites come first, and rows without mockups fall away, so a person without favourites
    // sees no empty row for them.
    return [{ id: 'favourites', title: 'Your favourites', mockups: favourites }, ...rows].filter(
      ({ mockups }) => mockups.length > 0,
    );
  });
  /** The two that show the design at the top. */
  protected readonly pair = computed(
    () => {
      // Favourites are left out, so marking one doesn't change the products at the top.
      const [first, second] = this.featured().filter(({ id }) => id !== 'favourites');
      // Takes the first mockup of each of the first two rows. A single row with a and b gives both
      // of them, and no rows give an empty list. The equal below keeps the former array when the
      // same products come out, so a recomputed featured() doesn't wake the readers.
      return [first?.mockups[0], second?.mockups[0] ?? first?.mockups[1]].filter((one) => one !== undefined);
    },
    { equal: (pair, other) => pair.length === other.length && pair.every((one, at) => one === other[at]) },
  );
  /**
   * Undefined when no row is opened whole, and also when the opened one has lost its last mockup,
   * since featured() drops empty rows.
   */
  protected readonly wholeRow = computed(() => this.featured().find(({ id }) => id === this.whole()));
  protected readonly group = computed(() => MOCKUP_CATALOGUE.find(({ id }) => id === this.tab()));
  protected readonly typed = computed(() => this.query().trim());
  protected readonly found = computed(() => searchMockups(this.studio.mockups(), this.query()));
  protected readonly shown = computed(() =>
    mockupsIn(this.studio.mockups(), this.tab(), this.kind()?.kind, this.style()),
  );
  /** Some of the chosen products would show the background of the design as a sheet. */
  protected readonly showsSheet = computed(() => {
    const design = this.studio.design();
    // hasGround comes last, so the picture is looked into only when a chosen product is printed
    // bare.
    return !!design && this.studio.selectedList().some(isPrintedBare) && hasGround(design);
  });
  protected readonly firstThumb = signal('');
  protected readonly preview = computed(() => {
    const design = this.studio.design();
    return design && fit(design, design, PREVIEW_SIDE).toDataURL();
  });

  constructor() {
    void this.studio.load();
    void this.studio.freshen();
    this.#place.follow();
    // Runs again when the list of chosen mockups changes, and when the drawer's version does,
    // which #drawFirst reads.
    effect(() => this.#drawFirst(this.studio.selectedList()[0]));
    // find writes to the same signal that is offered as query, so the search field and the page
    // share one text.
    const release = inject(HomeFind).offer({
      placeholder: 'Search mockups',
      label: 'Search mockups',
      query: this.query,
      find: (text) => this.query.set(text),
      active: signal(false),
      summary: signal(''),
    });
    inject(DestroyRef).onDestroy(release);
  }

  /** Shows the first chosen mockup once it is drawn, unless something else is to be seen by then. */
  #drawFirst(mockup: ListedMockup | undefined): void {
    const version = this.#drawer.version();
    // Untracked, so that signals read inside tile() don't start the effect again; the version is
    // read outside for just that purpose. With nothing chosen, the empty string clears the
    // picture.
    const drawn = untracked(() => (mockup ? this.#drawer.tile(mockup, true) : Promise.resolve('')));
    // A tile that arrives after the version has changed is dropped, and one that fails leaves the
    // former picture in place.
    drawn.then(
      (tile) => version === this.#drawer.version() && this.firstThumb.set(tile),
      () => {},
    );
  }

  protected openTab(id: string): void {
    this.tab.set(id);
    // Clears the style as well. A kind left from the former tab would otherwise go on filtering
    // the new one.
    this.pickKind(null);
    this.whole.set(null);
    this.query.set('');
  }

  protected pickKind(kind: CatalogueKind | null): void {
    this.kind.set(kind);
    this.style.set('');
  }

  protected count(kind: string, style = ''): number {
    // An empty style counts the whole kind. With a style given, a mockup that lists no styles
    // doesn't count.
    return this.studio
      .mockups()
      .filter(({ kinds, styles }) => kinds.includes(kind) && (!style || styles?.includes(style))).length;
  }

  protected async choose(): Promise<void> {
    const chosen = await this.#dialogs.open(DESIGN_CHOOSER);
    if (chosen) await this.studio.use(chosen);
  }

  protected drop(event: DragEvent): void {
    const file = event.dataTransfer?.files[0];
    this.over.set(false);
    // Without a file the event is left alone, so other handlers can still take the drop. Of
    // several files only the first is used.
    if (!file) return;
    event.preventDefault();
    event.stopPropagation();
    void this.studio.useFile(file);
  }

  protected async download(mockups: readonly ListedMockup[]): Promise<void> {
    const format = await this.#dialogs.open(FORMAT);
    // Without a format from the dialog, nothing is drawn or saved.
    if (format) await this.#files.download(mockups, format);
  }

  /** Makes a design with a page for each of the mockups, and opens it unless the person has gone on to something else. */
  protected async edit(mockups: readonly ListedMockup[]): Promise<void> {
    const made = await this.#files.makeDesign(mockups);
    if (!made) return;
    const open = (): Promise<void> => this.#editor.openDesign(made.id);
    // Asked after the design is made, as the person may have moved on by then. If they have left
    // the page or are typing, the design isn't opened over their work but put in ready, together
    // with the function that opens it.
    if (this.#state.view() !== 'mockups' || this.#hands.areTypingIn())
      return this.#state.ready.set({ name: made.name, open });
    this.#state.backTo.set('mockups');
    await open();
    const { length } = mockups;
    // A single page needs no count, and an error told while opening must not be covered by it.
    // Three mockups give '3 mockups → 3 pages, one for each'.
    if (length > 1 && this.#state.statusTone() !== 'error')
      this.#state.sayFor(PAGES_TOLD_MS, `${length} mockups → ${length} pages, one for each`);
  }
}
