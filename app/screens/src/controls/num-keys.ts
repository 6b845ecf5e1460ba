import { Directive, ElementRef, inject, input } from '@angular/core';
import { handOver } from './hand-over.ts';
import { ModelValue } from './model-value.ts';
import { clamp, decimalsOf, roundTo, typedNumber } from './rounding.ts';
import { Settled } from './settled.ts';

const limit = (field: HTMLInputElement, name: 'min' | 'max'): number | null => {
  const text = field.getAttribute(name)?.trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : null;
};

/**
 * Up and Down step the number in a field by `pelluNumKeys` (1 when bare), with Shift ten times as far. The field
 * sends a change event, as if the number had been typed. Enter keeps what was typed and Escape takes it back; both stay in
 * the field, where Undo is the page's then. Escape once more leaves it.
 */
@Directive({
  selector: 'input[pelluNumKeys]',
  hostDirectives: [Settled],
  host: { inputmode: 'decimal', '(keydown)': 'key($event)' },
})
export class NumKeys {
  readonly unit = input(1, {
    alias: 'pelluNumKeys',
    transform: (bound: unknown) => (Number(bound) > 0 ? Number(bound) : 1),
  });
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private readonly settled = inject(Settled);
  private readonly model = inject(ModelValue, { self: true, optional: true });

  protected key(event: KeyboardEvent): void {
    if (event.key === 'Enter' || event.key === 'Escape') return this.end(event);
    const direction = { ArrowUp: 1, ArrowDown: -1 }[event.key];
    if (!direction || event.altKey || event.metaKey || event.ctrlKey) return;
    event.preventDefault();
    event.stopPropagation();
    const number = typedNumber(this.field.value);
    if (number === null) return;
    const step = this.unit() * (event.shiftKey ? 10 : 1) * direction;
    const value = roundTo(number + step, decimalsOf(this.unit()));
    this.settle(clamp(value, limit(this.field, 'min'), limit(this.field, 'max')));
  }

  /** Dialogs use both keys themselves. */
  private end(event: KeyboardEvent): void {
    if (event.isComposing || this.field.closest('form, [role=dialog]')) return;
    event.preventDefault();
    const { before } = this.settled;
    if (event.key === 'Enter') handOver();
    else {
      event.stopPropagation();
      if (before === null) return this.field.blur();
      this.field.value = before;
      this.settled.before = null;
      this.model?.restore();
    }
    this.field.select();
  }

  private settle(value: number): void {
    this.field.value = String(value);
    this.field.dispatchEvent(new Event('change', { bubbles: true }));
    this.field.select();
  }
}
