import { DestroyRef, Directive, ElementRef, inject, input, output } from '@angular/core';
import { followPointer } from '../keys-and-pointer/gestures.ts';
import { clamp, decimalsOf, roundTo } from '../words-and-numbers/rounding.ts';

/** `done` is false while the label is dragged and true once at the end. */
export interface Scrubbed {
  value: number;
  done: boolean;
}

const THRESHOLD = 3;
const CLICK_FOLLOWS_WITHIN = 60;

/** The click that ends a drag isn't meant for anything. */
const swallowNextClick = (): void => {
  const swallow = (event: Event): void => {
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, true), CLICK_FOLLOWS_WITHIN);
};

/** A label that changes its number when it is dragged sideways: a step a pixel, Shift ten, Alt a tenth. */
@Directive({
  selector: '[pelluScrub]',
  host: { class: 'scrub', '[title]': 'scrubTitle()', '(pointerdown)': 'down($event)' },
})
export class ScrubLabel {
  /** The number now; null or not a number when the chosen things differ. */
  readonly pelluScrub = input.required<number | null | undefined>();
  readonly scrubStep = input(1);
  readonly scrubMin = input<number | null>(null);
  readonly scrubMax = input<number | null>(null);
  /** Where a drag starts when there is no one number. */
  readonly scrubFrom = input(0);
  readonly scrubTitle = input('Drag left or right to change');
  readonly scrubbed = output<Scrubbed>();

  private readonly label = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private stop = (): void => {};

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  protected down(press: PointerEvent): void {
    if (press.button !== 0 || this.label.closest('fieldset:disabled')) return;
    press.preventDefault();
    const drag = this.follow(press);
    const { style } = document.documentElement;
    style.cursor = 'ew-resize';
    this.stop = followPointer(press, drag.move, (release) => {
      style.cursor = '';
      if (this.label.hasPointerCapture(press.pointerId)) this.label.releasePointerCapture(press.pointerId);
      if (!release || !drag.moved) return;
      this.scrubbed.emit({ value: drag.value, done: true });
      swallowNextClick();
    });
    this.label.setPointerCapture(press.pointerId);
  }

  private follow(press: PointerEvent) {
    const now = this.pelluScrub();
    const start = typeof now === 'number' && Number.isFinite(now) ? now : this.scrubFrom();
    const decimals = decimalsOf(this.scrubStep());
    let [travel, last] = [0, press.clientX];
    const drag = {
      moved: false,
      value: start,
      move: (event: PointerEvent): void => {
        const pace = event.shiftKey ? 10 : event.altKey ? 0.1 : 1;
        travel += (event.clientX - last) * pace;
        last = event.clientX;
        drag.moved ||= Math.abs(event.clientX - press.clientX) >= THRESHOLD;
        if (!drag.moved) return;
        const exact = clamp(start + travel * this.scrubStep(), this.scrubMin(), this.scrubMax());
        const value = roundTo(exact, decimals + (pace < 1 ? 1 : 0));
        if (value === drag.value) return;
        drag.value = value;
        this.scrubbed.emit({ value, done: false });
      },
    };
    return drag;
  }
}
