import { computed, inject, Injectable, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { showWithNextFrame } from '@vantelle/canvas-engine/speed/frame-reasons';
import { isAnimated } from '@vantelle/canvas-engine/player/reading';
import { ActiveSelection, type IText } from '@vantelle/canvas-engine/scene';
import { BoardCanvas } from './board-canvas.ts';
import { readElement, tiesOf } from './elements/element-facts.ts';
import { EnteredParts } from './entered-parts.ts';
import { layerRows } from './elements/layer-rows.ts';
import type { LayerRow, SelectionModel } from './elements/selection-model.ts';

/** Work on elements as if they were chosen, while the person's own choice stays. */
export interface Aside {
  elements: readonly SceneObject[];
  /** Settles when what was waited for may go on the page; rejects when it came too late. */
  free?(): Promise<void>;
  /** Runs after each part of the work, within its step. */
  then?(): void;
}

/** What is chosen on the page, and what panels show of it and of the page's layers. */
@Injectable({ providedIn: 'root' })
export class Choice {
  readonly #board = inject(BoardCanvas);
  readonly #parts = inject(EnteredParts);

  /** What is being worked on in place of the choice; only while that work runs. */
  aside: Aside | null = null;
  /** Elements are being chosen by code: what the canvas tells of that is still half of it. */
  isChanging = false;

  readonly selection = signal<SelectionModel | null>(null);
  readonly layers = signal<readonly LayerRow[]>([]);
  /** The layers of the chosen elements. */
  readonly chosenLayers = computed(() => this.layers().filter(({ selected }) => selected));
  /** Whether something on the page moves. */
  readonly animated = signal(false);

  /** The chosen element, or the active selection around several. */
  active(): SceneObject | null {
    if (this.aside) return this.aside.elements[0] ?? null;
    return this.#board.canvas?.getActiveObject() ?? null;
  }

  /** The chosen elements one by one. */
  elements(): SceneObject[] {
    return this.aside ? [...this.aside.elements] : (this.#board.canvas?.getActiveObjects() ?? []);
  }

  /** The text that is being typed. */
  typed(): IText | null {
    const active = this.active() as IText | null;
    return active?.isEditing === true ? active : null;
  }

  /** Chooses elements; none lets go of the choice. */
  choose(elements: readonly SceneObject[]): void {
    const { canvas } = this.#board;
    if (!canvas) return;
    if (this.aside) {
      this.aside.elements = elements;
      return;
    }
    this.isChanging = true;
    canvas.discardActiveObject();
    if (elements.length === 1) canvas.setActiveObject(elements[0]!);
    else if (elements.length) canvas.setActiveObject(new ActiveSelection([...elements], { canvas }));
    this.isChanging = false;
    showWithNextFrame(canvas);
    this.read();
  }

  /** Reads the selection again and marks its rows in the layer list. */
  read(): void {
    if (this.aside) return;
    this.#board.answers.forget();
    const ids = new Set(this.elements().flatMap(({ id }) => id ?? []));
    this.selection.set(this.modelOf(this.active()));
    this.layers.update((rows) =>
      rows.some((row) => row.selected !== ids.has(row.id))
        ? rows.map((row) => (row.selected === ids.has(row.id) ? row : { ...row, selected: !row.selected }))
        : rows,
    );
  }

  /** The model of one element, or of an active selection; every part adds what it knows. */
  modelOf(element: SceneObject | null | undefined): SelectionModel | null {
    if (!element) return null;
    const ties = this.#board.answers.ask('ties', element, () => tiesOf(element, this.#board.elements()));
    const model = readElement(element, ties);
    this.#parts.each((part) => Object.assign(model, part.read?.(element)));
    const members = this.elements();
    if (members.length > 1 && element === this.active())
      this.#parts.each((part) => part.merge?.(model, members));
    return model;
  }

  refreshLayers(): void {
    const elements = this.#board.elements();
    // The engine keeps the cut-outs that follow their masks; some may have come or gone.
    this.#board.canvas?.fire('qtv_set_clippath', {});
    this.layers.set(layerRows(elements, new Set(this.elements())));
    this.animated.set(elements.some(isAnimated));
  }
}
