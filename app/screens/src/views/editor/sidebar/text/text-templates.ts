import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import {
  ipcMessage,
  type KeptCard,
  type ListedTemplate,
  type PlatformBridge,
  type TemplateGroup,
} from '@vantelle/host-bridge';
import { OpenPage } from '../../page/open-page.ts';
import { NewElements } from '../../page/new-elements.ts';
import type { PagePoint } from '../../page/new-elements.ts';
import { Templates } from '../../page/incoming/templates.ts';
import { TEMPLATE_DRAG_TYPE } from '../../../../services/media/drag-kinds.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import type { TemplateCard, TemplateLibrary } from '../../../../controls/lists/template-card.component.ts';
import { KeptCards, savedNote } from '../kept/kept-cards.ts';

/** What names a card. */
export type CardKey = Pick<TemplateCard, 'id' | 'name' | 'group'>;

/** The second click of a double click is not a second template. */
const REST_MS = 400;

const MINE: TemplateGroup = { id: 'mine', name: 'My templates', description: 'What you kept yourself' };

/** Asks for a name: for a card, or for what is chosen on the page. */
const NAMING = async () => (await import('./my-template-dialog.component.ts')).MyTemplateDialog;

const fitOf = (card: ListedTemplate | KeptCard, words: readonly string[]): number =>
  fit(words, card.name.toLowerCase(), 'search' in card ? card.search : '');

