import { Component, computed, inject } from '@angular/core';
import type { CollisionChoice } from '@vantelle/host-bridge';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import type { ImportQuestion } from './import-notice.ts';
import { LibraryImports } from './library-imports.ts';
import { MOMENT } from '../../controls/words-and-numbers/dates.ts';

/** Asks what becomes of an imported design that the library already holds; one question at a time. */
@Component({
  selector: 'pellu-import-question',
  imports: [Sheet],
  template: `
    <!-- A list of one: each question gets a sheet of its own, which takes the focus anew. -->
    @for (question of first(); track question.path) {
      <pellu-sheet
        question
        [name]="'“' + question.collision.existingName + '” is already in your library'"
        [width]="480"
        (closed)="decide(question, 'cancel')"
      >
        <p>
          <strong>{{ question.file }}</strong> holds the same design. Replace the one in your library with it,
          or keep both?
        </p>
        @if (question.collision.changedAt; as changedAt) {
          <p>
            You last changed the one in your library on {{ time(changedAt) }}. If you replace it, your changes
            are lost.
          </p>
        }
        <p class="muted">A copy is a new design: it starts with no Etsy listing and no products.</p>
        @if (imports.asking().length > 1) {
          <label>
            <input type="checkbox" [checked]="all" (change)="all = !all" />
            Do the same with the other {{ imports.asking().length - 1 }}
          </label>
        }
        <button type="button" class="button quiet" sheetAction (click)="decide(question, 'cancel')">
          Cancel
        </button>
        @if (question.collision.choices.includes('copy')) {
          <button type="button" class="button primary" sheetAction (click)="decide(question, 'copy')">
            Import as copy
          </button>
        }
        <button type="button" class="button" sheetAction (click)="decide(question, 'replace')">
          Replace existing
        </button>
      </pellu-sheet>
    }
  `,
})
export class ImportQuestionSheet {
  protected readonly imports = inject(LibraryImports);
  protected readonly first = computed(() => this.imports.asking().slice(0, 1));
  protected readonly time = (changedAt: string): string => MOMENT.format(new Date(changedAt));
  /** The answer holds for every question that waits. */
  protected all = false;

  protected decide(question: ImportQuestion, answer: CollisionChoice): void {
    void this.imports.decide(question, answer, this.all);
    this.all = false;
  }
}
