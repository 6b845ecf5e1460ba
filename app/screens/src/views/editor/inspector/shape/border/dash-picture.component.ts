/*
 * Draws a sample line from a list of dash lengths; null leaves out the dash attribute, which gives
 * an unbroken line.
 */
import { Component, computed, input } from '@angular/core';

/** A short line with these dashes, for a tile. */
@Component({
  selector: 'pellu-dash-picture',
  template: `
    <svg width="44" height="12" viewBox="0 0 44 12" aria-hidden="true">
      <line
        x1="4"
        x2="40"
        y1="6"
        y2="6"
        stroke="currentColor"
        [attr.stroke-width]="width()"
        [attr.stroke-dasharray]="dashes()?.join(' ')"
        [attr.stroke-linecap]="isDotted() ? 'round' : 'butt'"
      />
    </svg>
  `,
})
export class DashPicture {
  readonly dashes = input.required<readonly number[] | null>();
  readonly width = input(3);
  /**
   * Round caps turn a dash shorter than 1 into a dot. Null or an empty list counts as 1, so the
   * caps stay flat.
   */
  protected readonly isDotted = computed(() => (this.dashes()?.[0] ?? 1) < 1);
}
