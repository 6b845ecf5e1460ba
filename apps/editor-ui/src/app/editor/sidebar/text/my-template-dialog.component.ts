import { Component, computed, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { FocusHere } from '../../../ui/focus-here.ts';
import { Sheet } from '../../../ui/sheet.component.ts';
import { TextTemplates } from './text-templates.ts';

/** Asks for the name of a template that the person keeps. */
@Component({
  selector: 'pellu-my-template-dialog',
  imports: [FocusHere, Sheet],
  template: `
    <pellu-sheet [name]="renames() ? 'Rename template' : 'Save as My template'" (closed)="close()">
      <label>
        Name
        <input #field pelluFocusHere maxlength="80" [value]="start" (keydown.enter)="finish(field.value)" />
      </label>
      <p class="muted">
        {{
          renames()
            ? 'Only the name changes.'
            : 'Keeps the selected text and shapes, with their fonts and colours, in My templates in the Text tab.'
        }}
      </p>
      @if (trouble()) {
        <p class="trouble" role="alert">{{ trouble() }}</p>
      }
      <button type="button" class="button quiet" sheetAction [disabled]="busy()" (click)="close()">
        Cancel
      </button>
      <button
        type="button"
        class="button primary"
        sheetAction
        [disabled]="busy()"
        (click)="finish(field.value)"
      >
        {{ busy() ? 'Saving…' : renames() ? 'Rename' : 'Save' }}
      </button>
    </pellu-sheet>
  `,
})
export class MyTemplateDialog {
  readonly #library = inject(TextTemplates);
  protected readonly busy = signal(false);
  protected readonly trouble = signal('');
  protected readonly renames = computed(() => Boolean(this.#library.naming()?.card));
  protected readonly start = this.#library.naming()?.card?.name ?? this.#library.nextName();

  /** What is being saved is saved, whoever looks away. */
  protected close(): void {
    if (!this.busy()) this.#library.naming.set(null);
  }

  protected async finish(typed: string): Promise<void> {
    const name = typed.trim();
    if (this.busy()) return;
    if (!name) return this.trouble.set('Give the template a name.');
    this.busy.set(true);
    try {
      this.#library.note.set(await this.#library.finishNaming(name));
    } catch (failure) {
      this.trouble.set(ipcMessage(failure));
    }
    this.busy.set(false);
  }
}
