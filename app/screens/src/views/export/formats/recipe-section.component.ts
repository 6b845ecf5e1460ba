import { Component, input } from '@angular/core';
import type { ExportChoices } from '../export-choices.ts';

/** What an AI recipe is for. */
@Component({
  selector: 'pellu-recipe-section',
  template: `
    <p>This design as an AI recipe (JSON) — the same format From AI Recipe reads.</p>
    <p class="muted">
      Show it to ChatGPT, Claude or Gemini with the Vantelle prompt and ask for similar designs. Pictures
      become picture placeholders: a recipe carries no files.
    </p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class RecipeSection {
  readonly choices = input.required<ExportChoices>();
}
