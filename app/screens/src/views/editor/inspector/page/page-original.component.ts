import { Component, effect, inject, signal } from '@angular/core';
import type { ResolvedDocument } from '@vantelle/design-format';
import { ipcMessage, type DesignVersion } from '@vantelle/host-bridge';
import { DesignSaving, DesignTabs } from '../../open-designs/index.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { AppDialogs } from '../../../../services/window/app-dialogs.ts';
import { freeTemplateEditor, shareHost } from '../../../../services/host/share-host.ts';
import { WindowState } from '../../../../services/window/window-state.ts';
import { MOMENT } from '../../../../controls/words-and-numbers/dates.ts';

/** What is said of beginning again, on a site's page and behind a link. */
const WORDS = freeTemplateEditor
  ? { first: 'the template is', back: 'Your own design stays in “History”.' }
  : { first: 'it was shared with you', back: 'Your own design stays here, too: you can open it again.' };

/** The ways back: to the design as it came, and to what the person had made when they began again. */
@Component({
  selector: 'pellu-page-original',
  template: `
    <h4>Your changes</h4>
    <button type="button" class="button" (click)="beginAgain()">Begin again</button>
    @for (version of earlier(); track version.id) {
      <button type="button" class="button" (click)="goBack(version)">
        Open my design of {{ timeOf(version) }}
      </button>
    }
  `,
  styleUrl: './page-section.css',
  styles: `
    :host {
      grid-template-columns: minmax(0, 1fr);
    }
    .button {
      height: auto;
      min-height: var(--control);
      white-space: normal;
    }
  `,
})
export class PageOriginal {
  readonly #dialogs = inject(AppDialogs);
  readonly #saving = inject(DesignSaving);
  readonly #tabs = inject(DesignTabs);
  readonly #state = inject(WindowState);
  protected readonly earlier = signal<readonly DesignVersion[]>([]);

  constructor() {
    const { document } = inject(DesignStore);
    // It may stand here before the design does, and another tab may begin again.
    effect(() => void (document() && this.#list()));
  }

  protected timeOf({ savedAt }: DesignVersion): string {
    return MOMENT.format(savedAt);
  }

  protected async beginAgain(): Promise<void> {
    const isSure = await this.#dialogs.confirm({
      title: 'Begin again',
      message: `Take all your changes back? The design will be as ${WORDS.first}.`,
      detail: shareHost!.notKept() ? '' : WORDS.back,
      ok: 'Begin again',
    });
    if (isSure) await this.#replace(() => shareHost!.original(), true);
  }

  protected goBack({ id }: DesignVersion): Promise<void> {
    return this.#replace(() => shareHost!.earlier!.open(id), false);
  }

  /** What is on the board is stored first, so that the way back to it is whole. */
  async #replace(fetch: () => Promise<ResolvedDocument>, isChange: boolean): Promise<void> {
    try {
      if (this.#saving.unsaved()) await this.#saving.save();
      this.#tabs.replaceDocument(shareHost!.designId, await fetch(), isChange);
    } catch (failure) {
      this.#state.say(ipcMessage(failure), 'error');
    }
    await this.#list();
  }

  async #list(): Promise<void> {
    this.earlier.set((await shareHost!.earlier?.list().catch(() => [])) ?? []); // this browser keeps nothing for pages
  }
}
