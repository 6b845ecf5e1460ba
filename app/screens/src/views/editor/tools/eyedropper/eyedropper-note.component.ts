import { Component, effect, inject, untracked } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Eyedropper } from '../../page/looks/eyedropper.ts';
import { ToolInHand } from '../tool-in-hand.ts';

/** Puts the eyedropper into the hand when somebody asks for it, and says what it does. */
@Component({
  selector: 'pellu-eyedropper-note',
  template: `
    @if (eyedropper.eyedropping()) {
      <p class="toolbar floating" role="status">
        <strong>Eyedropper</strong>
        Click a text or shape to copy its colour and text style · Esc to cancel
      </p>
    }
  `,
  styles: `
    p {
      position: absolute;
      z-index: 2;
      bottom: var(--space-3);
      left: 50%;
      gap: var(--space-2);
      margin: 0;
      padding: 0 var(--space-3);
      translate: -50%;
      white-space: nowrap;
    }
  `,
})
export class EyedropperNote {
  protected readonly page = inject(OpenPage);
  protected readonly eyedropper = inject(Eyedropper);

  constructor() {
    const tools = inject(ToolInHand);
    effect(() => {
      if (this.eyedropper.eyedropping()) untracked(() => void tools.take('eyedropper'));
    });
    // Also when it is put down before it has loaded.
    effect(() => {
      if (tools.name() !== 'eyedropper') untracked(() => this.eyedropper.stopEyedropper());
    });
  }
}
