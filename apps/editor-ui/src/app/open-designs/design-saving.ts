import { effect, inject, Injectable, signal } from '@angular/core';
import { ipcMessage, type SaveResult } from '@vantelle/host-bridge';
import { shareHost, WindowState } from '../shell/index.ts';
import { CanvasBridge } from '../state/bridge/canvas-bridge.ts';
import { DesignRenames } from '../state/design-renames.ts';
import { DesignStore, type OpenDocument } from '../state/design-store.ts';
import { EditorPrefs } from '../state/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { documentBytes } from './document-bytes.ts';
import { RecoveryCopies } from './recovery-copies.ts';
import { SaveQueue } from './save-queue.ts';

/** How long the board rests after a change before it is saved by itself. */
const REST_MS = 1000;
const FAILED = 'Save failed: ';

export interface SaveOptions {
  /** The window saves by itself. */
  auto?: boolean;
}

const savedNote = ({ bytes }: SaveResult, auto: boolean): string => {
  if (shareHost) return 'Saved on this device';
  return auto ? 'Saved automatically' : `Saved — ${Math.round(bytes / 1024)}KB`;
};

class DesignGone extends Error {
  constructor({ name }: OpenDocument) {
    super(`“${name}” is no longer in your library.`);
  }
}

/** Saves designs: the one on the board, by itself or when asked, and those that wait in tabs. */
@Injectable({ providedIn: 'root' })
export class DesignSaving {
  readonly #store = inject(DesignStore);
  readonly #bridge = inject(CanvasBridge);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #state = inject(WindowState);
  readonly #prefs = inject(EditorPrefs);
  readonly #recovery = inject(RecoveryCopies);
  readonly #queue = inject(SaveQueue);
  readonly #news = inject(DesignRenames);
  readonly #orphan = signal<OpenDocument | null>(null);
  /** The version that couldn't be saved: it is tried again by itself only after another change. */
  #failed: { document: OpenDocument; step: number } | null = null;

  readonly saving = this.#queue.busy;
  readonly canSave = Boolean(this.#platform.saveDesign);
  /** An open design that couldn't be saved because the library no longer holds it. */
  readonly orphan = this.#orphan.asReadonly();

  constructor() {
    effect((onCleanup) => {
      const document = this.#store.document();
      const step = this.#bridge.historyStep();
      const hasFailed = this.#failed?.document === document && this.#failed?.step === step;
      if (!this.#prefs.autosave() || !this.#bridge.dirty() || this.saving() || hasFailed) return;
      const timer = setTimeout(() => void this.save({ auto: true }), REST_MS);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** Saves the design on the board; the status and the unsaved flag tell the outcome. False when it isn't stored. */
  async save({ auto = false }: SaveOptions = {}): Promise<boolean> {
    const id = this.#store.document()?.id;
    return Boolean(id) && this.canSave && this.#queue.run(id!, () => this.#saveBoard(id!, auto));
  }

  /** Lets whoever reads the design on the board from the library find it as it is now; false when that failed. */
  async bringUpToDate(): Promise<boolean> {
    await this.#bridge.settled();
    await this.#queue.settled(this.#store.document()?.id ?? '');
    return !this.#bridge.dirty() || this.save();
  }

  /** Saves a design that waits in its tab; false when that failed. */
  async saveWaiting(document: OpenDocument): Promise<boolean> {
    try {
      await this.#queue.run(document.id!, () => this.#send(document));
      return true;
    } catch (failure) {
      this.#fail(failure, document);
      return false;
    }
  }

  /** Makes the design on the board safe before another takes its place. */
  async beforeSwitch(): Promise<void> {
    const id = this.#store.document()?.id;
    if (this.#prefs.autosave() && this.#bridge.dirty()) await this.save({ auto: true });
    else if (id) await this.#queue.settled(id);
  }

  /** Whether the design on the board may be left; asks about changes that are not saved by themselves. */
  async confirmLeave(): Promise<boolean> {
    await this.beforeSwitch();
    const id = this.#store.document()?.id;
    if (!id || !this.#bridge.dirty() || !this.#platform.askUnsaved) return true;
    const choice = await this.#platform.askUnsaved(this.#store.title());
    if (choice === 'save') await this.save();
    if (choice !== 'discard') return choice === 'save' && !this.#bridge.dirty();
    this.#bridge.markClean();
    await this.#recovery.remove(id);
    return true;
  }

  async #saveBoard(id: string, auto: boolean): Promise<boolean> {
    await this.#bridge.settled();
    // A design that has left the board while it waited here is kept in its tab.
    if (this.#store.document()?.id !== id) return false;
    if (auto && !this.#bridge.dirty()) return true;
    this.#tell('Saving…', auto);
    this.#bridge.foldPage();
    const sent = this.#store.document()!;
    // Whatever changes from now on raises the flag again, so that it is saved the next time.
    this.#bridge.markClean();
    try {
      const result = await this.#send(sent);
      if (!this.#bridge.dirty()) void this.#recovery.remove(id);
      this.#tell(savedNote(result, auto), auto);
      return true;
    } catch (failure) {
      this.#bridge.endTryOuts();
      this.#bridge.markDirty();
      this.#failed = { document: this.#store.document()!, step: this.#bridge.historyStep() };
      this.#fail(failure, sent, auto);
      return false;
    }
  }

  async #send(document: OpenDocument): Promise<SaveResult> {
    const result = await this.#platform.saveDesign!(document.id!, await documentBytes(document));
    if (!result.saved) throw new DesignGone(document);
    this.#news.saved(document.id!);
    return result;
  }

  #fail(failure: unknown, document: OpenDocument, auto = false): void {
    this.#tell(FAILED + ipcMessage(failure), auto);
    // Saves that nobody asked for ask only once what to do.
    const isKnown = this.#orphan()?.id === document.id;
    if (failure instanceof DesignGone && !(auto && isKnown)) this.#orphan.set(document);
  }

  /** What the window does by itself never takes the place of an error that the person may not have read yet. */
  #tell(text: string, auto: boolean): void {
    const isNewsOfSaving = this.#state.status().startsWith(FAILED);
    if (auto && this.#state.statusTone() === 'error' && !isNewsOfSaving) return;
    this.#state.say(text);
  }
}
