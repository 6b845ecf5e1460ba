import { Component, computed, input, output } from '@angular/core';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { FILE_WORDS, type FileWord } from '../file-words.ts';
import { usedWords } from './asset-words.ts';
import type { UsedBy } from './asset-entry.ts';

/** What would be deleted, as the library knows it now. */
export interface Deletion {
  usedBy: UsedBy;
  /** No stored file stands behind it. */
  outOnly: boolean;
}

const UNTIL_THE_END = 'That is final once you close Vantelle';

/** What the sheet says of a file that is in use, of one without a stored file, and of any other. */
const FORMS = {
  used: {
    title: (one: string) => `This ${one} is in use`,
    text: (usedBy: UsedBy, many: string, also: string) =>
      `${usedWords(usedBy)} ${many} are shared between designs rather than copied into each, so removing this one takes it out of all of them. ${UNTIL_THE_END}; a design that shows it brings it back if you save it before. ${also}`,
    keep: 'Keep it',
    go: 'Remove anyway',
  },
  outOnly: {
    title: (one: string) => `Take this ${one} out?`,
    text: (_usedBy: UsedBy, _many: string, also: string) =>
      `There is no file of it in your library, so only this changes. This cannot be undone. ${also}`,
    keep: 'Cancel',
    go: 'Take it out',
  },
  unused: {
    title: (one: string) => `Delete this ${one}?`,
    text: (_usedBy: UsedBy, _many: string, also: string) =>
      `No design is using it. The file is removed from your computer. ${UNTIL_THE_END}. ${also}`,
    keep: 'Cancel',
    go: 'Delete',
  },
};

/** Asks before a stored file is deleted, and says what that does to designs. */
@Component({
  selector: 'pellu-delete-sheet',
  imports: [Sheet],
  template: `
    <pellu-sheet question [name]="form().title(word().one)" (closed)="closed.emit()">
      <p>{{ form().text(what().usedBy, word().many, alsoHere()) }}</p>
      <button type="button" class="button" sheetAction (click)="closed.emit()">{{ form().keep }}</button>
      <button type="button" class="button danger" sheetAction (click)="done.emit()">{{ form().go }}</button>
    </pellu-sheet>
  `,
})
export class DeleteSheet {
  readonly kind = input.required<FileWord>();
  readonly what = input.required<Deletion>();
  /** What else goes with it, as a sentence. */
  readonly alsoHere = input('');
  readonly done = output();
  readonly closed = output();
  protected readonly word = computed(() => FILE_WORDS[this.kind()]);
  protected readonly form = computed(() => {
    const { usedBy, outOnly } = this.what();
    return FORMS[outOnly ? 'outOnly' : usedBy.length ? 'used' : 'unused'];
  });
}
