import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { ipcMessage, type KeptCard, type PlatformBridge } from '@vantelle/host-bridge';
import { OpenPage } from '../../page/open-page.ts';
import { Templates } from '../../page/incoming/templates.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { KeptCards, savedNote } from '../kept/kept-cards.ts';

/** Pieces of designs that the person keeps, to put them on any page. */
@Injectable({ providedIn: 'root' })
export class MyElements {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #templates = inject(Templates);
  readonly #prefs = inject(EditorPrefs);
  /** The host offers all of these or none. */
  readonly #store = this.#platform.myElements as
    | Required<NonNullable<PlatformBridge['myElements']>>
    | undefined;

  readonly offered = Boolean(this.#store);
  readonly state = signal<'idle' | 'loading' | 'ready' | 'failed'>('idle');
  readonly #kept = new KeptCards('My element');
  readonly cards = this.#kept.all;
  /** What the last action did, or why it failed. */
  readonly note = linkedSignal({
    source: computed(() => this.#page.store.document()?.id),
    computation: () => '',
  });

  async load(): Promise<void> {
    if (!this.#store || this.state() === 'loading' || this.state() === 'ready') return;
    this.state.set('loading');
    try {
      this.#kept.set(await this.#store.list());
      this.state.set('ready');
    } catch (failure) {
      this.state.set('failed');
      this.note.set(`Could not read My Elements: ${ipcMessage(failure)}`);
    }
  }

  find(id: string): KeptCard | null {
    return this.#kept.find(id);
  }

  nextName(): string {
    return this.#kept.nextName();
  }

  canSave(): boolean {
    return this.offered && this.#page.selection() !== null && this.#templates.canKeepSelection(true);
  }

  async save(name: string): Promise<KeptCard | null> {
    if (!this.#store || !this.#page.store.document()?.id) return null;
    const captured = await this.#templates.captureSelection(true);
    if (!captured) {
      this.note.set('Select some shapes or text on the page first.');
      return null;
    }
    const { leftOut, ...entry } = captured;
    const card = await this.#try('save that', () =>
      this.#store!.save({ ...entry, name: name.trim() || this.nextName() }),
    );
    if (!card) return null;
    this.#kept.add(card);
    this.note.set(savedNote(card.name, 'My Elements', leftOut, 'Pictures stay in their design'));
    return card;
  }

  async rename(id: string, name: string): Promise<void> {
    const renamed = await this.#try('rename it', () => this.#store!.rename(id, name));
    if (!renamed) return;
    this.#kept.replace(renamed);
    this.note.set(`Renamed to “${renamed.name}”.`);
  }

  async duplicate(id: string): Promise<void> {
    const made = await this.#try('copy it', () => this.#store!.duplicate(id));
    if (!made) return;
    this.#kept.add(made);
    this.note.set(`Made “${made.name}”.`);
  }

  async remove(id: string): Promise<void> {
    const name = this.find(id)?.name;
    if (!(await this.#try('delete it', () => this.#store!.remove(id)))) return;
    this.#kept.remove(id);
    if (this.#prefs.isFavourite('shape', `mine:${id}`)) this.#prefs.toggleFavourite('shape', `mine:${id}`);
    this.note.set(`Deleted ${name ? `“${name}”` : 'it'}.`);
  }

  /** False when nothing was placed, also because another page has come meanwhile. */
  async add(id: string): Promise<boolean> {
    const read = async () => {
      const entry = await this.#store?.get(id);
      return { entry, fonts: entry ? await this.#platform.listFonts?.() : [] };
    };
    const isPlaced = await this.#page.whenHere(read(), ({ entry, fonts = [] }) => {
      if (entry) return this.#templates.addSavedObjects(entry, fonts);
      this.note.set('That element is not there any more.');
      return false;
    });
    return isPlaced ?? false;
  }

  async #try<Answer>(what: string, work: () => Promise<Answer>): Promise<Answer | null> {
    try {
      return await work();
    } catch (failure) {
      this.note.set(`Could not ${what}: ${ipcMessage(failure)}`);
      return null;
    }
  }
}
