/*
 * Lets a person choose between printing with a cut around it and cutting alone, and explains what
 * each needs of the design. The choice lives in the `mode` signal of the shared export choices,
 * not in this component: the buttons write to it, and the text below and the pressed state follow
 * from it.
 */
import { Component, computed, input } from '@angular/core';
import { adviceAt } from '../advice.table.ts';
import type { ExportChoices } from '../export-choices.ts';

/** What a cutting machine gets. */
@Component({
  selector: 'pellu-cricut-section',
  template: `
    @let chosen = choices().options.mode;
    <p>For Cricut Design Space.</p>
    <div class="segmented" role="group" aria-label="What the machine does">
      @for (mode of modes; track mode.value) {
        <button
          type="button"
          [class.on]="chosen() === mode.value"
          [attr.aria-pressed]="chosen() === mode.value"
          (click)="chosen.set(mode.value)"
        >
          {{ mode.label }}
        </button>
      }
    </div>
    @if (chosen() === 'print') {
      <p class="muted">
        A PNG at 300 DPI with a see-through background. You print it, the machine cuts around it. Anything can
        be printed — photographs, gradients.
      </p>
      @for (note of advice(); track note.name) {
        <strong>{{ note.sentence }}</strong>
      }
    } @else {
      <p class="muted">
        An SVG the machine cuts the shapes from. Every font is turned into outlines first, because Design
        Space does not have your fonts.
      </p>
      <p class="muted">
        The machine cuts along every outline, also those within a drawing, such as eyes: for stickers choose
        Print then Cut.
      </p>
      <p class="muted">
        Only outlines can be cut: a photograph, a gradient or anything clipped to a shape cannot be. You will
        be told what it found.
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class CricutSection {
  /**
   * The template takes the `mode` signal itself out of these options, not its value, so that a
   * click can set it. What is picked here is thereby what the export request reads later.
   */
  readonly choices = input.required<ExportChoices>();

  /**
   * `as const` keeps the values as the literals 'print' and 'cut' instead of plain strings. The
   * template compares with 'print' and treats whatever else is chosen as cutting, so a third mode
   * would need a branch of its own.
   */
  protected readonly modes = [
    { value: 'print', label: 'Print then Cut' },
    { value: 'cut', label: 'Cut file' },
  ] as const;
  /**
   * Worked out only when it is read, which the template does in the print branch alone.
   */
  protected readonly advice = computed(() => adviceAt('cutting', this.choices()));
}
