import type { Option } from './selection-parts.ts';
import { inject } from '@angular/core';
import { isText, mongoObjectId, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import type { Canvas as CanvasEngine } from '@vantelle/canvas-engine/canvas';
import type { IText } from '@vantelle/canvas-engine/scene';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import type { Aside } from './asides.ts';
import { labelFor, nameFor } from './element-names.ts';
import { PageAnswers } from './page-answers.ts';
import type { ClipRow } from './selection-model.ts';

/** The print area that some designs carry is drawn above the page; nobody counts or chooses it. */
const PRINT_AREA = 'printAreaRect';

/** The canvas of the board with the elements on it, and who is told when it comes and goes. */
export class BoardCanvas {
  readonly store = inject(DesignStore);

  /** The live canvas and its engine; absent before the first page is drawn, when every operation does nothing. */
  canvas?: SceneCanvas;
  engine?: CanvasEngine;

  /** The store's token of the page that was drawn last, also while undo reloads it; null while another one is on its way. */
  drawnPage: string | null = null;
  /** What is being worked on in place of the choice; only while that work runs. */
  aside: Aside | null = null;
  /** Answers about the page as a whole: whoever looks at each element to find one asks here. */
  readonly answers = new PageAnswers();
  protected readonly attachHooks = new Set<(canvas: SceneCanvas) => void>();
  protected readonly shownHooks = new Set<(canvas: SceneCanvas) => void>();
  readonly #leavingHooks = new Set<() => void>();
  readonly #catchUpHooks = new Set<() => Promise<void> | null>();

  /** Calls the hook with the canvas of the board, now and whenever a new one comes. */
  onAttach(hook: (canvas: SceneCanvas) => void): void {
    this.attachHooks.add(hook);
    if (this.canvas) hook(this.canvas);
  }

  onPageShown(hook: (canvas: SceneCanvas) => void): void {
    this.shownHooks.add(hook);
  }

  /**
   * Calls the hook while the page can still be changed, before it leaves the board, its design is closed or a step is
   * taken back: what is made on it bit by bit is finished then.
   */
  beforeLeaving(hook: () => void): void {
    this.#leavingHooks.add(hook);
  }

  /** Lets everything be finished that is being made on the page and isn't there yet. */
  finishMaking(): void {
    for (const hook of this.#leavingHooks) hook();
  }

  /** Takes a hook that draws anew what shows the page; it answers null while all of that shows it as it is. */
  onCatchUp(hook: () => Promise<void> | null): void {
    this.#catchUpHooks.add(hook);
  }

  /** Settles when everything that shows the page has caught up with it; null when it has already. */
  catchUp(): Promise<unknown> | null {
    const late = [...this.#catchUpHooks].flatMap((hook) => hook() ?? []);
    return late.length ? Promise.all(late) : null;
  }

  /** Every element gets an id that no other on the page has. The first of two keeps it: links lead to that one. */
  ownIds(): void {
    const taken = new Set<string>();
    for (const element of this.pageElements()) {
      if (!element.id || taken.has(element.id)) element.id = mongoObjectId();
      taken.add(element.id);
    }
  }

  /** The page's elements, bottom first, without the helpers that the editor draws on the canvas. */
  pageElements(): SceneObject[] {
    if (!this.canvas || this.drawnPage === null) return [];
    const { canvas } = this;
    return this.answers
      .ask('elements', canvas, () =>
        canvas.getObjects().filter(({ excludeFromExport, id }) => !excludeFromExport && id !== PRINT_AREA),
      )
      .slice();
  }

  find(id: string): SceneObject | null {
    return this.pageElements().find((element) => element.id === id) ?? null;
  }

  activeObject(): SceneObject | null {
    if (this.aside) return this.aside.elements[0] ?? null;
    return this.canvas?.getActiveObject() ?? null;
  }

  /** The chosen elements one by one. */
  eachTarget(): SceneObject[] {
    return this.aside ? [...this.aside.elements] : (this.canvas?.getActiveObjects() ?? []);
  }

  isEditingText(): boolean {
    return (this.activeObject() as IText | null)?.isEditing === true;
  }

  /** The field behind the text that is being typed, which has the keyboard; null while nobody types. */
  typedField(): HTMLTextAreaElement | null {
    return this.isEditingText() ? (this.activeObject() as IText).hiddenTextarea : null;
  }

  isText = isText;
  labelFor = labelFor;
  nameFor = nameFor;

  option(element: SceneObject): Option {
    return { id: element.id ?? '', name: labelFor(element) };
  }

  /** The video clips on the page, bottom first, as they are at this moment. */
  videoClips(): ClipRow[] {
    const active = this.activeObject();
    return this.pageElements().flatMap((element, index) =>
      element.videoSrc
        ? [{ id: element.id ?? '', label: labelFor(element), index, selected: element === active }]
        : [],
    );
  }

  /** The page as one text. */
  serialise(): string {
    return JSON.stringify(this.canvas?.toObject() ?? { objects: [] });
  }
}
