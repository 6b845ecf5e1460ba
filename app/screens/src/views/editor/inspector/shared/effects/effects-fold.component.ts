import { Component, input, signal } from '@angular/core';
import { EffectsPanel, type EffectPart } from './effects-panel.component.ts';

/** The layers behind a panel's ready-made looks, folded away until they are asked for. */
@Component({
  selector: 'pellu-effects-fold',
  imports: [EffectsPanel],
  template: `
    <details #fold (toggle)="isOpen.set(fold.open)">
      <summary>Advanced: {{ holds() }}</summary>
      @if (isOpen()) {
        <pellu-effects [only]="only()" />
      }
    </details>
  `,
  styleUrl: '../panel.css',
  styles: `
    :host {
      padding: 0;
    }
  `,
})
export class EffectsFold {
  /** What can be changed in it, in a few words. */
  readonly holds = input.required<string>();
  readonly only = input.required<readonly EffectPart[]>();
  protected readonly isOpen = signal(false);
}
