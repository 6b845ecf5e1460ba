/*
 * Shows a half-placed curve over the board without touching the page itself. The points, the
 * pointer and the ink come from CurvePen's signals, so the drawing follows each change there. The
 * outer svg covers the page on the stage but counts in page pixels; sizes multiplied by px
 * therefore stay the same on screen, so at zoom 2 a square of 8 * 0.5 = 4 page pixels is still 8
 * wide. The inner svg cuts the ink off at the page's edge and fades its copies as one, while
 * points and handles may reach beyond it.
 */
import { Component, computed, inject } from '@angular/core';
import { curveData } from '@vantelle/design-format/ink/path-text';
import { mirrorMatrices } from '@vantelle/design-format/ink/symmetry';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { pageOnStage } from '../../board/index.ts';
import { CurvePen } from './curve-pen.ts';

/** The curve that is being placed: its line as it will stand on the page, and its points with their handles. */
@Component({
  selector: 'pellu-placed-curve',
  template: `
    @if (pen.anchors().length) {
      @let place = page();
      @let px = 1 / place.zoom;
      @let ink = pen.ink();
      <svg
        aria-hidden="true"
        [attr.viewBox]="'0 0 ' + place.width * px + ' ' + place.height * px"
        [style.left.px]="place.x"
        [style.top.px]="place.y"
        [style.width.px]="place.width"
        [style.height.px]="place.height"
      >
        <svg [attr.width]="place.width * px" [attr.height]="place.height * px" [attr.opacity]="ink.opacity">
          @for (copy of copies(); track $index) {
            <path
              class="ink"
              [attr.d]="line()"
              [attr.stroke]="ink.colour"
              [attr.stroke-width]="ink.width"
              [attr.transform]="'matrix(' + copy + ')'"
            />
          }
        </svg>
        @for (anchor of pen.anchors(); track $index) {
          @if (anchor.ox || anchor.oy) {
            <path
              [attr.d]="
                'M' +
                [anchor.x - anchor.ox, anchor.y - anchor.oy] +
                'L' +
                [anchor.x + anchor.ox, anchor.y + anchor.oy]
              "
            />
            @for (side of [-1, 1]; track side) {
              <circle
                [attr.cx]="anchor.x + side * anchor.ox"
                [attr.cy]="anchor.y + side * anchor.oy"
                [attr.r]="2.8 * px"
              />
            }
          }
          <rect
            [class.first]="$first && pen.anchors().length > 1"
            [attr.x]="anchor.x - 4 * px"
            [attr.y]="anchor.y - 4 * px"
            [attr.width]="8 * px"
            [attr.height]="8 * px"
          />
          @if ($first && pen.isClosing()) {
            <circle class="closing" [attr.cx]="anchor.x" [attr.cy]="anchor.y" [attr.r]="9 * px" />
          }
        }
        @if (pen.isClosing() && pen.next(); as pointer) {
          @for (radius of [7, 3.2]; track radius) {
            <circle
              class="badge"
              [attr.cx]="pointer.x + 14 * px"
              [attr.cy]="pointer.y + 14 * px"
              [attr.r]="radius * px"
            />
          }
        }
      </svg>
    }
  `,
  styles: `
    svg {
      position: absolute;
      overflow: visible;
      pointer-events: none;
    }
    svg svg {
      overflow: hidden;
    }
    path:not(.ink),
    rect,
    circle {
      fill: #fff;
      stroke: #2f6cf0;
      stroke-width: 1px;
      vector-effect: non-scaling-stroke;
    }
    .first {
      fill: #2f6cf0;
    }
    .closing,
    .badge {
      stroke: #69b814;
    }
    .closing {
      fill: none;
      stroke-width: 2px;
    }
    .ink {
      fill: none;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class PlacedCurve {
  readonly #pens = inject(PenSettings);
  /**
   * The same instance that takes the presses, as it is provided in root; a second one would have
   * no points.
   */
  protected readonly pen = inject(CurvePen);
  /**
   * Place and size are in screen pixels, with the zoom beside them.
   */
  protected readonly page = pageOnStage();
  /**
   * The matrices for the mirrored copies. The template draws the same line once for each of them,
   * whereas the finished curve has the mirroring worked into its path.
   */
  protected readonly copies = computed(() => {
    const { width, height, zoom } = this.page();
    // The centre has to be in page pixels, like the points: a page 800 wide on screen at zoom 2 is
    // 400 wide, with its middle at 200. The pen mirrors about the page's middle as well when it
    // finishes, so another centre here would make the copies jump at that moment.
    return mirrorMatrices(this.#pens.mirror(), { x: width / zoom / 2, y: height / zoom / 2 });
  });
  /** The curve as it is, and on to the pointer. */
  protected readonly line = computed(() =>
    curveData(
      this.pen.anchors(),
      this.pen.isClosing(),
      (!this.pen.isClosing() && this.pen.next()) || undefined,
    ),
  );
}
