import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { parseFontStack } from '@vantelle/design-format';
import { AssetActions, type AssetChange } from '../../../files/index.ts';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { FontRegistry } from '../../../state/font-registry.ts';
import { FindBar } from '../../../ui/find-bar.component.ts';
import { swallowSecondClick } from '../../../ui/second-click.ts';
import { StickUnder } from '../../../ui/stick-under.ts';
import { FocusPanel } from '../focus-panel.ts';
import { FONT_CATEGORIES } from './font-categories.table.ts';
import { FontRowView } from './font-row.component.ts';
import { filterName, fontSections, nextFamily, type FontFilter } from './font-sections.ts';
import { LibraryFonts } from './library-fonts.ts';

const FILTERS: readonly { key: FontFilter; name: string }[] = [
  { key: 'all', name: 'All' },
  { key: 'fav', name: '★ Favourites' },
  ...FONT_CATEGORIES,
  { key: 'system', name: 'System' },
];

/** The fonts that stand above all others. */
interface FirstFonts {
  recent: readonly string[];
  design: readonly string[];
}

/** Every font, to find, to try on the chosen texts and to take. */
@Component({
  selector: 'pellu-font-library',
  imports: [AssetActions, FindBar, FontRowView, StickUnder],
  templateUrl: './font-library.component.html',
  styleUrl: './font-library.component.css',
})
export class FontLibrary {
  readonly #bridge = inject(CanvasBridge);
  readonly #registry = inject(FontRegistry);
  readonly #focus = inject(FocusPanel);
  readonly #prefs = inject(EditorPrefs);
  protected readonly fonts = inject(LibraryFonts);
  protected readonly filters = FILTERS;
  protected readonly filter = signal<FontFilter>('all');
  protected readonly filterName = computed(() => filterName(this.filter()));
  protected readonly query = signal('');
  /** The font that the arrow keys have reached. */
  protected readonly active = signal<string | null>(null);

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  private readonly menu = viewChild.required(AssetActions);
  /** The font whose menu was opened last. */
  readonly #asked = signal('');
  protected readonly menuFor = computed(() => (this.menu().open() ? this.#asked() : null));

  protected readonly isOver = signal(false);
  /** No font moves from under the pointer: a second click would take the one that came in its place. */
  readonly #first = linkedSignal<FirstFonts & { isOver: boolean }, FirstFonts>({
    source: () => ({
      recent: this.#prefs.recentOf('font'),
      design: this.fonts.inDesign(),
      isOver: this.isOver(),
    }),
    computation: (now, before) => (now.isOver && before ? before.value : now),
  });
  protected readonly sections = computed(() =>
    fontSections(
      this.fonts.rows(),
      { query: this.query(), filter: this.filter() },
      {
        ...this.#first(),
        isFavourite: (family) => this.#prefs.isFavourite('font', family),
      },
    ),
  );
  /** The font that the pointer rests on, or that the arrow keys have reached. */
  readonly #pointed = signal<string | null>(null);
  /** The one of them that can be shown: before its file has come, a fallback would stand in its place. */
  readonly #tried = computed(() => {
    this.#registry.version();
    const family = this.#pointed();
    return family && this.#registry.isLoaded(family) ? family : null;
  });
  /** The texts that fonts are tried on. */
  readonly #texts = computed(() =>
    JSON.stringify([this.#bridge.selection()?.id, this.#bridge.selection()?.count]),
  );
  /** The font that all chosen texts have. */
  protected readonly current = computed(() => {
    const { mixed = [], textStyle } = this.#bridge.selection() ?? {};
    return (!mixed.includes('fontFamily') && parseFontStack(textStyle?.fontFamily)[0]) || '';
  });

  constructor() {
    void this.fonts.refresh();
    // Whoever asks for a text's fonts may type a name at once.
    afterNextRender(() => {
      if (this.#focus.isOpen('text', 'font')) this.field().nativeElement.focus({ preventScroll: true });
    });
    effect(() => {
      const kind = this.fonts.nextKind();
      if (kind) this.filter.set(kind);
      this.fonts.nextKind.set(null);
    });
    effect(() => {
      this.#texts();
      untracked(() => this.leave());
    });
    effect(() => {
      const family = this.#tried();
      untracked(() => this.#show(family));
    });
    inject(DestroyRef).onDestroy(() => this.#show(null));
  }

  protected readonly showAll = (): void => this.filter.set('all');

  protected tryOn(family: string): void {
    this.#pointed.set(family);
  }

  protected leaveList(): void {
    this.isOver.set(false);
    this.leave();
  }

  protected leave(): void {
    this.#pointed.set(null);
    this.active.set(null);
  }

  #show(family: string | null): void {
    if (family) this.#bridge.tryTextStyle('fontFamily', this.#stackWith(family));
    else this.#bridge.endTryOuts();
  }

  /** Gives the texts a font, or adds one in it where none is chosen, unless others have been chosen when its file comes. */
  protected async choose(family: string): Promise<void> {
    const texts = this.#texts();
    // The list may close at the first one.
    swallowSecondClick();
    this.fonts.note.set('');
    await this.#bridge.whenHere(this.#registry.usable(family), (isUsable) => {
      if (texts !== this.#texts()) return;
      if (!isUsable) return this.fonts.note.set('That font could not be loaded.');
      if (this.#bridge.selection()?.textStyle)
        this.#bridge.setTextStyle('fontFamily', this.#stackWith(family));
      else void this.#bridge.addText('New text', family);
      this.#prefs.markRecent('font', family);
      this.#focus.back();
    });
  }

  protected async add(): Promise<void> {
    const added = await this.fonts.add();
    if (added.length === 1) await this.choose(added[0]!.family);
    else this.menu().tagNew(added.map(({ url }) => url));
  }

  protected openMenu(family: string, event: Event): void {
    this.leave();
    this.#asked.set(family);
    this.menu().openFor(this.fonts.fileOf(family)!, event);
  }

  protected async afterChange({ note, reload }: AssetChange): Promise<void> {
    if (reload) await this.fonts.refresh();
    this.fonts.note.set(note);
  }

  /** Up and Down try the fonts one after the other, Enter takes the one that was reached. */
  protected key(event: KeyboardEvent): void {
    if (event.isComposing || event.altKey || event.ctrlKey || event.metaKey) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const active = this.active();
    if (step) this.#go(nextFamily(this.sections(), active ?? this.current(), step));
    else if (event.key === 'Enter' && active) void this.choose(active);
    else return;
    event.preventDefault();
  }

  #go(family: string | undefined): void {
    if (!family) return;
    this.tryOn(family);
    this.active.set(family);
  }

  #stackWith(family: string): string {
    const [, ...others] = parseFontStack(this.#bridge.selection()?.textStyle?.fontFamily);
    return [family, ...others].join(', ');
  }
}
