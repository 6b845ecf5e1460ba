import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { copyText } from '../../controls/words-and-numbers/copy-text.ts';
import { ShareLinks } from './share-links.ts';

/** A link or a code to pass on: it can be read, chosen and copied, but not changed. */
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
        (copy)="links.noteCopied(text())"
      />
    </label>
    <button type="button" class="button" (click)="copy(field)">{{ isCopied() ? 'Copied' : button() }}</button>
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
  protected readonly links = inject(ShareLinks);
  protected readonly isCopied = computed(() => this.links.copied() === this.text());

  /** Where the computer refuses, the text is left chosen for the keyboard. */
  protected async copy(field: HTMLInputElement): Promise<void> {
    if (await copyText(this.text())) this.links.noteCopied(this.text());
    else field.focus();
  }
}
