import type { SceneCanvas } from '../contracts.ts';

/** Left, up, right and down, by the codes of their keys. */
const DIRECTIONS: Record<number, 0 | 1 | 2 | 3> = { 37: 0, 38: 1, 39: 2, 40: 3 };

/** Milliseconds after the last press until a run of moves counts as one change. */
const REST = 500;

/** Moves what is selected in steps that shrink as the view comes closer. */
export class MoveByArrowKey {
  /** The zoom at which the page fits its view. */
  static zoomFit = 1;
  private static rest: ReturnType<typeof setTimeout> | undefined;

  static setZoomFit(zoom: number): void {
    MoveByArrowKey.zoomFit = zoom;
  }

  static execute(canvas: SceneCanvas, event: KeyboardEvent): void {
    const direction = DIRECTIONS[event.keyCode];
    if (direction === undefined) return;
    event.preventDefault();
    const closeness = canvas.getZoom() / MoveByArrowKey.zoomFit;
    const step = closeness <= 1.5 ? 3 : closeness <= 2 ? 2 : 1;
    MoveByArrowKey.moveSelected(canvas, direction, event.shiftKey ? step + 15 : step);
  }

  /** `step` is in page units. */
  static moveSelected(canvas: SceneCanvas, direction: 0 | 1 | 2 | 3, step: number): void {
    const active = canvas.getActiveObject();
    if (!active) return;
    const way = direction < 2 ? -step : step;
    active.imagePatternBeforeUpdateMinions(active);
    if (direction % 2) active.set({ top: active.top + way });
    else active.set({ left: active.left + way });
    active.imagePatternUpdateMinions(active);
    active.setCoords();
    canvas.fire('qtv_object_moving', {});
    canvas.renderAll();
    clearTimeout(MoveByArrowKey.rest);
    MoveByArrowKey.rest = setTimeout(() => canvas.fire('object:modified', {} as never), REST);
  }
}
