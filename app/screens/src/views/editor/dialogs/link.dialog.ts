import { Component, inject, signal } from '@angular/core';
import { WindowState } from '../../../services/window/window-state.ts';
import { Words } from '../page/texts/words.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';

/** Where the chosen text leads when somebody clicks it in a PDF. */
@Component({
  selector: 'pellu-link-dialog',
  imports: [FocusHere, Sheet],
  template: `
    <pellu-sheet [name]="start ? 'Edit link' : 'Add a link'" [width]="360" (closed)="done()">
      <form id="link" novalidate (submit)="$event.preventDefault(); save(typed() ?? start)">
        <p class="muted" id="link-about">
          Where the text leads when it is clicked in a PDF of this design: a web address, an email or a phone
          number.
        </p>
        <input
          #link
          pelluFocusHere
          type="text"
          spellcheck="false"
          placeholder="www.example.com"
          aria-label="Link"
          aria-describedby="link-about"
          [attr.aria-invalid]="bad()"
          [value]="start"
          (input)="typed.set(link.value); bad.set(false)"
        />
        @if (bad()) {
          <p class="trouble" role="alert">That is not a web address, an email or a phone number.</p>
        }
      </form>
      @if (start) {
        <button type="button" class="button quiet remove" sheetAction (click)="save('')">Remove link</button>
      }
      <button type="button" class="button quiet" sheetAction (click)="done()">Cancel</button>
      <button type="submit" form="link" class="button primary" sheetAction>Save</button>
    </pellu-sheet>
  `,
  styles: `
    form {
      display: grid;
      gap: var(--space-2);
    }
    .remove {
      margin-right: auto;
    }
  `,
})
export class LinkDialog {
  readonly dialog = thisDialog();
  readonly #words = inject(Words);
  readonly #state = inject(WindowState);
  /** The link that the text has now. */
  protected readonly start = this.#words.textLink() ?? '';
  protected readonly typed = signal<string | null>(null);
  protected readonly bad = signal(false);

  /** An empty link takes it off the text. */
  protected save(link: string): void {
    const stored = this.#words.setTextLink(link);
    this.bad.set(stored === null);
    if (stored !== null) this.done(stored ? `Link: ${stored}` : 'Link removed');
  }

  protected done(said = ''): void {
    this.dialog.close();
    if (said) this.#state.say(said);
  }
}
