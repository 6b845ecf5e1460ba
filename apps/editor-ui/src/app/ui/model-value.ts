import {
  Directive,
  ElementRef,
  Injector,
  afterNextRender,
  afterRenderEffect,
  inject,
  input,
} from '@angular/core';

/**
 * `<input [pelluValue]="name()" (change)="rename($event)">`: the field shows the model's value, and shows it again
 * after every change. So an entry that was refused or corrected doesn't stay standing. For switches and lists too.
 */
@Directive({
  selector: 'input[pelluValue], select[pelluValue]',
  host: { '(change)': 'restore()' },
})
export class ModelValue {
  readonly pelluValue = input.required<string | number | boolean>();
  private readonly element =
    inject<ElementRef<HTMLInputElement | HTMLSelectElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  constructor() {
    afterRenderEffect(() => this.write());
  }

  protected restore(): void {
    afterNextRender(() => this.write(), { injector: this.injector });
  }

  private write(): void {
    const value = this.pelluValue();
    if (typeof value === 'boolean') (this.element as HTMLInputElement).checked = value;
    else if (this.element.value !== String(value)) this.element.value = String(value);
  }
}
