import { computed, inject, Injectable } from '@angular/core';
import type { WorkContent } from '../../../services/open-work/work-content.ts';
import { OpenPage } from '../page/open-page.ts';
import { DesignStore, type OpenDocument } from '../../../services/open-work/design-store.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { withContent } from '../../../services/open-work/page-edits.ts';

/** What the last copy of the design on the board was made of. */
interface LastCopy {
  of: OpenDocument;
  step: number;
  page: string;
  copy: OpenDocument;
}

/** The design on the board, as open work: its page is read from the canvas. */
@Injectable({ providedIn: 'root' })
export class BoardContent implements WorkContent {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #prefs = inject(EditorPrefs);
  #last: LastCopy | null = null;
  #following?: () => Promise<boolean>;

  readonly unsaved = this.#page.dirty;
  readonly copyEvery = 3000;
  /** A new mark after every step, and whenever the design around the page has changed. */
  readonly version = computed(() => ({ of: this.#store.document(), step: this.#page.historyStep() }));

  readonly id = (): string | null => this.#store.document()?.id ?? null;
  readonly name = (): string => this.#store.title();
  readonly finish = (): void => this.#page.settle();
  readonly savesItself = (): boolean => this.#prefs.autosave();
  readonly whenStill = async (auto = false): Promise<void> => {
    await this.#page.afterUndo();
    if (!auto) await this.#page.catchUp();
  };
  readonly whenCurrent = async (): Promise<boolean> => (await this.#following?.()) ?? true;

  readonly document = (): OpenDocument => {
    this.#page.foldPage();
    return this.#store.document()!;
  };

  /** Takes the way to wait for mockups that show other designs. */
  waitFor(following: () => Promise<boolean>): void {
    this.#following = following;
  }

  /** A large page takes a moment to read, so it is read only when it may have changed. */
  readonly copy = (): OpenDocument => {
    const of = this.#store.document()!;
    const step = this.#page.historyStep();
    const last = this.#last?.of === of ? this.#last : null;
    if (last?.step === step && !this.#page.isEditingText()) return last.copy;
    const content = this.#page.serialisePage();
    const page = JSON.stringify(content);
    const fresh = () => (content ? withContent(of, this.#store.pageIndex(), content) : of);
    const copy = last?.page === page ? last.copy : fresh();
    this.#last = { of, step, page, copy };
    return copy;
  };
}
