import { Component, computed, input, type WritableSignal } from '@angular/core';
import { EXPORT_OPTIONS, type Option } from '@vantelle/host-bridge';
import type { ExportChoices } from './export-choices.ts';
import { ExportTick } from './export-tick.component.ts';
import type { OptionSignals } from './option-signals.ts';

/** A box for each option of the chosen format that has one in `EXPORT_OPTIONS`. */
@Component({
  selector: 'pellu-option-ticks',
  imports: [ExportTick],
  template: `
    @for (option of ticks(); track option.label) {
      <pellu-export-tick [(on)]="option.on" [note]="option.note(option.on())">
        {{ option.label }}
      </pellu-export-tick>
    }
  `,
  styles: ':host { display: contents; }',
})
export class OptionTicks {
  readonly choices = input.required<ExportChoices>();

  protected readonly ticks = computed(() => {
    const { format, options, subject } = this.choices();
    const isInBrowser = subject.browserRasterPdf();
    const offered: [string, Option][] = Object.entries(EXPORT_OPTIONS[format()!]);
    return offered.flatMap(([name, { tick }]) =>
      tick && !(tick.needsHost && isInBrowser)
        ? { ...tick, on: options[name as keyof OptionSignals] as WritableSignal<boolean> }
        : [],
    );
  });
}
