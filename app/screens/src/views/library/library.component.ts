/*
 * Shows the designs of the library and keeps them in step with navigation, search, imports and the
 * window's state. The constructor does the wiring: it starts the first loads, then ties each
 * outside change to a reload, a refresh or a scroll. Opening a design or a page first stores the
 * place in `nav.opened` and then emits, and the next screen's first load takes the stored count
 * from there. Files dragged over the screen go to the import service, and the filters are lent to
 * the find bar.
 */
import {
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  output,
  signal,
  viewChild,
  type TemplateRef,
} from '@angular/core';
import type { StudioKind } from '@vantelle/design-format';
import type { PendingRecovery } from '@vantelle/host-bridge';
import { HomeFind } from '../../services/window/home-find.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { carriesFiles, takeDrop } from '../../services/media/drag-kinds.ts';
import { preference } from '../../services/preferences/preferences.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { PageHead } from '../../controls/panels/page-head.component.ts';
import { whenMoved } from '../../controls/timing/when-moved.ts';
import { LIBRARY_LOOK, type LibrarySort, type LibraryView } from './library-look.ts';
import { CollectionActions } from './collection-actions.ts';
import { CollectionSheets } from './collection-sheets.component.ts';
import { CreateBar } from './create-bar.component.ts';
import { DesignActions } from './design-actions.ts';
import { DesignGrid } from './design-grid.component.ts';
import { DesignPages } from './design-pages.component.ts';
import { ImportLines } from './import-lines.component.ts';
import { ImportQuestionSheet } from './import-question.component.ts';
import { LibraryEmpty } from './library-empty.component.ts';
import { LibraryFilters } from './library-filters.component.ts';
import { LibraryImports } from './library-imports.ts';
import { LibraryList } from './library-list.ts';
import { LibraryNav } from './library-nav.ts';
import { ChosenScope } from './chosen-scope.ts';
import { LibrarySelection } from './library-selection.ts';
import { Offered } from './offered.ts';
import { SelectionBar } from './selection-bar.component.ts';
import { Welcome } from './welcome.component.ts';

/** A page of a design, counted from 1. */
export interface DesignPage {
  id: string;
  page: number;
}

/**
 * `sortBy` gets a plain string and casts it to `LibrarySort` without a check, so the typed `sort`
 * values here are what keeps that cast true.
 */
const ORDERS: readonly { sort: LibrarySort; label: string }[] = [
  { sort: 'added', label: 'Recently created' },
  { sort: 'edited', label: 'Recently edited' },
  { sort: 'name', label: 'Name A–Z' },
];

/** The designs of the library: to find, open, sort and tidy. */
@Component({
  selector: 'pellu-library',
  imports: [
    CollectionSheets,
    CreateBar,
    DesignGrid,
    DesignPages,
    Icon,
    ImportLines,
    ImportQuestionSheet,
    LibraryEmpty,
    LibraryFilters,
    PageHead,
    SelectionBar,
    Welcome,
  ],
  providers: [CollectionActions, DesignActions, LibraryList, LibrarySelection],
  templateUrl: './library.component.html',
  styleUrl: './library.component.css',
  host: {
    '(dragenter)': 'onDragOver($event)',
    '(dragover)': 'onDragOver($event)',
    '(dragleave)': 'onDragLeave($event)',
    '(drop)': 'onDrop($event)',
  },
})
export class Library {
  /** The id of a design to open. */
  readonly open = output<string>();
  readonly openPage = output<DesignPage>();
  readonly newDesign = output();
  /** The way to a new document of another kind. */
  readonly openStudio = output<StudioKind>();

  /**
   * The list, the selection and both action services are provided by this component, so they begin
   * anew with each screen.
   */
  protected readonly list = inject(LibraryList);
  /**
   * This one is not among the component's providers, so the place it holds in `opened` does not
   * end with the screen.
   */
  protected readonly nav = inject(LibraryNav);
  protected readonly scope = inject(ChosenScope);
  protected readonly selection = inject(LibrarySelection);
  protected readonly designs = inject(DesignActions);
  protected readonly collections = inject(CollectionActions);
  protected readonly imports = inject(LibraryImports);
  protected readonly look = preference(LIBRARY_LOOK);
  /**
   * Stays empty where the host can not list recoveries or the call fails.
   */
  protected readonly recovered = signal<readonly PendingRecovery[]>([]);
  /** Files are being dragged over the screen. */
  protected readonly dropping = signal(false);
  /**
   * "Not in a collection" goes first; without a chosen collection the title falls back to all
   * designs.
   */
  protected readonly title = computed(() =>
    this.scope.uncollected() ? 'Not in a collection' : (this.scope.collection()?.name ?? 'All designs'),
  );
  /** The library holds no design at all. */
  protected readonly isNew = computed(
    () =>
      !this.list.total() &&
      !this.list.narrowed() &&
      !this.nav.query().trim() &&
      !this.scope.collection() &&
      (!this.scope.uncollected() || !this.nav.allCount()),
  );
  protected readonly orders = ORDERS;
  protected readonly skeletons = Array(12);
  /**
   * Undefined while no grid is rendered, so every use goes through `?.`.
   */
  private readonly grid = viewChild(DesignGrid);
  private readonly filters = viewChild<TemplateRef<unknown>>('filters');

