import { Component, computed, inject, signal } from '@angular/core';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { ContextActions } from '../../../state/bridge/context-actions.ts';
import { layerKind, type LayerMember, type LayerRow } from '../../../state/bridge/selection-model.ts';
import { DesignStore } from '../../../state/design-store.ts';
import { Icon } from '../../../ui/icon.component.ts';
import type { IconName } from '../../../ui/icons.ts';
import { isMac } from '../../../ui/keys.ts';
import { RenameField } from '../../../ui/rename-field.component.ts';
import { chooseLayers, droppedIndex } from './layer-choice.ts';

const FILTERS = [
  { kind: 'all', label: 'All', none: '' },
  { kind: 'text', label: 'Texts', none: 'No texts on this page.' },
  { kind: 'image', label: 'Pictures', none: 'No pictures on this page.' },
  { kind: 'shape', label: 'Shapes', none: 'No shapes on this page.' },
] as const;

const [COMMAND, OPTION] = isMac ? ['⌘', '⌥'] : ['Ctrl', 'Alt'];

/** The elements of the open page, the one in front first. */
@Component({
  selector: 'pellu-layers',
  imports: [Icon, RenameField],
  templateUrl: './layers-panel.component.html',
  styleUrl: './layers-panel.component.css',
})
export class LayersPanel {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly actions = inject(ContextActions);
  readonly #store = inject(DesignStore);
  protected readonly filters = FILTERS;
  protected readonly filter = signal<(typeof FILTERS)[number]>(FILTERS[0]);
  protected readonly renaming = signal<string | null>(null);
  protected readonly dropAt = signal<{ id: string; side: 'above' | 'below' } | null>(null);
  #anchor: string | null = null;
  #dragging: string | null = null;

  protected readonly shown = computed(() => {
    const { kind } = this.filter();
    return this.bridge.layers().filter((row) => kind === 'all' || layerKind(row.type, row.qtvType) === kind);
  });
  /** A colour or a picture behind the page. */
  protected readonly background = computed(() => {
    this.bridge.historyStep();
    const page = this.bridge.lastPage() ?? this.#store.page();
    const source = (page?.backgroundImage as { src?: unknown } | null)?.src;
    if (typeof source === 'string') return `url("${CSS.escape(source)}")`;
    return typeof page?.background === 'string' && page.background ? page.background : null;
  });

  protected iconOf({ type, qtvType }: LayerRow | LayerMember): IconName {
    return layerKind(type, qtvType) ?? 'group';
  }

  protected titleOf({ label, name, clippedTo, type, qtvType }: LayerRow): string {
    const chosen = `${label} — Shift-click for a run of layers, ${COMMAND}-click to add or remove one`;
    const named = name === null ? '' : '. Double-click to rename it';
    if (clippedTo)
      return `${chosen}${named}. Shown through “${clippedTo.name}” below it — ${OPTION}-click to release`;
    const isPicture = layerKind(type, qtvType) === 'image';
    return chosen + named + (isPicture ? `. ${OPTION}-click to clip it to the layer below` : '');
  }

  protected pick(event: MouseEvent, { id, type, qtvType }: LayerRow): void {
    const isPlainAlt = event.altKey && !event.shiftKey && !event.ctrlKey && !event.metaKey;
    if (isPlainAlt && layerKind(type, qtvType) === 'image') {
      this.#anchor = id;
      void this.bridge.toggleClipBelow(id);
      return;
    }
    const { ids, anchor } = chooseLayers(this.bridge.layers(), id, this.#anchor, event);
    this.#anchor = anchor;
    if (ids.length === 1 && ids[0] === id) this.bridge.selectLayer(id);
    else this.bridge.selectLayers(ids);
  }

  protected menu(event: MouseEvent, row: LayerRow): void {
    if (!this.actions.available) return;
    event.preventDefault();
    if (row.locked) return void this.actions.open(this.bridge.find(row.id));
    if (!row.selected) this.bridge.selectLayer(row.id);
    void this.actions.open();
  }

  protected rename(name: string | null): void {
    const id = this.renaming();
    this.renaming.set(null);
    const element = id && name ? this.bridge.find(id) : null;
    if (!element) return;
    element.qtvName = name!;
    this.bridge.afterLayerChange();
  }

  protected drag(event: DragEvent, { id }: LayerRow): void {
    this.#dragging = id;
    event.dataTransfer?.setData('text/plain', '');
  }

  protected over(event: DragEvent, { id }: LayerRow): void {
    if (!this.#dragging) return;
    event.preventDefault();
    const { top, height } = (event.currentTarget as Element).getBoundingClientRect();
    this.dropAt.set({ id, side: event.clientY < top + height / 2 ? 'above' : 'below' });
  }

  protected drop(event: DragEvent, target: LayerRow): void {
    event.preventDefault();
    const [dragged, at] = [this.#dragging, this.dropAt()];
    this.endDrag();
    const row = this.bridge.layers().find(({ id }) => id === dragged);
    if (row && at && row.id !== target.id)
      this.bridge.moveLayerTo(row.id, droppedIndex(row.index, target.index, at.side));
  }

  protected endDrag(): void {
    this.#dragging = null;
    this.dropAt.set(null);
  }
}
