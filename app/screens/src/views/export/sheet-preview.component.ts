import { Component, computed, input, model } from '@angular/core';
import type { PrintUnit } from '@vantelle/design-format';
import { reachesEdge } from './drawn-edge.ts';
import { previewCaption } from './export-advice.ts';
import type { LivePreview } from './live-preview.ts';

/** One printed sheet as it will come out, with a way through all of them. */
@Component({
  selector: 'pellu-sheet-preview',
  templateUrl: './sheet-preview.component.html',
  styleUrl: './sheet-preview.component.css',
})
export class SheetPreview {
  readonly live = input.required<LivePreview>();
  readonly unit = input.required<PrintUnit>();
  /** The sheet that is shown, counted from 0. */
  readonly sheetAt = model.required<number>();
  /** Whether it shows something at the paper's edge. */
  readonly isToEdge = model.required<boolean>();

  protected readonly reachesEdge = reachesEdge;
  protected readonly shown = computed(() => this.live().shown());
  protected readonly previewCaption = computed(() => {
    const shown = this.shown();
    return shown && previewCaption(shown, this.unit());
  });
}
