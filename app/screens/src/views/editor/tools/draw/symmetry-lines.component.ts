/*
 * Lays dashed guides over the page on its stage while a tool that mirrors is in hand. The
 * drawing's box follows the page on screen, and its coordinates are page pixels with the origin in
 * the middle, so a guide needs nothing but its angle.
 */
import { Component, computed, inject } from '@angular/core';
import { guideAngles } from '@vantelle/design-format/ink/symmetry';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { pageOnStage } from '../../board/index.ts';
import { ToolInHand } from '../tool-in-hand.ts';

/** The lines about which strokes are repeated. They are only on screen. */
@Component({
  selector: 'pellu-symmetry-lines',
  template: `
    @if (angles(); as lines) {
      <svg
        aria-hidden="true"
        [attr.viewBox]="middle()"
        [style.left.px]="page().x"
        [style.top.px]="page().y"
        [style.width.px]="page().width"
        [style.height.px]="page().height"
      >
        @for (angle of lines; track angle) {
          <path class="under" [attr.d]="angle" />
          <path [attr.d]="angle" />
        }
      </svg>
    }
  `,
  styles: `
    svg {
      position: absolute;
      overflow: hidden;
      pointer-events: none;
    }
    path {
      stroke: rgb(47 108 240 / 75%);
      stroke-dasharray: 6 5;
      stroke-width: 1.25px;
      vector-effect: non-scaling-stroke;
    }
    .under {
      stroke: rgb(255 255 255 / 80%);
      stroke-width: 3px;
    }
  `,
})
export class SymmetryLines {
  readonly #tools = inject(ToolInHand);
  readonly #pens = inject(PenSettings);
  protected readonly page = pageOnStage();
  /**
   * Dividing by the zoom leads from stage pixels back to page pixels. A page shown 800 by 600 at a
   * zoom of 2 gives "-200 -150 400 300", which puts 0, 0 at its middle.
   */
  protected readonly middle = computed(() => {
    const { width, height, zoom } = this.page();
    return [-width / 2, -height / 2, width, height].map((side) => side / zoom).join(' ');
  });

  /** A line from the middle of the page for each of them; null while nothing is mirrored. */
  protected readonly angles = computed(() => {
    const mirror = this.#pens.mirror();
    if (!mirror || !['draw', 'curve'].includes(this.#tools.name()!)) return null;
    // The lines run far past the page and are clipped by the drawing's hidden overflow, so their
    // length needn't fit the page or the angle.
    return guideAngles(mirror).map((angle) => `M0 0L${REACH * Math.cos(angle)} ${REACH * Math.sin(angle)}`);
  });
}

/** Farther than any page. */
const REACH = 100_000;
