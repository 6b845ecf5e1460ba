import { Component, inject } from '@angular/core';
import { OpenPanel } from '../open-panel.ts';
import { TextTemplates } from '../text/text-templates.ts';

/** The way from an empty page to whole cards, for people who wouldn't look for these among the texts. */
@Component({
  selector: 'pellu-first-steps',
  template: `
    @if (templates.offered) {
      <button type="button" class="button" data-begin (click)="showCards()">
        Begin with a ready-made card
      </button>
      <p class="muted">More templates are under Text: signs, stickers and lettering.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
      justify-items: start;
      padding: var(--space-3) 0;
    }
    :host:empty {
      display: none;
    }
    p {
      margin: 0;
    }
  `,
})
export class FirstSteps {
  protected readonly templates = inject(TextTemplates);
  readonly #panel = inject(OpenPanel);

  protected showCards(): void {
    this.templates.asked.set('cards');
    this.#panel.open('text');
  }
}
