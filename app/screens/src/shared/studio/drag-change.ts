import { followPointer } from '../../controls/keys-and-pointer/gestures.ts';
import { TREMBLE } from '../../controls/keys-and-pointer/presses.ts';
import type { Change, ProjectSteps } from './project-steps.ts';

export interface Drag<Project> {
  /** What the drag does now, from where it began; null to leave what shows. It is made on the project as it is then. */
  change(moved: { x: number; y: number }, event: PointerEvent): Change<Project> | null;
  /** The press was let go where it began. */
  click?(event: PointerEvent): void;
  /** After the change has become a step, or was given up; with the event that let it go where it lies. */
  end?(dropped?: PointerEvent): void;
}

/**
 * Follows a press that changes the project: everything on the way is only tried, letting go makes it one step. An undo or
 * a save ends the drag before that; Escape gives it up.
 */
export function dragChange<Project>(
  work: Pick<ProjectSteps<Project>, 'preview' | 'settle' | 'discard' | 'beforeLeaving'>,
  press: PointerEvent,
  { change, click, end }: Drag<Project>,
): void {
  let isDrag = false;
  const over = new AbortController();
  const stop = followPointer(
    press,
    (event) => {
      const moved = { x: event.clientX - press.clientX, y: event.clientY - press.clientY };
      isDrag ||= Math.hypot(moved.x, moved.y) > TREMBLE;
      const next = isDrag ? change(moved, event) : null;
      if (next) work.preview(next);
    },
    (event) => {
      over.abort();
      release();
      if (event?.type === 'pointercancel') work.discard();
      else work.settle();
      if (!isDrag && event?.type === 'pointerup') click?.(event);
      end?.(isDrag && event?.type === 'pointerup' ? event : undefined);
    },
  );
  const release = work.beforeLeaving(() => stop());
  const giveUp = (event: KeyboardEvent): void => {
    if (event.key !== 'Escape') return;
    event.preventDefault();
    event.stopImmediatePropagation();
    work.discard();
    stop();
  };
  window.addEventListener('keydown', giveUp, { capture: true, signal: over.signal });
}
