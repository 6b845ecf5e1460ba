/*
 * Shows the passing marks of a drag or a hovering pointer: a line between frames, snapping guides
 * and the frame that would take a photo. It holds no state of its own; StageMarks has the marks,
 * and the template draws whichever are set. Just the divider needs converting first, from shares
 * of the grid to a box in collage pixels.
 */
import { Component, computed, inject } from '@angular/core';
import { gridBox } from '@vantelle/design-format/collage/index';
import { Placed } from '../../../shared/studio/stage/placed.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StageMarks } from './stage-marks.ts';
import { StageView } from './stage-view.ts';

/** What the pointer is about: the line between frames that it can draw, the lines that edges snap to, where a photo goes. */
@Component({
  selector: 'pellu-stage-lines',
  imports: [Placed],
  template: `
    @if (divider(); as line) {
      <div
        class="divider"
        [class.across]="line.across"
        [attr.data-divider-axis]="line.across ? 'y' : 'x'"
        [pelluPlaced]="line.box"
        [within]="view.size()"
        [title]="
          line.across
            ? 'Drag to make the frames above and below taller or shorter'
            : 'Drag to make the frames either side wider or narrower'
        "
      ></div>
    }
    @for (guide of marks.guides(); track guide.axis) {
      <div
        class="guide"
        [class.across]="guide.axis === 'y'"
        [style.left.%]="guide.axis === 'x' ? (guide.at / view.size().width) * 100 : 0"
        [style.top.%]="guide.axis === 'y' ? (guide.at / view.size().height) * 100 : 0"
      ></div>
    }
    @if (marks.target(); as target) {
      <div class="target" [pelluPlaced]="target.box" [within]="view.size()">
        <span>{{ target.label }}</span>
      </div>
    }
  `,
  styleUrl: './stage-lines.component.css',
})
export class StageLines {
  protected readonly view = inject(StageView);
  /**
   * The template tracks guides by their axis, so there should be at most one for each, which is
   * what snapTo makes.
   */
  protected readonly marks = inject(StageMarks);
  readonly #studio = inject(CollageStudio);

  protected readonly divider = computed(() => {
    const project = this.#studio.project();
    const line = this.marks.divider();
    if (!project || !line) return null;
    const { x, y, width, height } = gridBox(project);
    // A line on the y axis lies across the page: its at is a share of the grid's height, its from
    // and to are shares of the width.
    const across = line.axis === 'y';
    const from = line.from;
    const length = line.to - line.from;
    // With a grid that starts at x 20 and is 800 wide, an upright line at 0.5 stands at 20 + 0.5 ×
    // 800 = 420. The box has no thickness, as it marks a line and not an area.
    const box = across
      ? { x: x + from * width, y: y + line.at * height, width: length * width, height: 0, rotation: 0 }
      : { x: x + line.at * width, y: y + from * height, width: 0, height: length * height, rotation: 0 };
    return { across, box };
  });
}
