import { afterRenderEffect, Component, computed, ElementRef, inject } from '@angular/core';
import { ShortcutService } from '../../../services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../page/open-page.ts';
import { Words } from '../page/texts/words.ts';
import { PageClipboard } from '../page/incoming/clipboard.ts';
import { Stacking } from '../page/groups/stacking.ts';
import { namedTogether } from '../page/elements/counted-as-one.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { FocusPanel } from './focus-panel.ts';
import { inColumn } from './in-column.ts';
import { InspectorRows } from './inspector-rows.component.ts';
import { OverviewRows } from './overview-rows.ts';
import { AlignPage } from './shared/align-page.component.ts';
import { subjectOf } from './subject.ts';

/** What the two buttons of the heading do with one element, and with several. */
const ACTIONS = {
  duplicate: ['Duplicate this element', 'Duplicate these elements'],
  delete: ['Delete element', 'Delete these elements'],
} as const;

const NAMES = { page: 'Page', text: 'Text', image: 'Picture', shape: 'Shape' };

/** All that can be changed about what is chosen; while nothing is, about the page. */
@Component({
  selector: 'pellu-inspector',
  imports: [AlignPage, Icon, InspectorRows, LazyScreen],
  templateUrl: './inspector.component.html',
  styleUrl: './inspector.component.css',
  host: { 'data-inspector': '' },
})
export class Inspector {
  protected readonly page = inject(OpenPage);
  readonly #words = inject(Words);
  protected readonly pageClipboard = inject(PageClipboard);
  protected readonly stacking = inject(Stacking);
  readonly #keys = inject(ShortcutService);
  protected readonly focus = inject(FocusPanel);
  protected readonly overview = inject(OverviewRows);
  protected readonly inColumn = inColumn;
  protected readonly subject = computed(() => subjectOf(this.page.selection()));
  protected readonly name = computed(() => {
    const subject = this.subject();
    if (this.page.selection()?.qtvType === 'group') return 'Group';
    return subject === 'several' ? namedTogether(this.page.chosenLayers()) : NAMES[subject];
  });
  protected readonly pagePanels = computed(() =>
    this.focus.panels().filter(({ subject }) => subject === 'page'),
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The field for the words of a bent text stands in the overview, if it isn't in the open panel.
    afterRenderEffect(() => {
      const isAsked = this.#words.wordsAsked() === this.page.selection()?.id;
      if (isAsked && !host.querySelector('pellu-words-control')) this.focus.back();
    });
    // Each panel begins at its top, and the keyboard goes on in it, or where it was opened.
    afterRenderEffect(() => {
      this.focus.panel();
      host.querySelector('.body')?.scrollTo({ top: 0 });
      const next = this.focus.takeKeysTo();
      if (next && document.activeElement === document.body) host.querySelector<HTMLElement>(next)?.focus();
    });
  }

  protected title(action: keyof typeof ACTIONS): string {
    const words = ACTIONS[action][this.subject() === 'several' ? 1 : 0];
    const keys = this.#keys.keysFor(action);
    return keys ? `${words} (${keys})` : words;
  }
}
