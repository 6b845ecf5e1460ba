import { afterRenderEffect, Directive, ElementRef, inject, input, output } from '@angular/core';
import { typedNumber } from '../words-and-numbers/rounding.ts';

/**
 * `<input [pelluNumber]="width()" (typed)="resize($event)">`: a number that counts while it is being typed. Until the
 * person leaves the field, nothing is written into it. What is no number comes as NaN.
 */
@Directive({
  selector: 'input[pelluNumber]',
  host: {
    inputmode: 'decimal',
    autocomplete: 'off',
    '(input)': 'read()',
    '(change)': 'read()',
    '(blur)': 'write()',
  },
})
export class NumberField {
  readonly pelluNumber = input.required<number>();
  readonly typed = output<number>();
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  constructor() {
    afterRenderEffect(() => {
      this.pelluNumber();
      if (document.activeElement !== this.field) this.write();
    });
  }

  protected read(): void {
    this.typed.emit(typedNumber(this.field.value, this.field.dataset['unit']) ?? NaN);
  }

  /** What was refused stays, for the person to see. */
  protected write(): void {
    const value = this.pelluNumber();
    if (!Number.isNaN(value)) this.field.value = String(value);
  }
}
