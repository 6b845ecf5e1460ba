import { Component, inject } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { DesignTabs } from '../../open-designs/index.ts';
import { AppDialogs } from '../../../../services/window/app-dialogs.ts';
import { freeTemplateEditor, shareHost } from '../../../../services/host/share-host.ts';
import { WindowState } from '../../../../services/window/window-state.ts';

/** The way back to the design as it came, also after the page was closed and nothing can be taken back. */
@Component({
  selector: 'pellu-page-original',
  template: `
    <h4>Your changes</h4>
    <button type="button" class="button" (click)="beginAgain()">Begin again</button>
  `,
  styleUrl: './page-section.css',
})
export class PageOriginal {
  readonly #dialogs = inject(AppDialogs);
  readonly #tabs = inject(DesignTabs);
  readonly #state = inject(WindowState);

  protected async beginAgain(): Promise<void> {
    const isSure = await this.#dialogs.confirm({
      title: 'Begin again',
      message: `Take all your changes back? The design will be as ${freeTemplateEditor ? 'the template is' : 'it was shared with you'}.`,
      ok: 'Begin again',
      danger: true,
    });
    if (!isSure) return;
    try {
      this.#tabs.replaceDocument(shareHost!.designId, await shareHost!.original(), true);
    } catch (failure) {
      this.#state.say(ipcMessage(failure), 'error');
    }
  }
}
