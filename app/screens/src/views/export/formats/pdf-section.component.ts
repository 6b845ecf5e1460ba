import { Component, computed, input } from '@angular/core';
import { PAPER_SIZES, pixelsShown } from '@vantelle/design-format';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { adviceAt } from '../advice.table.ts';
import { lengthIn, pdfSize, perSheet, sizeIn } from '../export-advice.ts';
import type { ExportChoices } from '../export-choices.ts';
import { ExportTick } from '../export-tick.component.ts';
import { OptionTicks } from '../option-ticks.component.ts';

/** What a PDF can be asked for. */
@Component({
  selector: 'pellu-pdf-section',
  imports: [ExportTick, ModelValue, OptionTicks],
  templateUrl: './pdf-section.component.html',
  styleUrl: './pdf-section.component.css',
})
export class PdfSection {
  readonly choices = input.required<ExportChoices>();

  protected readonly papers = PAPER_SIZES;
  protected readonly size = computed(() => this.choices().subject.size());
  /** Of the pixels that people read; its canvas may have fewer. */
  protected readonly pixelsPerInch = computed(() => {
    const { width } = this.choices().copyInches().inches;
    return Math.round((this.size().width * pixelsShown(this.size())) / width);
  });
  protected readonly pdfSize = computed(() => {
    const { copyInches, chosenPaper, subject, filling } = this.choices();
    const { multiple, fill } = filling();
    return pdfSize(copyInches(), chosenPaper(), subject.unit(), multiple && fill === 'fold');
  });
  protected readonly designInches = computed(() => {
    const { copyInches, subject } = this.choices();
    return sizeIn(subject.unit(), copyInches().inches);
  });
  protected readonly bleed = computed(() => lengthIn(this.choices().subject.unit(), this.size().bleed));
  protected readonly perSheet = computed(() =>
    perSheet(this.choices().copyInches(), this.choices().chosenPaper()),
  );
  protected readonly advice = computed(() => adviceAt('printing', this.choices()));
}
