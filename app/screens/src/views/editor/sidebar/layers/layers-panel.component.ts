import { afterNextRender, Component, computed, ElementRef, inject, Injector, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { StoredPage } from '../../page/stored-page.ts';
import { Regrouping } from '../../page/groups/regrouping.ts';
import { Masks } from '../../page/groups/masks.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Locks } from '../../page/arranging/locks.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { ContextActions } from '../../page-menu/context-actions.ts';
import type { LayerPlace } from '../../page/groups/regrouping.ts';
import { layerKind, type LayerMember, type LayerRow } from '../../page/elements/selection-model.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { chooseRows, type Held } from '../../../../controls/lists/choose-rows.ts';
import { NgTemplateOutlet } from '@angular/common';
import { FilterChips } from '../../../../controls/lists/filter-chips.component.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';
import { InView } from '../../../../controls/lists/in-view.ts';
import { isMac } from '../../../../controls/keys-and-pointer/keys.ts';
import { RenameField } from '../../../../controls/fields/rename-field.component.ts';
import { FirstSteps } from './first-steps.component.ts';
import { dropMark, dropSide, inParts, unfolded } from './layer-choice.ts';
import { LayerNames } from './layer-names.ts';
import { OpenLayers } from './open-layers.ts';

const FILTERS = [
  { id: 'all', name: 'All', none: '' },
  { id: 'text', name: 'Texts', none: 'No texts on this page.' },
  { id: 'image', name: 'Pictures', none: 'No pictures on this page.' },
  { id: 'shape', name: 'Shapes', none: 'No shapes on this page.' },
] as const;

const [COMMAND, OPTION] = isMac ? ['⌘', '⌥'] : ['Ctrl', 'Alt'];

type Row = Omit<LayerRow, 'members'>;

const isSamePlace = (one: LayerPlace | null, other: LayerPlace | null): boolean =>
  one?.id === other?.id && one?.side === other?.side;

/** The elements of the open page, the one in front first. */
@Component({
  selector: 'pellu-layers',
  imports: [FilterChips, FirstSteps, Icon, InView, NgTemplateOutlet, RenameField],
  templateUrl: './layers-panel.component.html',
  styleUrl: './layers-panel.component.css',
  host: { '(document:keydown.f2)': 'renameChosen($event)' },
})
export class LayersPanel {
  protected readonly page = inject(OpenPage);
  readonly #stored = inject(StoredPage);
  readonly #regrouping = inject(Regrouping);
  readonly #masks = inject(Masks);
  protected readonly choosing = inject(Choosing);
  protected readonly locks = inject(Locks);
  protected readonly stacking = inject(Stacking);
  protected readonly actions = inject(ContextActions);
  readonly #store = inject(DesignStore);
  protected readonly filters = FILTERS;
  protected readonly filter = signal<(typeof FILTERS)[number]>(FILTERS[0]);
  readonly #names = inject(LayerNames);
  protected readonly open = inject(OpenLayers);
  readonly #rows = computed(() => unfolded(this.page.layers(), this.open.ids()));
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #injector = inject(Injector);
  protected readonly renaming = signal<string | null>(null);
  /** The layers that are being dragged, and the place that they are held over. */
  readonly #dragged = signal<readonly string[]>([]);
  readonly #over = signal<LayerPlace | null>(null, { equal: isSamePlace });
  /** Where they would land; null where they can't. */
  readonly #dropAt = computed(() => {
    const place = this.#over();
    return place && this.#regrouping.canMoveLayers(this.#dragged(), place) ? place : null;
  });
  protected readonly mark = computed(() => {
    const place = this.#dropAt();
    return place && dropMark(this.#rows(), place);
  });
  #anchor: string | null = null;
  /** When a click with Ctrl held opened the menu of a Mac, which takes it for a right click. */
  #menuAt = -Infinity;

  protected readonly shown = computed(() => {
    const { id } = this.filter();
    return this.#rows().filter((row) => id === 'all' || layerKind(row.type, row.qtvType) === id);
  });
  /** Only the rows that have come near the visible area are made: a page may have a thousand. */
  protected readonly near = signal<ReadonlySet<number>>(new Set([0]));
  protected readonly parts = computed(() => inParts(this.shown()));
  /** The choice is read anew with every step of a slider; a thousand layers needn't hear of that. */
  protected readonly isNothingChosen = computed(() => !this.page.selection());
  /** A colour or a picture behind the page. */
  protected readonly background = computed(() => {
    this.page.historyStep();
    const { background, backgroundImage } = this.#stored.background() ?? this.#store.page() ?? {};
    const source = (backgroundImage as { src?: unknown } | null)?.src;
    if (typeof source === 'string') return `url("${CSS.escape(source)}")`;
    return typeof background === 'string' && background ? background : null;
  });

  protected show(part: number): void {
    if (!this.near().has(part)) this.near.update((near) => new Set([...near, part]));
  }

  protected iconOf({ type, qtvType }: Row | LayerMember): IconName {
    return layerKind(type, qtvType) ?? 'group';
  }

  protected titleOf({ label, name, clippedTo, type, qtvType }: Row): string {
    const chosen = `${label} — Shift-click for a run of layers, ${COMMAND}-click to add or remove one`;
    const named = name === null ? '' : '. Double-click or F2 to rename it';
    if (clippedTo)
      return `${chosen}${named}. Shown through “${clippedTo.name}” below it — ${OPTION}-click to release`;
    const isPicture = layerKind(type, qtvType) === 'image';
    return chosen + named + (isPicture ? `. ${OPTION}-click to clip it to the layer below` : '');
  }

  protected pick(event: MouseEvent, row: Row): void {
    // The menu's event has chosen it already.
    if (isMac && event.ctrlKey && event.timeStamp - this.#menuAt < 500) return;
    const { id, type, qtvType } = row;
    const isPlainAlt = event.altKey && !event.shiftKey && !event.ctrlKey && !event.metaKey;
    if (isPlainAlt && layerKind(type, qtvType) === 'image') {
      this.#anchor = id;
      void this.#masks.toggleClipBelow(id);
      return;
    }
    this.#choose(id, event);
  }

  #choose(id: string, held: Held): void {
    const { ids, anchor } = chooseRows(this.page.layers(), id, this.#anchor, held);
    this.#anchor = anchor;
    if (ids.length === 1 && ids[0] === id) this.choosing.selectLayer(id);
    else this.choosing.selectLayers(ids);
  }

  protected menu(event: MouseEvent, row: Row): void {
    if (isMac && event.ctrlKey && event.button === 0) {
      event.preventDefault();
      this.#menuAt = event.timeStamp;
      this.#choose(row.id, event);
      return;
    }
    if (!this.actions.available) return;
    event.preventDefault();
    if (row.locked) return void this.actions.open(this.page.find(row.id));
    if (!row.selected) this.choosing.selectLayer(row.id);
    const { rename } = this.#names;
    const own = row.name === null ? null : () => this.renaming.set(row.id);
    rename.set(own);
    // The menu of another row may have taken this one's place.
    void this.actions.open().finally(() => rename.update((now) => (now === own ? null : now)));
  }

  /** Also from the page, which has the keyboard after a click on a layer. */
  protected renameChosen(event: Event): void {
    const chosen = this.page.layers().filter(({ selected }) => selected);
    const isOnPage = (event.target as Element).matches('body, [data-board]');
    if (isOnPage && chosen.length === 1 && chosen[0]!.name !== null) this.renaming.set(chosen[0]!.id);
  }

  /** Enter chooses a layer, and once it is chosen renames it, as F2 does at once. */
  protected key(event: KeyboardEvent, row: Row): void {
    const isAsked = event.key === 'F2' || (event.key === 'Enter' && this.page.selection()?.id === row.id);
    if (!isAsked || row.name === null) return;
    event.preventDefault();
    this.renaming.set(row.id);
  }

  protected rename(name: string | null): void {
    const id = this.renaming();
    this.renaming.set(null);
    // A key has ended it: the keyboard goes back to the row.
    if (id && this.#host.contains(document.activeElement)) this.#focusRow(id);
    const element = id && name ? this.page.find(id) : null;
    if (!element) return;
    this.page.changeLayers(() => {
      element.qtvName = name!;
    });
  }

  #focusRow(id: string): void {
    const row = `[data-id="${CSS.escape(id)}"] .name`;
    const focus = () => this.#host.querySelector<HTMLElement>(row)?.focus();
    afterNextRender(focus, { injector: this.#injector });
  }

  /** Several chosen layers go together; a member of a group goes by itself. */
  protected drag(event: DragEvent, { id }: Row | LayerMember): void {
    const chosen = this.page.layers().flatMap((row) => (row.selected ? row.id : []));
    this.#dragged.set(chosen.includes(id) ? chosen : [id]);
    event.dataTransfer?.setData('text/plain', '');
    // Beside the pointer, where it doesn't cover the place that the list shows.
    const label = (event.currentTarget as Element).querySelector('.name span');
    if (label) event.dataTransfer?.setDragImage(label, -16, 0);
  }

  /** Also when the pointer has just come: who lets go at once drops the layers there, too. */
  protected over(event: DragEvent, { id, type, qtvType }: Row | LayerMember): void {
    if (!this.#dragged().length) return;
    const { top, height } = (event.currentTarget as Element).getBoundingClientRect();
    const isGroup = type === 'group' && qtvType === 'group';
    this.#over.set({ id, side: dropSide((event.clientY - top) / height, isGroup) });
    if (this.#dropAt()) event.preventDefault();
  }

  protected drop(event: DragEvent): void {
    event.preventDefault();
    const dragged = this.#dragged();
    const place = this.#dropAt();
    this.endDrag();
    if (place?.side === 'into') this.open.set(place.id, true);
    if (place) this.#regrouping.moveLayers(dragged, place);
  }

  protected endDrag(): void {
    this.#dragged.set([]);
    this.#over.set(null);
  }
}
