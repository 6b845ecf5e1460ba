import { afterNextRender, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * The first text box of a dialog: takes the focus when it appears, its whole text selected, so that typing
 * replaces it. The first click into the box keeps the selection, the next one puts the caret down.
 */
@Directive({
  selector: 'input[pelluFocusHere], textarea[pelluFocusHere]',
  host: { '(keydown)': 'touch(true)', '(blur)': 'touch(false)', '(mouseup)': 'release($event)' },
})
export class FocusHere {
  /** `[pelluFocusHere]="false"` leaves the text unselected. */
  readonly selectAll = input(true, {
    alias: 'pelluFocusHere',
    transform: (bound: unknown) => bound !== false,
  });
  private untouched = true;
  private readonly box = inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;

  constructor() {
    afterNextRender(() => {
      this.arrive();
      // A dialog that opens round the box takes the focus once more. Whoever has typed by then may have gone on.
      const frame = requestAnimationFrame(() => document.activeElement !== this.box && this.arrive());
      this.box.addEventListener('keydown', () => cancelAnimationFrame(frame), { once: true });
    });
  }

  private arrive(): void {
    if (!this.box.isConnected || this.box.disabled) return;
    this.box.focus({ preventScroll: true });
    if (this.selectAll()) this.box.select();
  }

  // No assignment in the listener itself: one that comes to false would keep the key from the box.
  protected touch(touched: boolean): void {
    this.untouched = !touched;
  }

  // A press inside a selection drops it only when the button comes up, so that is when to keep it.
  protected release(event: Event): void {
    const first = this.untouched;
    this.untouched = false;
    const { selectionStart: start, selectionEnd: end, value } = this.box;
    const choseAPart = start !== end && !(start === 0 && end === value.length);
    if (!first || !this.selectAll() || choseAPart) return;
    event.preventDefault();
    this.box.select();
  }
}
