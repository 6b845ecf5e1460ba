import { inject, Injectable, signal } from '@angular/core';
import { isText, mongoObjectId, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import type { Canvas as CanvasEngine } from '@vantelle/canvas-engine/canvas';
import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import { ActiveSelection } from '@vantelle/canvas-engine/scene';
import { BRIDGE_GROUPS } from './bridge-groups.ts';
import { DesignStore, type PageContent } from './design-store.ts';
import { fillFacts } from './element-fill.ts';
import { labelFor } from './element-names.ts';
import { FontRegistry } from './font-registry.ts';
import { layerRows } from './layer-rows.ts';
import { DataTexts, PageHistory, type Snapshot } from './page-history.ts';
import { PLATFORM_BRIDGE } from './platform-bridge.ts';
import type { ClipRow, LayerRow, Option, SelectionModel } from './selection-model.ts';

/** The page as the engine writes and reads it. */
type PageRecord = SceneRecord & { backgroundImage?: PageContent['backgroundImage'] };

/** A change shown for trying, with its way back: a font under the pointer, a playing animation. */
export interface TryOut {
  putBack(): void;
}

/**
 * Through this the window reads and edits the page on the board. Its operations come in groups, each a file
 * `bridge-<group>.ts` that `BRIDGE_GROUPS` names; here stands what they share: the canvas, the steps of undo, the
 * reactive values, and the tails in which every change ends.
 */
@Injectable({ providedIn: 'root' })
export class CanvasBridge {
  readonly store = inject(DesignStore);
  readonly platform = inject(PLATFORM_BRIDGE);
  readonly fonts = inject(FontRegistry);

  /** The live canvas and its engine; absent before the first page is drawn, when every operation does nothing. */
  canvas?: SceneCanvas;
  engine?: CanvasEngine;

  readonly selection = signal<SelectionModel | null>(null);
  readonly layers = signal<readonly LayerRow[]>([]);
  readonly objectCount = signal(0);
  /** Whether something on the page moves. */
  readonly animated = signal(false);
  /** The design's unsaved flag. */
  readonly dirty = signal(false);
  readonly canUndo = signal(false);
  readonly canRedo = signal(false);
  /** Goes up after every undo and redo. */
  readonly restored = signal(0);
  readonly historyStep = signal(0);

  readonly #history = new PageHistory();
  #dataTexts = new DataTexts();
  /** The history's position at each deletion of pages that can still be taken back. */
  #pagesDeletedAt: number[] = [];
  /** The store's token of the page that stands on the board, whole; null while another one is on its way. */
  #shown: string | null = null;
  #restoring = false;
  #restores: Promise<void> = Promise.resolve();
  /** How many compound changes are under way, and whether they have changed anything. */
  #compound = 0;
  #changed = false;
  #waiting: { timer: ReturnType<typeof setTimeout>; run(): void } | null = null;
  readonly #tryOuts = new Set<TryOut>();
  readonly #attachHooks = new Set<(canvas: SceneCanvas) => void>();
  readonly #shownHooks = new Set<(canvas: SceneCanvas) => void>();

  constructor() {
    for (const group of BRIDGE_GROUPS) group.install?.(this);
  }

  // Pages coming and going

  /** Takes a new canvas with the page that has just been drawn on it. */
  attach(canvas: SceneCanvas, engine: CanvasEngine, token = this.store.pageToken()): void {
    this.canvas = canvas;
    this.engine = engine;
    for (const hook of this.#attachHooks) hook(canvas);
    this.#follow(canvas);
    this.pageLoaded(token);
  }

  onAttach(hook: (canvas: SceneCanvas) => void): void {
    this.#attachHooks.add(hook);
  }

  onPageShown(hook: (canvas: SceneCanvas) => void): void {
    this.#shownHooks.add(hook);
  }

  /** Another page is about to be drawn: until it stands, nobody gets the half of it as the open page. */
  async pageLeaving(): Promise<void> {
    this.#cancelWaiting();
    this.endTryOuts();
    this.#shown = null;
    await this.#restores;
  }

  /** The page with this token of the store has been drawn. */
  pageLoaded(token = this.store.pageToken()): void {
    if (!this.canvas) return;
    this.#cancelWaiting();
    for (const element of this.pageElements()) element.id ||= mongoObjectId();
    this.canvas.discardActiveObject();
    this.selection.set(null);
    this.#shown = token;
    this.resetHistory();
    this.refreshLayers();
    for (const hook of this.#shownHooks) hook(this.canvas);
  }

  /** Names the page on the board; null while none stands there whole. An answer that was waited for belongs to it. */
  get shownPage(): string | null {
    return this.#restoring ? null : this.#shown;
  }

  /** Settles once a running undo or redo has ended. */
  settled(): Promise<void> {
    return this.#restores;
  }

  get isRestoring(): boolean {
    return this.#restoring;
  }

  // Reading

  /** The page's elements, bottom first, without the helpers that the editor draws on the canvas. */
  pageElements(): SceneObject[] {
    return this.canvas?.getObjects().filter((object) => !object.excludeFromExport) ?? [];
  }

  find(id: string): SceneObject | null {
    return this.pageElements().find((element) => element.id === id) ?? null;
  }

  activeObject(): SceneObject | null {
    return this.canvas?.getActiveObject() ?? null;
  }

  /** The chosen elements one by one. */
  eachTarget(): SceneObject[] {
    return this.canvas?.getActiveObjects() ?? [];
  }

  isEditingText(): boolean {
    return (this.activeObject() as { isEditing?: boolean } | null)?.isEditing === true;
  }

  isText = isText;
  labelFor = labelFor;

  option(element: SceneObject): Option {
    return { id: element.id ?? '', name: labelFor(element) };
  }

  /** The model of one element, or of an active selection; every group adds what it knows. */
  read(element: SceneObject | null | undefined): SelectionModel | null {
    if (!element) return null;
    const model = readElement(element);
    for (const group of BRIDGE_GROUPS) Object.assign(model, group.read?.(this, element));
    const members = this.eachTarget();
    if (members.length > 1 && element === this.activeObject()) {
      for (const group of BRIDGE_GROUPS) group.merge?.(this, model, members);
    }
    return model;
  }

  refreshLayers(): void {
    const elements = this.pageElements();
    this.objectCount.set(elements.length);
    this.layers.set(layerRows(elements, new Set(this.eachTarget())));
    this.animated.set(elements.some(({ qtvAnimationType }) => Boolean(qtvAnimationType)));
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

  // Serialising

  serialise(): Snapshot {
    return this.#dataTexts.shorten(JSON.stringify(this.#pageRecord()));
  }

  /** The open page as the design stores it; null unless it stands on the board whole. */
  serialisePage(): PageContent | null {
    if (!this.canvas || !this.shownPage || this.#shown !== this.store.pageToken()) return null;
    this.endTryOuts();
    return asContent(this.#pageRecord());
  }

  /** The open page as it was after its last step, for those who only look at it. */
  lastPage(): PageContent | null {
    const { current } = this.#history;
    if (current === null || this.#shown !== this.store.pageToken()) return null;
    return asContent(JSON.parse(this.#dataTexts.restore(current)) as PageRecord);
  }

  #pageRecord(): PageRecord {
    return this.canvas!.toObject() as PageRecord;
  }

  // Steps

  /** Records the change that has just been made as one step; nothing when the page is as it was. */
  commit(): void {
    if (!this.canvas || this.#restoring) return;
    this.#cancelWaiting();
    if (this.#compound) {
      this.#changed = true;
      return;
    }
    this.endTryOuts();
    this.#history.record(this.serialise());
    this.#showHistory();
  }

  /** Records a step after a pause; a later change, undo or redo settles it first. */
  commitLater(milliseconds: number, run = (): void => this.commit()): void {
    this.#cancelWaiting();
    const timer = setTimeout(() => this.settleWaiting(), milliseconds);
    this.#waiting = { timer, run };
  }

  settleWaiting(): void {
    const waiting = this.#waiting;
    this.#cancelWaiting();
    waiting?.run();
  }

  #cancelWaiting(): void {
    clearTimeout(this.#waiting?.timer);
    this.#waiting = null;
  }

  /** Makes one step of everything that the work changes, or none when it changed nothing. */
  async asOneStep<T>(work: () => T | Promise<T>): Promise<T> {
    this.settleWaiting();
    const page = this.#shown;
    this.#compound += 1;
    try {
      return await work();
    } finally {
      this.#compound -= 1;
      if (!this.#compound) {
        const changed = this.#changed;
        this.#changed = false;
        if (changed && page === this.#shown) this.commit();
      }
    }
  }

  historyMark(): number {
    return this.#history.position;
  }

  foldSince(mark: number): void {
    this.#history.foldSince(mark);
    this.#showHistory();
  }

  resetHistory(): void {
    this.#dataTexts = new DataTexts();
    this.#history.reset(this.canvas ? this.serialise() : null);
    this.#showHistory();
  }

  /** Takes back one step; once the page has none left, the pages that were deleted last come back. */
  async undo(): Promise<void> {
    this.settleWaiting();
    this.endTryOuts();
    const page = this.#shown;
    await this.#inTurn(async () => {
      if (page !== this.#shown || this.#restorePages()) return;
      const snapshot = this.#history.back();
      if (snapshot !== null) await this.restore(snapshot);
    });
  }

  /** Deletes pages of the design, from `start` up to but not including `end`; undo brings them back. */
  deletePages(start: number, end: number): number {
    this.foldPage();
    const count = this.store.deletePages(start, end);
    if (!count) return 0;
    this.#pagesDeletedAt.push(this.#history.position);
    this.dirty.set(true);
    this.#showHistory();
    return count;
  }

  /** Lays the page on the board over the stored one: whoever reads or rewrites the design's pages does this first. */
  foldPage(): void {
    const page = this.serialisePage();
    if (page) this.store.replaceCurrentPage(page);
  }

  /** Deleted pages come back when nothing that was done after them is left to undo. */
  #restorePages(): boolean {
    if (!this.store.canRestorePages()) return false;
    const stepsSince = this.#history.position - (this.#pagesDeletedAt.at(-1) ?? 0);
    if (stepsSince > 0 && this.#history.canUndo) return false;
    this.#pagesDeletedAt.pop();
    this.foldPage();
    this.store.restorePages();
    this.dirty.set(true);
    return true;
  }

  async redo(): Promise<void> {
    this.settleWaiting();
    this.endTryOuts();
    const page = this.#shown;
    await this.#inTurn(async () => {
      if (page !== this.#shown) return;
      const snapshot = this.#history.forward();
      if (snapshot !== null) await this.restore(snapshot);
    });
  }

  /** Undo and redo run one after the other: a held key must not reload the page twice at once. */
  #inTurn(work: () => Promise<void>): Promise<void> {
    const mine = this.#restores.then(work);
    this.#restores = mine.catch(() => {});
    return mine.finally(() => this.#showHistory());
  }

  /** Reloads the page from a snapshot and chooses again what was chosen. */
  async restore(snapshot: Snapshot): Promise<void> {
    const { canvas, engine } = this;
    if (!canvas || !engine) return;
    this.#restoring = true;
    try {
      const chosen = new Set(this.eachTarget().flatMap(({ id }) => id ?? []));
      const reopen = BRIDGE_GROUPS.map((group) => group.beforeRestore?.(this));
      canvas.discardActiveObject();
      await engine.reloadCanvas(JSON.parse(this.#dataTexts.restore(snapshot)) as PageRecord);
      canvas.renderAll();
      for (const open of reopen) await open?.();
      this.chooseElements(this.pageElements().filter(({ id, visible }) => visible && id && chosen.has(id)));
      this.dirty.set(true);
      for (const group of BRIDGE_GROUPS) group.restored?.(this);
      this.refreshLayers();
    } finally {
      this.#restoring = false;
      this.restored.update((count) => count + 1);
    }
  }

  #showHistory(): void {
    this.canUndo.set(this.#history.canUndo || this.store.canRestorePages());
    this.canRedo.set(this.#history.canRedo);
    this.historyStep.update((step) => step + 1);
  }

  // Try-outs

  /** Notes a change that is only shown for trying: whoever records or stores the page puts it back first. */
  tryOut(tryOut: TryOut): void {
    this.#tryOuts.add(tryOut);
  }

  /** A real choice takes the place of its try-out, or the try-out has put itself back. */
  strikeTryOut(tryOut: TryOut): void {
    this.#tryOuts.delete(tryOut);
  }

  endTryOuts(): void {
    const running = [...this.#tryOuts];
    this.#tryOuts.clear();
    for (const tryOut of running) tryOut.putBack();
  }

  // Choosing

  /** Chooses elements on the page by code; none lets go of the choice. */
  chooseElements(elements: readonly SceneObject[]): void {
    const { canvas } = this;
    if (!canvas) return;
    if (elements.length === 1) canvas.setActiveObject(elements[0]!);
    else {
      canvas.discardActiveObject();
      if (elements.length) canvas.setActiveObject(this.selectionOf(elements));
    }
    canvas.requestRenderAll();
    this.readChoice();
  }

  selectionOf(elements: readonly SceneObject[]): ActiveSelection {
    return new ActiveSelection([...elements], { canvas: this.canvas });
  }

  /** Reads the selection again and marks its rows in the layer list. */
  readChoice(): void {
    const chosen = new Set(this.eachTarget());
    const ids = new Set([...chosen].flatMap(({ id }) => id ?? []));
    this.selection.set(this.read(this.activeObject()));
    this.layers.update((rows) =>
      rows.some((row) => row.selected !== ids.has(row.id))
        ? rows.map((row) => ({ ...row, selected: ids.has(row.id) }))
        : rows,
    );
  }

  // Tails: every change ends in one of them

  /** Ends a change to one element: the page is redrawn, marked unsaved and read again, and `commit` makes it a step. */
  afterStyle(element: SceneObject, commit = true): void {
    this.#settleElement(element);
    this.#pageChanged();
    this.selection.set(this.read(this.activeObject() ?? element));
    if (commit) this.commit();
  }

  /** The same for a change to several elements, with one refresh and at most one step. */
  afterStyleMany(elements: readonly SceneObject[], commit = true): void {
    for (const element of elements) this.#settleElement(element);
    this.activeObject()?.setCoords();
    this.#pageChanged();
    this.selection.set(this.read(this.activeObject()));
    if (commit) this.commit();
  }

  /** Ends a change to the stack, to visibility or to locks. */
  afterLayerChange(): void {
    this.#pageChanged();
    this.refreshLayers();
    this.commit();
  }

  markDirty(): void {
    this.dirty.set(true);
  }

  markClean(): void {
    this.dirty.set(false);
  }

  #settleElement(element: SceneObject): void {
    if (element.qtvStyles) element.qtvUpdateGradient();
    element.qtvUpdateClipPath();
    element.setCoords();
  }

  #pageChanged(): void {
    this.canvas?.requestRenderAll();
    this.canvas?.qtvDataChanged();
    this.dirty.set(true);
  }

  /** Keeps the reactive values in step with what the pointer and the keyboard do on the page. */
  #follow(canvas: SceneCanvas): void {
    const read = (): void => {
      if (!this.#restoring && canvas === this.canvas) this.readChoice();
    };
    canvas.on('selection:created', read);
    canvas.on('selection:updated', read);
    canvas.on('selection:cleared', read);
    canvas.on('text:changed', () => {
      this.dirty.set(true);
      read();
    });
    canvas.on('object:modified', ({ target }) => {
      if (this.#restoring || canvas !== this.canvas) return;
      for (const element of this.eachTarget()) element.qtvUpdateClipPath();
      this.#pageChanged();
      this.selection.set(this.read(this.activeObject() ?? target));
      this.refreshLayers();
      this.commit();
    });
  }
}

const asContent = ({ objects, background, backgroundImage }: PageRecord): PageContent => ({
  elements: objects,
  background: background || null,
  backgroundImage: backgroundImage ?? null,
});

const whole = (value: number): number => Math.round(value) || 0;

/** What the frame itself knows of an element. */
function readElement(element: SceneObject): SelectionModel {
  const text = element as SceneObject & { text?: string; fontSize?: number; fontFamily?: string };
  return {
    id: element.id ?? '',
    type: element.type || 'object',
    qtvType: element.qtvElementType ?? '',
    text: text.text ?? null,
    fontSize: text.fontSize ? whole(text.fontSize) : null,
    fontFamily: text.fontFamily ?? null,
    ...fillFacts(element),
    opacity: typeof element.opacity === 'number' ? element.opacity : 1,
    angle: whole(element.angle),
    left: whole(element.left),
    top: whole(element.top),
    width: whole(element.width * (element.scaleX ?? 1)),
    height: whole(element.height * (element.scaleY ?? 1)),
    locked: element.locked === true,
    flipX: element.flipX,
    flipY: element.flipY,
    still: element.type === 'image' && !element.videoSrc,
    blend: {
      op: element.globalCompositeOperation || 'source-over',
      download: element.globalCompositeOperationInDownload ?? null,
    },
    count: 1,
    mixed: [],
    textCount: isText(element) ? 1 : 0,
  };
}
