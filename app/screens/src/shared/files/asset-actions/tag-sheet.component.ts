import { Component, computed, input, output } from '@angular/core';
import { splitAtCommas } from '@vantelle/design-format/words/fold-text';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';

/** Which files get tags, and the tags that they have. */
export interface Tagging {
  hashes: readonly string[];
  /** They have just been added: the tags join those that they may have from before. */
  fresh: boolean;
  tags: readonly string[];
}

/** Asks for words by which files are found. */
@Component({
  selector: 'pellu-tag-sheet',
  imports: [FocusHere, Sheet],
  template: `
    <pellu-sheet [name]="title()" (closed)="closed.emit()">
      <p class="muted">
        Words to find {{ files().hashes.length > 1 ? 'them' : 'it' }} by, separated by commas — e.g. wedding,
        floral, gold.
      </p>
      <input
        #field
        pelluFocusHere
        aria-label="Tags"
        [value]="files().tags.join(', ')"
        (keydown.enter)="done.emit(split(field.value))"
      />
      <button type="button" class="button quiet" sheetAction (click)="closed.emit()">
        {{ files().fresh ? 'Skip' : 'Cancel' }}
      </button>
      <button type="button" class="button primary" sheetAction (click)="done.emit(split(field.value))">
        Save tags
      </button>
    </pellu-sheet>
  `,
})
export class TagSheet {
  readonly files = input.required<Tagging>();
  readonly done = output<string[]>();
  readonly closed = output();
  protected readonly split = splitAtCommas;
  protected readonly title = computed(() => {
    const { hashes, fresh } = this.files();
    if (hashes.length > 1) return `Tags for the ${hashes.length} files you just added`;
    return fresh ? 'Tags for what you just added' : 'Tags';
  });
}
