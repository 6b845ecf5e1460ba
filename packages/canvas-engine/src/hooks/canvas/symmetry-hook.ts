import { addCopy, copyOf, release } from '../../commands/copies.ts';
import type { SceneCanvas, SceneObject } from '../../contracts.ts';
import { pageSize } from '../../maths.ts';
import { addOperations } from './add-operations.ts';

/** The leading whole number of a percentage. */
const whole = (percent: unknown): number => Number.parseInt(String(percent), 10) || 0;

/** Copies an object into the other half of the page. */
export class SymmetryHook {
  static clipboard: SceneObject | undefined;

  static hook(): void {
    addOperations({
      async quorrinCreateSymmetry(width, height) {
        const source = await SymmetryHook.setClipboard(this);
        const page = pageSize(this);
        source.setCoords();
        const box = source.getBoundingRect();
        const across = (page.width * whole(width)) / 100;
        const down = (page.height * whole(height)) / 100;
        const { left, top } = source;
        const x = box.left + box.width / 2 > page.width / 2 ? left - across : left + across;
        const y = box.top + box.height / 2 > page.height / 2 ? top - down : top + down;
        if (across) await SymmetryHook.duplicate(this, x, top);
        if (down) await SymmetryHook.duplicate(this, left, y);
        if (across && down) await SymmetryHook.duplicate(this, x, y);
        this.requestRenderAll();
        this.qtvDataChanged();
      },
    });
  }

  /** Keeps a copy of the selected object, and answers the object. */
  static async setClipboard(canvas: SceneCanvas): Promise<SceneObject> {
    const active = canvas.getActiveObject();
    if (!active) throw new Error('Select an element to copy it into the other half.');
    SymmetryHook.clipboard = await copyOf(active);
    return active;
  }

  /** Puts a copy at this position. The selection stays as it is. */
  static async duplicate(canvas: SceneCanvas, left: number, top: number): Promise<void> {
    const copy = await copyOf(SymmetryHook.clipboard!);
    addCopy(canvas, copy, { left, top });
    release(copy);
    canvas.requestRenderAll();
  }
}