  constructor() {
    // Hands over how many designs were listed when one was opened; undefined when none was.
    void this.list.load(this.nav.opened()?.listed);
    void this.list.loadTags();
    void this.collections.loadCollections();
    // The selection goes before the new list loads, so that no design chosen in the old place
    // stays chosen in the new one.
    whenMoved(this.nav.changed, () => {
      this.selection.clear();
      void this.list.load();
    });
    whenMoved(this.nav.askNew, () => this.collections.askName('new'));
    whenMoved(this.nav.askFirst, () => this.grid()?.focusFirst());
    // `inject` works only while the component is being constructed, so the element is fetched here
    // and not inside `showTop`.
    const { nativeElement: screen } = inject<ElementRef<Element>>(ElementRef);
    const showTop = (): void => screen.scrollIntoView({ block: 'start' });
    // `onSearch` returns the function that ends the listening; it runs on destroy, or the
    // navigation would go on calling a screen that is gone.
    const deaf = this.nav.onSearch(() => {
      void this.list.onSearch();
      showTop();
    });
    inject(DestroyRef).onDestroy(deaf);
    // How an import gets on, and what came of it, stands above the designs.
    whenMoved(this.imports.importing, () => this.imports.importing() && showTop());
    whenMoved(this.imports.finished, () => void this.designs.refresh());
    whenMoved(inject(WindowState).ready, () => void this.designs.refresh());
    // The operation is optional: without it the whole chain is skipped, `then` and `catch`
    // included.
    inject(PLATFORM_BRIDGE)
      .listRecovery?.()
      .then((recovered) => this.recovered.set(recovered))
      // Without the list there is no reminder; opening a design still offers what was kept of it.
      .catch(() => {});
    // Must be called from the constructor, because it uses `inject` and `effect`.
    this.#offerFilters();
  }

  /**
   * Serves both dragenter and dragover. A browser allows a drop only where these events are
   * cancelled; a drag without files, such as one of text, returns before that and is left alone.
   */
  protected onDragOver(event: DragEvent): void {
    if (!this.imports.offered || !carriesFiles(event)) return;
    event.preventDefault();
    event.dataTransfer!.dropEffect = 'copy';
    this.dropping.set(true);
  }

  /**
   * The event also bubbles up when the pointer passes from one child to another. `relatedTarget`
   * is the element being entered, so the mark goes only when that lies outside, or is null as on
   * leaving the window.
   */
  protected onDragLeave({ currentTarget, relatedTarget }: DragEvent): void {
    if (!(currentTarget as Element).contains(relatedTarget as Node | null)) this.dropping.set(false);
  }

  /**
   * Cancelling keeps the browser from opening the file itself. No dragleave follows a drop, so the
   * mark is taken off here too.
   */
  protected onDrop(event: DragEvent): void {
    if (!this.imports.offered || !carriesFiles(event)) return;
    event.preventDefault();
    this.dropping.set(false);
    void this.imports.takeFiles(takeDrop(event).files);
  }

  protected setView(view: LibraryView): void {
    this.look.set({ ...this.look(), view });
  }

  protected sortBy(sort: string): void {
    void this.list.sortBy(sort as LibrarySort);
  }

  protected openDesign(id: string): void {
    this.#keepPlace(id);
    this.open.emit(id);
  }

  /**
   * Without an id there is nothing to open, and the screen stays as it is.
   */
  protected async makeFromRecipe(): Promise<void> {
    const id = await this.designs.makeFromRecipe();
    if (id) this.openDesign(id);
  }

  /**
   * `pagesOf` is emptied first, so the choice of pages is no longer open when the page is asked
   * for.
   */
  protected pickPage(id: string, page: number): void {
    this.designs.pagesOf.set(null);
    this.#keepPlace(id);
    this.openPage.emit({ id, page });
  }

  /**
   * Must run before the emit, while the list and the grid still stand; `top` is 0 where the grid
   * is missing or does not know the design.
   */
  #keepPlace(id: string): void {
    this.nav.opened.set({ id, listed: this.list.designs().length, top: this.grid()?.topOf(id) ?? 0 });
  }

  /** The find bar above the screen gets the filters while there is something to choose, or to take back. */
  #offerFilters(): void {
    // Both are injected before the effect, since its callback runs outside the injection context.
    const find = inject(HomeFind);
    const { studios } = inject(Offered);
    effect((onCleanup) => {
      const options = this.filters();
      // The last design with the chosen tag may be gone, and the tag with it.
      if (!options || !(studios.length || this.list.tags().length || this.list.narrowed())) return;
      // The query and the summary are passed as uncalled signals, so typing in the find bar does
      // not make this effect offer the filters again.
      const release = find.offer({
        query: this.nav.query,
        find: (text) => this.nav.search(text),
        active: this.list.narrowed,
        summary: this.list.filterWords,
        clear: () => void this.list.showEverything(),
        options,
      });
      // Runs before the effect's next round and on destroy, so no earlier offer is left standing.
      onCleanup(release);
    });
  }
}