/** The library of text templates, and those that the person keeps. */
@Injectable({ providedIn: 'root' })
export class TextTemplates implements TemplateLibrary {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);
  readonly #templates = inject(Templates);
  readonly #prefs = inject(EditorPrefs);
  readonly #dialogs = inject(Dialogs);
  readonly #broken = signal<ReadonlySet<string>>(new Set());
  readonly #adding = signal<string | null>(null);
  #lastAdd = -Infinity;
  #reading: Promise<void> | undefined;

  /** The host offers all of these or none. */
  readonly #mine = this.#platform.myTemplates as
    | Required<NonNullable<PlatformBridge['myTemplates']>>
    | undefined;

  readonly dragKind = TEMPLATE_DRAG_TYPE;
  readonly offered = Boolean(this.#platform.textTemplates);
  readonly mineOffered = Boolean(this.#mine);
  readonly state = signal<'idle' | 'loading' | 'ready' | 'failed'>('idle');
  readonly groups = signal<readonly TemplateGroup[]>([]);
  readonly cards = signal<readonly ListedTemplate[]>([]);
  readonly #kept = new KeptCards('My template');
  readonly myCards = this.#kept.all;
  readonly myGroup = MINE;
  /** What the last action did, or what went wrong. Once pages come or go, such as by undo, it may no longer be true. */
  readonly note = linkedSignal({
    source: computed(() => `${this.#page.store.document()?.id} ${this.#page.store.pageCount()}`),
    computation: () => '',
  });
  /** The id of the group that the panel opens with, where somebody has asked for one. */
  readonly asked = signal<string | null>(null);
  readonly broken = this.#broken.asReadonly();
  readonly adding = this.#adding.asReadonly();
  readonly #copied = computed(() => new Set(this.myCards().map(({ from }) => from)));
  readonly #byGroup = computed(() => Map.groupBy(this.cards(), ({ group }) => group));

  readonly mine = this.mineOffered
    ? {
        has: ({ id }: TemplateCard): boolean => this.#copied().has(id),
        toggle: (card: TemplateCard) => this.toggleCopy(card),
        rename: (card: TemplateCard) => void this.#dialogs.open(NAMING, card),
        remove: (card: TemplateCard) => this.removeMine(card),
      }
    : undefined;

  /** Reads the library once; after a failure it may be asked again. */
  async load(): Promise<void> {
    if (!this.offered || this.state() === 'loading' || this.state() === 'ready') return;
    this.state.set('loading');
    void this.readMine();
    try {
      const { groups, cards } = await this.#platform.textTemplates!();
      this.groups.set(groups);
      this.cards.set(cards);
      this.state.set('ready');
    } catch {
      this.state.set('failed');
    }
  }

  /** Reads what the person keeps once; after a failure it may be asked again. */
  readMine(): Promise<void> {
    return (this.#reading ??= this.#readMine());
  }

  async #readMine(): Promise<void> {
    try {
      this.#kept.set((await this.#mine?.list()) ?? []);
    } catch (failure) {
      this.#reading = undefined;
      this.note.set(`Could not read My templates: ${ipcMessage(failure)}`);
    }
  }

  cardsOf(group: string): readonly (ListedTemplate | KeptCard)[] {
    return group === MINE.id ? this.myCards() : (this.#byGroup().get(group) ?? []);
  }

  /** The group's cards in which every typed word occurs, the best first. */
  found(group: string, query: string): readonly (ListedTemplate | KeptCard)[] {
    const words = typedWords(query);
    return bestFirst(this.cardsOf(group), (card) => fitOf(card, words));
  }

  /** The groups in which something is found, the one with the best card first. */
  foundGroups(query: string): { group: TemplateGroup; cards: readonly (ListedTemplate | KeptCard)[] }[] {
    const words = typedWords(query);
    const found = this.groups().map((group) => ({ group, cards: this.found(group.id, query) }));
    return bestFirst(found, ({ cards: [best] }) => (best ? fitOf(best, words) : 0));
  }

  /** The name that is proposed for a new template. */
  nextName(): string {
    return this.#kept.nextName();
  }

  askToSave(): void {
    this.note.set('');
    void this.#dialogs.open(NAMING);
  }

  /** Saves what is chosen, or renames a card; rejects with a sentence, and the dialog stays. */
  finishNaming(name: string, card?: TemplateCard): Promise<string> {
    return card ? this.#rename(card, name) : this.#save(name);
  }

  async #rename({ id }: TemplateCard, name: string): Promise<string> {
    const renamed = await this.#mine!.rename(id, name);
    if (!renamed) return '';
    this.#kept.replace(renamed);
    return `Renamed to “${renamed.name}”.`;
  }

  async #save(name: string): Promise<string> {
    const captured = await this.#templates.captureSelection();
    if (!captured) throw new Error('Select some text or shapes on the page first.');
    const { leftOut, ...entry } = captured;
    const card = await this.#mine!.save({ ...entry, name });
    this.#kept.add(card);
    return savedNote(card.name, 'My templates', leftOut, 'Pictures are not kept in a template');
  }

  async toggleCopy({ id, name }: TemplateCard): Promise<void> {
    this.note.set('');
    const { remove, copy } = this.#mine!;
    try {
      const kept = this.myCards().find(({ from }) => from === id);
      if (kept) {
        await remove(kept.id);
        this.#kept.remove(kept.id);
      } else this.#kept.add(await copy(id));
      this.note.set(kept ? `Removed “${name}” from My templates.` : `Added “${name}” to My templates.`);
    } catch (failure) {
      this.note.set(`Could not change My templates: ${ipcMessage(failure)}`);
    }
  }

  async removeMine({ id, name }: TemplateCard): Promise<void> {
    try {
      await this.#mine!.remove(id);
      this.#kept.remove(id);
      this.note.set(`Deleted “${name}”.`);
    } catch (failure) {
      this.note.set(`Could not delete ${name}: ${ipcMessage(failure)}`);
    }
  }

  /** Puts the template on the page, at a place of its own or in the middle. */
  async add(card: CardKey, at: PagePoint | null = null): Promise<void> {
    if (this.#adding() !== null || performance.now() - this.#lastAdd < REST_MS) return;
    this.#adding.set(card.id);
    this.note.set('');
    const { store } = this.#page;
    const page = store.pageIndex() + 1;
    const pages = store.pageCount();
    try {
      const isPlaced = await this.#place(card, at);
      if (isPlaced) this.#prefs.markRecent('text-template', card.id);
      if (isPlaced && store.pageCount() > pages)
        this.note.set(`Page ${page} is as it was: “${card.name}” is on a new page after it.`);
      if (isPlaced === false) this.note.set(`Could not add ${card.name}.`);
    } catch (failure) {
      this.note.set(`Could not add ${card.name}: ${ipcMessage(failure)}`);
    }
    this.#lastAdd = performance.now();
    this.#adding.set(null);
  }

  /** Undefined when another page has come while the template was read. */
  async #place({ id, group }: CardKey, at: PagePoint | null): Promise<boolean | undefined> {
    const { textTemplate, listFonts } = this.#platform;
    const read = async () => {
      const entry = group === MINE.id ? await this.#mine?.get(id) : await textTemplate?.(id);
      const fonts = entry && !('template' in entry) ? await listFonts?.() : [];
      return { entry, fonts };
    };
    return this.#page.whenHere(read(), ({ entry, fonts = [] }) => {
      if (!entry) return false;
      this.#newElements.nextAddAt = at;
      return 'template' in entry
        ? this.#templates.addTextTemplate(entry)
        : this.#templates.addSavedObjects(entry, fonts);
    });
  }

  markBroken(id: string): void {
    this.#broken.update((broken) => new Set([...broken, id]));
  }
}
