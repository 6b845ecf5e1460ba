import { Component, computed, DestroyRef, effect, inject, linkedSignal, signal } from '@angular/core';
import { ipcMessage, type TemplateGroup } from '@vantelle/host-bridge';
import { TextPresets, type BasicText, type TypographyStyle } from '../../../../shared/fonts/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { FindBar } from '../../../../controls/lists/find-bar.component.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { idle } from '../../../../controls/timing/idle.ts';
import { LazyScreen } from '../../../../controls/timing/lazy-screen.component.ts';
import { TEMPLATE_LIBRARY, type TemplateCard } from '../../../../controls/lists/template-card.component.ts';
import { AddText } from './add-text.ts';
import { TemplateGroupView } from './template-group.component.ts';
import { TemplateStrip } from './template-strip.component.ts';
import { TextTemplates } from './text-templates.ts';

const TABS = [
  { view: 'templates', label: 'Templates' },
  { view: 'fonts', label: 'Fonts' },
] as const;

/** So many groups of templates can be seen at first. */
const SEEN = 3;

/** Texts for the page: plain ones, a typography for them, and whole pieces of lettering. */
@Component({
  selector: 'pellu-text',
  imports: [FindBar, Icon, LazyScreen, TemplateGroupView, TemplateStrip, TextPresets],
  providers: [{ provide: TEMPLATE_LIBRARY, useExisting: TextTemplates }],
  templateUrl: './text-panel.component.html',
  styleUrl: './text-panel.component.css',
})
export class TextPanel {
  readonly #texts = inject(AddText);
  readonly #prefs = inject(EditorPrefs);
  protected readonly page = inject(OpenPage);
  protected readonly library = inject(TextTemplates);
  protected readonly tabs = TABS;
  protected readonly view = signal<(typeof TABS)[number]['view']>('templates');
  /** The fonts stay as they were left, once they have been looked at. */
  protected readonly hasFonts = linkedSignal<string, boolean>({
    source: this.view,
    computation: (view, before) => before?.value || view === 'fonts',
  });
  protected readonly fonts = async () =>
    (await import('../../inspector/text/font/text-font.component.ts')).TextFont;
  protected readonly query = signal('');
  /** The group that is shown by itself. One that was opened stays so when the library has been read. */
  protected readonly open = linkedSignal<TemplateGroup | null>(
    computed(() => this.library.groups().find(({ id }) => id === this.library.asked()) ?? null),
  );
  protected readonly faceOf = this.#texts.faceOf;

  protected readonly sections = computed(() => this.library.foundGroups(this.query()));
  protected readonly foundWords = computed(() => {
    const cards = this.sections().flatMap((section) => section.cards);
    return `${counted(cards.length, 'template')} found`;
  });
  /** The panel opens with what can be seen; the other groups follow while nothing else is to be done. */
  readonly #room = signal(SEEN);
  protected readonly drawn = computed(() => this.sections().slice(0, this.#room()));
  /** As they were when the panel opened: what is clicked stays under the pointer. */
  readonly #recent = this.#prefs.recentOf('text-template');
  protected readonly recent = computed(() => {
    const cards = new Map<string, TemplateCard>(
      [...this.library.cards(), ...this.library.myCards()].map((card) => [card.id, card]),
    );
    return this.#recent.flatMap((id) => cards.get(id) ?? []);
  });

  constructor() {
    effect(() => {
      if (this.#room() < this.sections().length)
        void idle().then(() => this.#room.update((count) => count + SEEN));
    });
    inject(DestroyRef).onDestroy(() => this.library.asked.set(null));
    void this.library.load();
    void this.#texts.loadFaces();
  }

  protected addBasic(basic: BasicText): void {
    void this.#say(this.#texts.addBasic(basic));
  }

  protected applyTypo(style: TypographyStyle): void {
    void this.#say(this.#texts.applyStyle(style));
  }

  async #say(work: Promise<void>): Promise<void> {
    this.library.note.set('');
    await work.catch((failure: unknown) =>
      this.library.note.set(`Could not add text: ${ipcMessage(failure)}`),
    );
  }
}
