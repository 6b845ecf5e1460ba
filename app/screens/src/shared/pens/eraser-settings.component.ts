import { Component, inject, input } from '@angular/core';
import { Slider } from '../../controls/fields/slider.component.ts';
import { PenSettings } from './pen-settings.ts';

/** What the eraser takes, and how wide it is where that is a part of a stroke. */
@Component({
  selector: 'pellu-eraser-settings',
  imports: [Slider],
  template: `
    <div class="segmented">
      <button
        type="button"
        [class.on]="!pens.eraser().part"
        [attr.aria-pressed]="!pens.eraser().part"
        (click)="pens.changeEraser({ part: false })"
      >
        Whole strokes
      </button>
      <button
        type="button"
        [class.on]="pens.eraser().part"
        [attr.aria-pressed]="pens.eraser().part"
        (click)="pens.changeEraser({ part: true })"
      >
        Part of a stroke
      </button>
    </div>
    @if (pens.eraser().part) {
      <pellu-slider
        [label]="label()"
        [unit]="unit()"
        [value]="pens.eraser().size"
        [min]="1"
        [max]="120"
        [limit]="200"
        [step]="0.5"
        [decimals]="1"
        (preview)="pens.changeEraser({ size: $event }, { live: true })"
        (commit)="pens.changeEraser({ size: $event })"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    /* One above the other where they have no room side by side. */
    .segmented {
      flex-wrap: wrap;
    }
  `,
})
export class EraserSettings {
  /** What the room calls the width of a pen. */
  readonly label = input.required<string>();
  /** That sizes are measured in there. */
  readonly unit = input.required<string>();
  protected readonly pens = inject(PenSettings);
}
