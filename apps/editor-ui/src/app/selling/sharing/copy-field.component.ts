import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { copyText } from '../../ui/copy-text.ts';

/** A text to pass on: it can be read, chosen and copied, but not changed. */
@Component({
  selector: 'pellu-copy-field',
  template: `
    <label class="field">
      <span [class.only-heard]="quiet()">{{ label() }}</span>
      <input
        #field
        readonly
        spellcheck="false"
        [value]="text()"
        (focus)="field.select()"
        (copy)="copied.emit()"
      />
    </label>
    <button type="button" class="button" [attr.aria-label]="button() + ': ' + label()" (click)="copy(field)">
      {{ isCopied() ? 'Copied' : button() }}
    </button>
    <span class="only-heard" role="status">{{ isCopied() ? 'Copied' : '' }}</span>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) 92px;
      gap: var(--space-2);
      align-items: end;
    }
  `,
})
export class CopyField {
  readonly label = input.required<string>();
  readonly text = input.required<string>();
  readonly button = input.required<string>();
  /** What stands round the field says what it is. */
  readonly quiet = input(false, { transform: booleanAttribute });
  /** The person has taken the text along. */
  readonly copied = output();
  protected readonly isCopied = signal(false);

  /** Where the computer refuses, the text is left chosen for the keyboard. */
  protected async copy(field: HTMLInputElement): Promise<void> {
    const isCopied = await copyText(this.text());
    this.isCopied.set(isCopied);
    if (isCopied) this.copied.emit();
    else field.focus();
  }
}
