import { Component, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../../services/window/window-state.ts';
import { thisDialog } from '../../../../controls/floating/dialogs/dialogs.ts';
import { FocusHere } from '../../../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../../../controls/floating/sheet.component.ts';
import type { TemplateCard } from '../../../../controls/lists/template-card.component.ts';
import { TextTemplates } from './text-templates.ts';

/** Asks for the name of a template that the person keeps. */
@Component({
  selector: 'pellu-my-template-dialog',
  imports: [FocusHere, Sheet],
  template: `
    @if (start(); as start) {
      <pellu-sheet [name]="card ? 'Rename template' : 'Save as My template'" [width]="380" (closed)="close()">
        <label>
          Name
          <input
            #field
            pelluFocusHere
            spellcheck="false"
            maxlength="80"
            [value]="start"
            (input)="typed.set(field.value)"
            (keydown.enter)="finish()"
          />
        </label>
        <p class="muted">
          {{
            card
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
          [disabled]="busy() || !typed().trim()"
          (click)="finish()"
        >
          {{ busy() ? 'Saving…' : 'Save' }}
        </button>
      </pellu-sheet>
    }
  `,
})
export class MyTemplateDialog {
  readonly #library = inject(TextTemplates);
  readonly #window = inject(WindowState);
  /** The card that gets another name; none for what is chosen. */
  readonly dialog = thisDialog<TemplateCard | undefined>();
  protected readonly card = this.dialog.given;
  /** The name that the field begins with; empty until it is known which ones are free. */
  protected readonly start = signal(this.card?.name ?? '');
  protected readonly typed = signal(this.start());
  protected readonly busy = signal(false);
  protected readonly trouble = signal('');

  constructor() {
    if (!this.card) void this.#propose();
  }

  async #propose(): Promise<void> {
    await this.#library.readMine();
    this.start.set(this.#library.nextName());
    this.typed.set(this.start());
  }

  /** What is being saved is saved, whoever looks away. */
  protected close(): void {
    if (!this.busy()) this.dialog.close();
  }

  protected async finish(): Promise<void> {
    const name = this.typed().trim();
    if (!name || this.busy()) return;
    this.busy.set(true);
    this.trouble.set('');
    try {
      const said = await this.#library.finishNaming(name, this.card);
      this.dialog.close();
      if (said) this.#window.say(said);
    } catch (failure) {
      this.trouble.set(ipcMessage(failure));
    }
    this.busy.set(false);
  }
}
