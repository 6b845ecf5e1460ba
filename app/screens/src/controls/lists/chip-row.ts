import { Directive } from '@angular/core';

/** A row of chips that the wheel scrolls sideways while it is wider than its place. */
@Directive({ selector: '[pelluChipRow]', host: { '(wheel)': 'wheel($event)' } })
export class ChipRow {
  protected wheel(event: WheelEvent): void {
    const row = event.currentTarget as HTMLElement;
    if (row.scrollWidth <= row.clientWidth) return;
    const amount = Math.abs(event.deltaX) > Math.abs(event.deltaY) ? event.deltaX : event.deltaY;
    if (amount === 0) return;
    event.preventDefault();
    row.scrollLeft += amount;
  }
}
