/*
 * Turns pointer drags and arrow keys into whole degrees from -179 to 180. A drag keeps its angle
 * in `turning`, which hides `value` until release; each new angle goes out as a preview and the
 * last as one commit. Arrow keys commit at once, without a preview. The dial never changes `value`
 * itself, so the owner has to pass a committed angle back in for it to stay.
 */
import { Component, computed, input, output, signal, type OnDestroy } from '@angular/core';
import { tidyAngle } from '../colour.ts';
import { arrow, followPointer } from '../../keys-and-pointer/gestures.ts';

/** A small dial for an angle in degrees: 0 points up, 90 to the right. */
@Component({
  selector: 'pellu-angle-dial',
  template: `
    <div
      #dial
      role="slider"
      tabindex="0"
      data-angle-dial
      title="Angle — drag round to turn it (Shift: steps of 15°)"
      aria-label="Angle, in degrees"
      aria-valuemin="-179"
      aria-valuemax="180"
      [attr.aria-valuenow]="shown()"
      [class.turning]="turning() !== null"
      (pointerdown)="down($event, dial)"
      (keydown)="key($event)"
    >
      <i [style.rotate]="shown() + 'deg'"></i>
    </div>
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }
    div {
      position: relative;
      width: 22px;
      height: 22px;
      border: 1px solid var(--edge);
      border-radius: 50%;
      background: var(--raised);
      cursor: grab;
      touch-action: none;
    }
    div:hover {
      border-color: var(--muted);
    }
    div.turning {
      border-color: var(--ink);
      cursor: grabbing;
    }
    /* Easier to catch than it is big. */
    div::before {
      position: absolute;
      inset: -5px;
      border-radius: 50%;
      content: '';
    }
    div::after {
      position: absolute;
      inset: 8px;
      border-radius: 50%;
      background: var(--ink);
      content: '';
    }
    i {
      position: absolute;
      inset: 1px auto 50% calc(50% - 0.75px);
      width: 1.5px;
      border-radius: 1px;
      background: var(--ink);
      transform-origin: 50% 100%;
    }
  `,
})
export class AngleDial implements OnDestroy {
  readonly value = input(0);
  /** The angle under the pointer, while the dial is being turned. */
  readonly preview = output<number>();
  readonly commit = output<number>();

  /**
   * Null means no drag is under way; 0 is a real angle, so test against null and not for
   * truthiness.
   */
  protected readonly turning = signal<number | null>(null);
  protected readonly shown = computed(() => tidyAngle(this.turning() ?? this.value()));
  /**
   * Does nothing until the first drag, so ngOnDestroy can call it unconditionally.
   */
  private letGo = (): void => {};

  ngOnDestroy(): void {
    this.letGo();
  }

  protected down(event: PointerEvent, dial: HTMLElement): void {
    if (event.button !== 0) return;
    event.preventDefault();
    dial.focus({ preventScroll: true });
    const turn = (at: PointerEvent): void => this.turn(this.at(at, dial));
    // The press itself already turns the dial, so a release without any movement still has an
    // angle to commit.
    turn(event);
    this.letGo = followPointer(event, turn, () => {
      // Must be read before `turning` is cleared, or `shown` would fall back to `value` and the
      // old angle would be committed.
      const angle = this.shown();
      this.turning.set(null);
      this.commit.emit(angle);
    });
  }

  protected key(event: KeyboardEvent): void {
    const to = arrow(event);
    if (!to) return;
    event.preventDefault();
    // Both axes are added up to turn the one angle, and tidyAngle carries it over the seam: 180 +
    // 1 becomes -179.
    this.commit.emit(tidyAngle(this.shown() + (to.x + to.y) * (event.shiftKey ? 15 : 1)));
  }

  private turn(angle: number): void {
    // `turning` is null at the press, so the first angle is previewed even if it equals `value`.
    if (angle === this.turning()) return;
    this.turning.set(angle);
    this.preview.emit(angle);
  }

  private at({ clientX, clientY, shiftKey }: PointerEvent, dial: HTMLElement): number {
    const { left, top, width, height } = dial.getBoundingClientRect();
    const dx = clientX - left - width / 2;
    const dy = clientY - top - height / 2;
    // Swapped arguments and the negated dy make 0 point up and angles grow clockwise: straight
    // right gives 90, straight down 180, straight left -90.
    const angle = (Math.atan2(dx, -dy) * 180) / Math.PI;
    // Snapping comes before tidying, so -179 with Shift becomes -180 and then 180, inside the
    // range.
    return tidyAngle(shiftKey ? Math.round(angle / 15) * 15 : angle);
  }
}
