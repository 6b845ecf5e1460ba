import { Directive, ElementRef, inject, input } from '@angular/core';
import { EscapeStack } from '../floating/escape-stack.ts';
import { handOver } from './hand-over.ts';
import { givesKeysBack } from '../keys-and-pointer/kept-focus.ts';
import { ModelValue } from './model-value.ts';
import { clamp, decimalsOf, roundTo, typedNumber } from '../words-and-numbers/rounding.ts';
import { sayBeside } from '../floating/tooltips/say-beside.ts';
import { Settled } from './settled.ts';

const limit = (field: HTMLInputElement, name: 'min' | 'max'): number | null => {
  const text = field.getAttribute(name)?.trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : null;
};

/**
 * What is typed counts as the number that it means, in the unit that the field names with `data-unit`. Up and Down step the
 * number in a field by `pelluNumKeys` (1 when bare), with Shift ten times as far. The field sends a change event, as if the
 * number had been typed. Enter keeps what was typed and Escape takes it back: the keyboard is the page's then. Who has come with
 * Tab stays in the field, and leaves it with Escape once more.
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
  private readonly escapes = inject(EscapeStack);
  private readonly model = inject(ModelValue, { self: true, optional: true });

  constructor() {
    // Whoever hears of the change finds the number.
    this.field.addEventListener('change', () => this.read(), { capture: true });
  }

  private read(): void {
    const { value, dataset } = this.field;
    const number = typedNumber(value, dataset['unit']);
    if (number !== null) this.field.value = String(number);
    else if (this.model && value.trim()) sayBeside(this.field, `“${value}” is no number that counts here.`);
  }

  protected key(event: KeyboardEvent): void {
    if (event.key === 'Enter' || event.key === 'Escape') return this.end(event);
    const direction = { ArrowUp: 1, ArrowDown: -1 }[event.key];
    if (!direction || event.altKey || event.metaKey || event.ctrlKey) return;
    event.preventDefault();
    event.stopPropagation();
    const number = typedNumber(this.field.value, this.field.dataset['unit']);
    if (number === null) return;
    const step = this.unit() * (event.shiftKey ? 10 : 1) * direction;
    const value = roundTo(number + step, decimalsOf(this.unit()));
    this.settle(clamp(value, limit(this.field, 'min'), limit(this.field, 'max')));
  }

  /** Dialogs use both keys themselves. A small box beside the page is closed with Escape. */
  private end(event: KeyboardEvent): void {
    const box = this.field.closest('form, dialog, [role=dialog]');
    if (event.isComposing || box?.matches('form, dialog') || (box && event.key === 'Escape')) return;
    event.preventDefault();
    const { before } = this.settled;
    if (event.key === 'Escape') {
      event.stopPropagation();
      if (before === null) return this.field.blur();
      this.field.value = before;
      this.settled.before = null;
      this.model?.restore();
    }
    if (givesKeysBack()) {
      this.field.blur();
      if (event.key === 'Enter' && !box) this.hearEscape();
      return;
    }
    if (event.key === 'Enter') handOver();
    this.field.select();
  }

  /** Escape right after Enter ends the same entry once more, and not what is chosen on the page. */
  private hearEscape(): void {
    const done = new AbortController();
    const listen = { capture: true, signal: done.signal };
    const forget = (): void => {
      this.escapes.remove(forget);
      done.abort();
    };
    this.escapes.add(forget);
    document.addEventListener('keydown', ({ key }) => key !== 'Escape' && forget(), listen);
    document.addEventListener('pointerdown', forget, listen);
  }

  private settle(value: number): void {
    this.field.value = String(value);
    this.field.dispatchEvent(new Event('change', { bubbles: true }));
    this.field.select();
  }
}
