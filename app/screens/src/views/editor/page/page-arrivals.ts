import { inject, Injectable } from '@angular/core';
import type { SceneCanvas } from '@vantelle/canvas-engine';
import type { Canvas as CanvasEngine } from '@vantelle/canvas-engine/canvas';
import { BoardCanvas } from './board-canvas.ts';
import { BoardSteps } from './board-steps.ts';
import { Choice } from './choice.ts';
import { EnteredParts } from './entered-parts.ts';
import { OpenPage } from './open-page.ts';
import { TryOuts } from './try-outs.ts';

/** How canvases and pages come to the board and leave it. */
@Injectable({ providedIn: 'root' })
export class PageArrivals {
  readonly #page = inject(OpenPage);
  readonly #board = inject(BoardCanvas);
  readonly #choice = inject(Choice);
  readonly #parts = inject(EnteredParts);
  readonly #steps = inject(BoardSteps);
  readonly #tryOuts = inject(TryOuts);
  readonly #store = this.#page.store;

  /** Takes a new canvas with the page that has just been drawn on it. */
  attach(canvas: SceneCanvas, engine: CanvasEngine, token = this.#store.pageToken()): void {
    Object.assign(this.#board, { canvas, engine });
    this.#parts.each((part) => part.attached?.(canvas));
    for (const hook of this.#board.attachHooks) hook(canvas);
    this.#follow(canvas);
    this.pageLoaded(token);
  }

  /** The board goes away: what was done on it goes into the design. */
  detach(canvas: SceneCanvas): void {
    if (canvas !== this.#board.canvas) return;
    this.#steps.leaveDesign();
    this.#leave();
    Object.assign(this.#board, { canvas: undefined, engine: undefined });
    this.#choice.refreshLayers();
  }

  /** Another page is about to be drawn: until it stands, nobody gets the half of it as the open page. */
  async pageLeaving(): Promise<void> {
    this.#leave();
    await this.#steps.afterUndo();
  }

  /** No design is open any more: the last one gives back its memory, and its clips stop. */
  async emptyBoard(): Promise<void> {
    await this.pageLeaving();
    if (this.#store.page()) return;
    this.#board.engine?.clear();
    this.#choice.refreshLayers();
  }

  /** The page with this token of the store has been drawn. */
  pageLoaded(token = this.#store.pageToken()): void {
    const { canvas } = this.#board;
    if (!canvas) return;
    // Its design was closed meanwhile.
    if (!this.#store.page()) return void this.emptyBoard();
    this.#leave();
    this.#board.drawnPage = token;
    this.#board.ownIds();
    this.#steps.pageShown();
    this.#choice.refreshLayers();
    this.#parts.each((part) => part.shown?.());
    for (const hook of this.#board.shownHooks) hook(canvas);
  }

  #leave(): void {
    this.#board.drawnPage = null;
    this.#steps.pageLeft();
    // Whether the design that comes is saved has nothing to do with them.
    const isDirty = this.#store.dirty();
    this.#tryOuts.end();
    this.#store.dirty.set(isDirty);
    this.#choice.choose([]);
  }

  /** Keeps the choice and the steps up to date with what the pointer and the keyboard do on the page. */
  #follow(canvas: SceneCanvas): void {
    const isShown = (): boolean => canvas === this.#board.canvas && this.#board.shownPage !== null;
    const isLive = (): boolean => isShown() && !this.#choice.isChanging;
    const read = (): void => {
      if (!isLive()) return;
      this.#steps.end();
      this.#choice.read();
    };
    canvas.on('selection:created', read);
    canvas.on('selection:updated', read);
    canvas.on('selection:cleared', read);
    // What was done before it, such as a run of nudges, is a step without the words that come.
    canvas.on('text:editing:entered', () => isLive() && this.#steps.end());
    canvas.on('text:changed', () => {
      if (!isLive()) return;
      this.#store.dirty.set(true);
      this.#steps.typed();
      this.#choice.read();
      // Words that come from a key of ours, as with undo, aren't drawn by the typing itself.
      canvas.requestRenderAll();
    });
    canvas.on('text:editing:exited', () => isLive() && this.#steps.showWays());
    // The engine has let everything follow by now.
    canvas.on('object:modified', () => {
      if (isShown()) this.#page.changeLayers();
    });
  }
}
