import { Component, inject, input, output } from '@angular/core';
import { ExportRun } from '../export/index.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { WindowState } from '../../services/window/window-state.ts';
import type { Shared } from './open-sharing.ts';

/** What stands in for a link: files of the design, which the person sends by themselves. */
@Component({
  selector: 'pellu-send-file',
  template: `
    @if (shared().designId; as id) {
      <p class="muted">You can send the design as a file instead.</p>
      <div>
        <button type="button" class="button" (click)="write(id, 'pellu')">Design package…</button>
        <button type="button" class="button" (click)="write(id, 'pdf')">PDF…</button>
      </div>
    }
  `,
  styles: `
    div {
      display: flex;
      gap: var(--space-2);
      margin-top: var(--space-3);
    }
  `,
})
export class SendFile {
  readonly shared = input.required<Shared>();
  readonly chosen = output();
  readonly #works = inject(OpenWorks);
  readonly #editor = inject(LazyEditor);
  readonly #state = inject(WindowState);
  readonly #exports = inject(ExportRun);

  /** Exports tell what they wrote beside the open design, so that is opened first. */
  protected async write(id: string, format: 'pellu' | 'pdf'): Promise<void> {
    this.chosen.emit();
    if (this.#state.view() === 'products') this.#state.backTo.set('products');
    await this.#editor.openDesign(id);
    if (this.#works.currentId() === id) await this.#exports.start({ format });
  }
}
