/*
 * Leads through two steps: marking the chosen element, then showing what would change elsewhere
 * and applying it. The signal `marking` tells the steps apart; once it is false, the plan is
 * counted, and counted again when the scope changes. Applying works everything out anew instead of
 * using the plan on show, so its message tells what was really done.
 */
import { Component, computed, inject, resource, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../../services/window/window-state.ts';
import { ElementMarks } from '../../page/incoming/element-marks.ts';
import { thisDialog } from '../../../../controls/floating/dialogs/dialogs.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { Sheet } from '../../../../controls/floating/sheet.component.ts';
import { ApplyAll, type Plan, type Scope } from './apply-all.ts';
import { wordsForChanges } from './change-words.ts';

const MOST_NAMED = 8;

/** Repeats on other pages what is done to one element: it is marked first, and changed and applied afterwards. */
@Component({
  selector: 'pellu-all-pages',
  imports: [Sheet],
  templateUrl: './all-pages.component.html',
  styleUrl: '../ways.css',
  styles: `
    .segmented {
      display: flex;
      margin-bottom: var(--space-3);
    }
    p + p {
      margin-top: var(--space-2);
    }
    p + .ways {
      margin-top: var(--space-3);
    }
    .forget {
      margin-right: auto;
    }
  `,
})
export class AllPagesDialog {
  /** The step that the person is at. */
  readonly dialog = thisDialog<'mark' | 'apply'>();
  readonly #marks = inject(ElementMarks);
  readonly #window = inject(WindowState);
  protected readonly all = inject(ApplyAll);
  protected readonly counted = counted;
  protected readonly mark = computed(() => this.#marks.elementMark());
  /**
   * What the dialog was opened with sets only the first step; choosing a copy moves on within the
   * same dialog.
   */
  protected readonly marking = signal(this.dialog.given === 'mark');
  protected readonly scope = signal<Scope>('design');
  protected readonly error = signal<string | null>(null);
  /**
   * Undefined params leave the resource idle, so no other design is read while the person is still
   * marking.
   */
  protected readonly plan = resource({
    params: () => (this.marking() ? undefined : this.scope()),
    loader: ({ params }) => this.all.plan(params),
  });
  /**
   * Both failures share one place, and that of the plan comes first.
   */
  protected readonly trouble = computed(() => {
    const failure = this.plan.error();
    return failure ? `Could not look at the other pages: ${ipcMessage(failure)}` : this.error();
  });

  protected what({ changed }: Plan): string {
    const isNew = this.mark()?.mode === 'new';
    return isNew
      ? 'This adds the element to'
      : `This changes the same element (${wordsForChanges(changed)}) on`;
  }

  /**
   * Empty when every design could be read; `apply` trims the space that this leaves in its
   * message.
   */
  protected leftOut({ unread }: Plan): string {
    if (!unread) return '';
    return `${counted(unread, 'design')} of the collection can’t be opened and ${unread === 1 ? 'is' : 'are'} left out.`;
  }

  /** The first few by name. */
  protected listed(pages: readonly string[]): string {
    // Zero or less when all names fit. Ten pages give eight names “and 2 more”.
    const more = pages.length - MOST_NAMED;
    return pages.slice(0, MOST_NAMED).join(', ') + (more > 0 ? ` and ${more} more` : '');
  }

  protected choose(mode: 'update' | 'new'): void {
    // When nothing could be marked, the dialog closes without a word.
    if (!this.#marks.markElement(mode)) return this.done();
    // A copy can be put there at once; a change has to be made first.
    if (mode === 'new') this.marking.set(false);
    else this.done('Marked. Change the element now, then choose “Apply to all pages” in its menu.');
  }

  protected forget(): void {
    this.#marks.forgetMark();
    this.done();
  }

  /**
   * After a failure the dialog stays open with the same mark, so that applying again can finish
   * the rest.
   */
  protected async apply(): Promise<void> {
    this.error.set(null);
    try {
      const plan = await this.all.apply(this.scope());
      const { nothing, pages, designs } = plan;
      // A reason in `nothing` means that no page was changed or saved, so it takes the place of
      // the counts.
      const said =
        nothing ?? `Applied to ${counted(pages, 'page')} in ${counted(designs, 'design')}, and saved.`;
      this.done(`${said} ${this.leftOut(plan)}`.trim());
    } catch (failure) {
      this.error.set(`Could not apply: ${ipcMessage(failure)}`);
    }
  }

  protected done(said = ''): void {
    this.dialog.close();
    if (said) this.#window.say(said);
  }
}
