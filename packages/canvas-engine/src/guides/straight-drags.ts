import type { SceneCanvas } from '../contracts.ts';
import { snappedAxes } from './snapped-axes.ts';

/** With Shift, what is dragged goes straight across or straight down. */
export function keepDragsStraight(canvas: SceneCanvas): void {
  canvas.on('object:moving', (move) => {
    const { e, target, transform } = move;
    if (!transform || !e.shiftKey) return;
    const { left, top } = transform.original;
    const isAcross = Math.abs(target.left - left) > Math.abs(target.top - top);
    target.set(isAcross ? { top } : { left });
    snappedAxes(move)[isAcross ? 'y' : 'x'] = true;
  });
}
