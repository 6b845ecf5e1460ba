import { inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import type { Page } from '@vantelle/design-format';
import type { DesignStore } from '../../../services/open-work/design-store.ts';
import type { PixelSize } from '../../../services/open-work/page-edits.ts';
import { snapshotWith } from '../undo/added-elements.ts';
import type { Way } from '../undo/design-history.ts';
import { sceneOf, snapshotOf } from '../undo/snapshot.ts';
import { UndoSteps } from '../undo/undo-steps.ts';
import type { BoardPage } from './board-page.ts';

/** A change made of several: its steps become one when the last part of it has ended. */
interface Compound {
  page: string | null;
  changed: boolean;
  /** A part of it is the page's last step: what follows belongs to that. */
  isBegun: boolean;
}

/** The steps of the page on the board: where a change ends in one, and how the canvas follows undo and redo. */
export class BoardSteps {
  readonly canUndo = signal(false);
  readonly canRedo = signal(false);
  /** Goes up after every undo and redo. */
  readonly restored = signal(0);
  /** Differs after every step that was recorded, undone or redone. */
  readonly count = signal(0);

  readonly #page: BoardPage;
  readonly #steps = inject(UndoSteps);
  /** The size that the page on the board was drawn in, also while the design takes another. */
  #size: PixelSize = { width: 0, height: 0 };
  /** What undo has come to and the canvas doesn't show yet. */
  #ahead: string | null = null;
  #isReloading = false;
  /** Undo and redo run one after the other; those that wait are taken together. Each names the page that it was asked on. */
  #asked: readonly { way: Way; page: string | null }[] = [];
  #walking: Promise<void> | null = null;
  #isTaking = false;
  readonly #compounds = new Set<Compound>();
  #waiting: ReturnType<typeof setTimeout> | undefined;
  /** What a change consists of that waits for its step, if it only brings new elements. */
  #added: readonly SceneObject[] | null = null;
  /** The same while that step is recorded: the others needn't be read for it. */
  #onlyNew: readonly SceneObject[] | null = null;
  /** Something was changed without a step: a slider moved whose end may never come. */
  #isUnended = false;
  /** What is changed now belongs to the last step. */
  #isFollowing = false;

  constructor(page: BoardPage) {
    this.#page = page;
  }

  /** The page is being made anew by undo or redo. */
  get isReloading(): boolean {
    return this.#isReloading;
  }
  get isWalking(): boolean {
    return this.#walking !== null;
  }
  /** The id of the page on the board. */
  get pageId(): string {
    return this.#steps.pageId;
  }
  /** Names what was done last on the page on the board; a step more makes it higher. */
  get position(): number {
    this.endWaiting();
    return this.#steps.position;
  }
  /** The page after its last step. */
  get current(): string | null {
    return this.#steps.current;
  }
  /** Whether the canvas doesn't show the last step yet. */
  get isAhead(): boolean {
    return this.#ahead !== null;
  }

  /** Settles once undo and redo have ended. */
  async afterUndo(): Promise<void> {
    await this.#walking?.catch(() => {});
  }

  // Pages coming and going

  /** The open page stands on the board. */
  pageShown(): void {
    const { width, height } = this.#page.store.document()!;
    this.#size = { width, height };
    this.#steps.show(this.#snapshot());
    this.#show();
  }

  /** The page leaves the board. What was still under way on it has gone into the design, and is a step as well. */
  leavePage(leave: () => void): void {
    const isUnended = this.#waiting !== undefined || this.#isUnended || this.#page.isEditingText();
    this.#cancelWaiting();
    leave();
    if (isUnended) this.#steps.record(this.#snapshot());
  }

  // Recording

  /** Records the change that has just been made as one step; nothing when the page is as it was. `isPart`: it belongs to the last. */
  record(isPart = false): void {
    this.#cancelWaiting();
    const compound = [...this.#compounds].find(({ page }) => page === this.#page.drawnPage);
    if (compound) {
      compound.changed = true;
      return;
    }
    this.#page.endTryOuts();
    if (this.#isFollowing) return this.#steps.now(this.#snapshot());
    if (this.#steps.record(this.#snapshot(this.#onlyNew), isPart)) this.#show();
    else this.showWays();
  }

  /** Makes a change that follows from the last step, and is taken back and repeated with it. */
  follow(change: () => void): void {
    this.endWaiting();
    this.#isFollowing = true;
    try {
      change();
    } finally {
      this.#isFollowing = false;
    }
  }

  /** Records a change after a pause. A later change, undo or redo doesn't wait for it. `added`: the change is this new element. */
  recordLater(milliseconds: number, added?: SceneObject): void {
    const isFirst = this.#waiting === undefined && !this.#isUnended;
    const before = isFirst ? [] : this.#added;
    this.#cancelWaiting();
    this.#added = added && before ? [...before, added] : null;
    this.#waiting = setTimeout(() => this.endWaiting(), milliseconds);
  }

  /** What waits for its step needn't wait any longer. */
  hurry(): void {
    if (this.#waiting === undefined) return;
    clearTimeout(this.#waiting);
    this.#waiting = setTimeout(() => this.endWaiting());
  }

  /** A change was made whose end is still to come. */
  leaveUnended(): void {
    this.#isUnended = true;
    this.#added = null;
  }

  /** Ends what waits for its step. */
  endWaiting(): void {
    if (this.#waiting === undefined && !this.#isUnended) return;
    this.#page.readChoice();
    this.#page.refreshLayers();
    this.#onlyNew = this.#added;
    try {
      this.#page.commit();
    } finally {
      this.#onlyNew = null;
    }
  }

  /** Whatever held the change's control goes away with the choice: what was done so far is a step of its own. */
  endUnended(): void {
    if (this.#isUnended) this.#page.commit();
  }

  /** Makes one step of everything that the work changes, or none when it changed nothing. */
  async asOne<Result>(work: () => Result | Promise<Result>): Promise<Result> {
    this.endWaiting();
    const compound: Compound = { page: this.#page.drawnPage, changed: false, isBegun: false };
    this.#compounds.add(compound);
    try {
      return await work();
    } finally {
      this.#compounds.delete(compound);
      if (compound.changed && compound.page === this.#page.drawnPage) this.#page.commit(compound.isBegun);
    }
  }

  /** The same for work that waits for nothing. A larger change that does wait has no part in the step. */
  alone<Result>(work: () => Result): Result {
    this.endWaiting();
    const waiting = [...this.#compounds];
    for (const compound of waiting) this.#recordPart(compound);
    this.#compounds.clear();
    const own: Compound = { page: this.#page.drawnPage, changed: false, isBegun: false };
    this.#compounds.add(own);
    try {
      return work();
    } finally {
      this.#compounds.delete(own);
      if (own.changed && own.page === this.#page.drawnPage) this.#page.commit(own.isBegun);
      for (const compound of waiting) this.#compounds.add(compound);
    }
  }

  /** Changes the design around its pages, as one step; none when it is only another page that opens. */
  changeDesign(edit: (store: DesignStore) => void, isPart: boolean): void {
    const compound = this.#storePage();
    const isStep = this.#steps.change(edit, compound ? compound.isBegun : isPart);
    if (compound) compound.isBegun ||= isStep;
    this.#show();
  }

  /** Changes pages that aren't on the board; each of them takes back its own part. */
  changePages(pages: Page[]): void {
    this.#storePage();
    this.#steps.changePages(pages);
    this.#show();
  }

  /** What was done on the page so far becomes a step and goes into the design. Answers the larger change that it is a part of. */
  #storePage(): Compound | undefined {
    this.endWaiting();
    this.#page.finishMaking();
    const { drawnPage, shownPage } = this.#page;
    const compound = [...this.#compounds].find(({ page }) => page === drawnPage);
    if (compound?.changed) {
      this.#recordPart(compound);
      compound.isBegun = true;
    }
    // The person types on.
    if (shownPage && this.#page.isEditingText()) this.#steps.record(this.#snapshot());
    this.#page.foldPage();
    return compound;
  }

  /** The design is being closed. */
  close(design: string): void {
    if (design === this.#page.store.document()?.id) this.#page.settle();
    this.#steps.close(design);
  }

  // Walking

  /** Takes a step back or forward. */
  walk(way: Way): Promise<void> {
    this.#page.settle();
    for (const compound of this.#compounds) this.#recordPart(compound);
    this.#asked = [...this.#asked, { way, page: this.#page.store.pageToken() }];
    return this.walkOn();
  }

  /** Takes the steps that were asked for; while the page is on its way they wait until it stands. */
  walkOn(): Promise<void> {
    if (this.#isTaking || !this.#isNextHere()) return this.#walking ?? Promise.resolve();
    const walking = this.#takeSteps().finally(() => {
      if (this.#walking === walking) this.#walking = null;
    });
    return (this.#walking = walking);
  }

  /** What was asked on a page that has been left since is never done to another. */
  #isNextHere(): boolean {
    const { shownPage, store } = this.#page;
    this.#asked = this.#asked.filter(({ page }) => page === store.pageToken());
    return shownPage !== null && this.#asked.length > 0;
  }

  /** What a compound change has done so far can be taken back by itself. */
  #recordPart(compound: Compound): void {
    const { shownPage } = this.#page;
    const isPart = compound.isBegun;
    compound.isBegun = false;
    if (!compound.changed || !shownPage || compound.page !== shownPage) return;
    compound.changed = false;
    this.#steps.record(this.#snapshot(), isPart);
  }

  /** A held key asks faster than a page reloads: what has come in meanwhile leads to one reload. */
  async #takeSteps(): Promise<void> {
    this.#isTaking = true;
    try {
      while (this.#isNextHere()) await this.#takeAllAsked();
    } finally {
      this.#isTaking = false;
    }
  }

  async #takeAllAsked(): Promise<void> {
    const { pageId } = this;
    let goBack = this.#steps.remember();
    try {
      while (this.#isNextHere())
        // What has changed about the design stays so.
        if (this.#takeNext()) goBack = this.#steps.remember();
      if (this.#ahead !== null && this.#page.shownPage) await this.#reload(this.#ahead);
    } catch (failure) {
      this.#asked = [];
      if (pageId === this.pageId) goBack();
      throw failure;
    } finally {
      this.#ahead = null;
      this.#show();
    }
  }

  /** Takes what was asked for first. When that brings another page, the others go on there. */
  #takeNext(): boolean {
    const { store } = this.#page;
    const [next, ...others] = this.#asked;
    const from = store.pageToken();
    const isDesign = this.#take(next!.way);
    const page = store.pageToken();
    this.#asked = others.map((one) => (one.page === from ? { ...one, page } : one));
    return isDesign;
  }

  /** Takes one step with all of its parts; whether the design around the page has changed. */
  #take(way: Way): boolean {
    let [isDesign, isPart] = [false, false];
    do {
      const isNext = this.#steps.isDesignNext(way);
      if (isNext) this.#page.foldPage();
      const taken = this.#steps.take(way, isPart);
      this.#ahead = taken?.page ?? this.#ahead;
      isDesign ||= isNext;
      isPart = taken?.isPart ?? false;
    } while (isPart);
    return isDesign;
  }

  /** Makes the page anew from a snapshot and chooses again what was chosen. */
  async #reload(snapshot: string): Promise<void> {
    const page = this.#page;
    const { canvas, drawnPage } = page;
    const chosen = new Set(page.eachTarget().flatMap(({ id }) => id ?? []));
    this.#isReloading = true;
    page.dirty.set(true);
    try {
      const reopen = page.beforeReload();
      canvas!.discardActiveObject();
      await page.engine!.reloadCanvas(sceneOf(snapshot));
      if (drawnPage !== page.drawnPage || canvas !== page.canvas) return;
      for (const open of reopen) await open();
      page.chooseElements(page.pageElements().filter(({ id, visible }) => visible && id && chosen.has(id)));
      page.reloaded();
      page.refreshLayers();
    } finally {
      this.#isReloading = false;
      this.restored.update((count) => count + 1);
    }
  }

  /** Says again whether something can be taken back or repeated. */
  showWays(): void {
    this.canUndo.set(this.#steps.can('back'));
    this.canRedo.set(this.#steps.can('forward'));
  }

  #show(): void {
    this.showWays();
    this.count.update((step) => step + 1);
  }

  /** `added`: all that has changed since the last step. */
  #snapshot(added: readonly SceneObject[] | null = null): string {
    const { canvas } = this.#page;
    const known = canvas && added && snapshotWith(this.current, canvas, added, this.#size);
    return known ?? snapshotOf((canvas?.toObject() ?? { objects: [] }) as SceneRecord, this.#size);
  }

  #cancelWaiting(): void {
    clearTimeout(this.#waiting);
    this.#waiting = undefined;
    this.#added = null;
    this.#isUnended = false;
  }
}
