import { effect, inject, Injectable, signal, untracked } from '@angular/core';
import { ipcMessage, type SaveResult } from '@vantelle/host-bridge';
import { DocumentGone, LibraryDocuments } from '../../../services/open-work/library-documents.ts';
import { OpenWork, type SaveOptions } from '../../../services/open-work/open-work.ts';
import { SaveQueue } from '../../../services/open-work/save-queue.ts';
import { shareHost } from '../../../services/host/share-host.ts';
import { WindowState, type Tone } from '../../../services/window/window-state.ts';
import { OpenPage } from '../page/open-page.ts';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { BoardContent } from './board-content.ts';

const savedNote = ({ bytes, historyWarning }: SaveResult, auto: boolean): string => {
  if (historyWarning) return historyWarning;
  if (shareHost) return 'Saved on this device';
  return auto ? 'Saved automatically' : `Saved — ${Math.round(bytes / 1024)}KB`;
};

/** Saves designs: the one on the board, by itself or when asked, and those that wait in tabs. */
@Injectable({ providedIn: 'root' })
export class DesignSaving {
  readonly #page = inject(OpenPage);
  readonly #content = inject(BoardContent);
  readonly #state = inject(WindowState);
  readonly #library = inject(LibraryDocuments);
  readonly #queue = inject(SaveQueue);
  readonly #orphan = signal<OpenDocument | null>(null);
  /** What the library didn't take. */
  readonly #refused = new WeakSet<OpenDocument>();
  /** What was told last about saving. */
  #told = '';
  /** The same where everything was saved, which holds until the next change. */
  #saved: string | null = null;

  /** The design on the board. */
  readonly board = new OpenWork(this.#content, {
    began: (auto) => this.#tell('Saving…', auto),
    saved: (result, auto) => {
      const trouble = shareHost?.notKept();
      if (trouble) return this.#tell(trouble, auto, 'error');
      const note = savedNote(result, auto);
      this.#saved = result.historyWarning ? null : note;
      this.#tell(note, auto);
    },
    failed: (failure, document, auto) => {
      // Else what is being tried takes the unsaved flag back with it when it ends.
      if (!document || document.id === this.#page.store.document()?.id) this.#page.markDirty();
      this.#fail(failure, document, auto);
    },
  });
  readonly saving = this.board.saving;
  readonly canSave = this.board.canSave;
  /** An open design that couldn't be saved because the library no longer holds it. */
  readonly orphan = this.#orphan.asReadonly();

  constructor() {
    this.#state.onLeaveEditor(() => void this.board.keepCopy());
    effect(() => {
      if (this.#page.dirty() && this.#state.status() === this.#saved) untracked(() => this.#state.say(''));
    });
    // Over a product it would seem to speak of that, which may not be stored at all.
    effect(() => {
      const { view, status, statusTone } = this.#state;
      const isOfDesign = status() !== '' && status() === this.#told && statusTone() !== 'error';
      if (view() === 'products' && isOfDesign) untracked(() => this.#state.say(''));
    });
  }

  /** Saves the design on the board; the status and the unsaved flag tell the outcome. False when it isn't stored. */
  save(options?: SaveOptions): Promise<boolean> {
    return this.board.save(options);
  }

  /** The design on the board as it is now; null when the library has it so. */
  unsaved(): OpenDocument | null {
    this.#content.finish();
    return this.#page.dirty() || this.saving() ? this.#content.copy() : null;
  }

  /** Lets whoever reads the design on the board from the library find it as it is now; false when that failed. */
  bringUpToDate(): Promise<boolean> {
    // A curve whose points are still being placed shows on the board, so it belongs into files and links.
    this.#page.finishMaking();
    return this.board.bringUpToDate();
  }

  /** Saves a design that waits in its tab; false when that failed. */
  async saveWaiting(document: OpenDocument): Promise<boolean> {
    try {
      await this.#queue.run(document.id!, () => this.#library.store(document));
      return true;
    } catch (failure) {
      this.#fail(failure, document);
      return false;
    }
  }

  /** Whether a design that waits in its tab couldn't be saved as it is now. */
  isRefused(document: OpenDocument): boolean {
    return this.#refused.has(document);
  }

  /** Says why the design on the board wasn't stored, until that has worked. */
  tellTrouble(text: string): void {
    this.#tell(text, false, 'error');
  }

  #fail(failure: unknown, document: OpenDocument | null, auto = false): void {
    this.#tell(`Save failed: ${ipcMessage(failure)}`, auto, 'error');
    if (document) this.#refused.add(document);
    // Saves that nobody asked for ask only once what to do.
    const isKnown = this.#orphan()?.id === document?.id;
    if (failure instanceof DocumentGone && !(auto && isKnown)) this.#orphan.set(document);
  }

  /**
   * What the window does by itself never takes the place of other news that the person may not have read yet. Only its
   * failures do, but for errors.
   */
  #tell(text: string, auto: boolean, tone: Tone = 'plain'): void {
    const { status, statusTone } = this.#state;
    const isUrgent = tone === 'error' && statusTone() !== 'error';
    if (auto && status() !== this.#told && !isUrgent && this.#state.isBeingRead()) return;
    this.#told = text;
    this.#state.say(text, tone);
  }
}
