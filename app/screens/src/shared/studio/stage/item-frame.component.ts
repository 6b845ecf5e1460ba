import { Component, input } from '@angular/core';
import { Icon } from '../../../controls/icons/icon.component.ts';
import type { Grip } from './grips.ts';
import { Placed } from './placed.ts';

export interface FrameGrip {
  at: Grip;
  hint: string;
  cursor: string;
}

/** The frame round something chosen on a stage, with the grips that size and turn it. Presses find them by `data-grip`. */
@Component({
  selector: 'pellu-item-frame',
  imports: [Icon],
  hostDirectives: [{ directive: Placed, inputs: ['pelluPlaced: box', 'within'] }],
  template: `
    @for (grip of grips(); track grip.at) {
      <i [class]="grip.at" [attr.data-grip]="grip.at" [title]="grip.hint" [style.cursor]="grip.cursor"></i>
    }
    @if (turns()) {
      <i class="turn" data-grip="turn" title="Drag to turn it; Shift turns in steps of 15°">
        <pellu-icon name="rotate" [size]="13" />
      </i>
    }
  `,
  styleUrl: './item-frame.component.css',
})
export class ItemFrame {
  readonly grips = input<readonly FrameGrip[]>([]);
  readonly turns = input(false);
}
