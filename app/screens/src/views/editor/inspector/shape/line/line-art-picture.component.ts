/*
 * Draws one piece of line art as an SVG path that fills its host. The inputs run through
 * lineArtTile into one computed value, which gives the path, its transform and its dashes
 * together. The stroke takes the text colour around it.
 */
import type { LineParts, LineStyle } from '@vantelle/artwork';
import { Component, computed, input } from '@angular/core';
import { lineArtTile } from '../../../page/elements/line-art.ts';

/** A small piece of line art, or the part of it that the box shows. */
@Component({
  selector: 'pellu-line-art-picture',
  template: `
    <svg aria-hidden="true" [attr.viewBox]="box()">
      <path
        fill="none"
        stroke="currentColor"
        stroke-width="2.4"
        stroke-linecap="round"
        stroke-linejoin="round"
        [attr.d]="tile().d"
        [attr.transform]="tile().transform"
        [attr.stroke-dasharray]="tile().dash"
      />
    </svg>
  `,
  styles: `
    :host {
      display: grid;
      width: 100%;
      height: 100%;
    }
    svg {
      width: 100%;
      height: 100%;
    }
  `,
})
export class LineArtPicture {
  readonly parts = input.required<LineParts>();
  readonly style = input<LineStyle>('solid');
  /**
   * This is the SVG viewBox: a narrower box, such as 0 0 40 40, shows the left half of the default
   * width, enlarged to fit.
   */
  readonly box = input('0 0 80 40');
  protected readonly tile = computed(() => lineArtTile(this.parts(), this.style()));
}
