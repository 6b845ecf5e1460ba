import { addCopy, copyOf } from '../../commands/copies.ts';
import type { SceneCanvas, SceneObject } from '../../contracts.ts';
import { mongoObjectId } from '../../element-record.ts';
import { addOperations } from './add-operations.ts';

/** Repeats an object in rows and columns from the page's top left corner, as elements that share a tag. */
export class AddGridHook {
  static clipboard: SceneObject | undefined;

  static hook(): void {
    addOperations({
      async quorrinAddGrid(rows, col, paddingX, paddingY, patternY) {
        const source = await AddGridHook.setClipboard(this);
        const tag = mongoObjectId();
        source.setCoords();
        const { left, top, width, height } = source.getBoundingRect();
        const share = (percent?: number | null) => ((percent || 0) / 100) * height;
        // The object's own position, so that its box and not its origin comes to lie in the cell.
        const originX = source.left - left;
        const originY = source.top - top;
        for (let i = 0; i < col; i++)
          for (let j = 0; j < rows; j++) {
            const x = originX + i * (width + share(paddingX));
            const y = originY + j * (height + share(paddingY)) + (i % 2) * share(patternY);
            if (i === 0 && j === 0) moveSource(source, x, y, tag);
            else await AddGridHook.duplicate(this, x, y, tag);
          }
        this.requestRenderAll();
        this.qtvDataChanged();
      },
    });
  }

  /** Keeps a copy of the selected object to repeat, and answers the object. */
  static async setClipboard(canvas: SceneCanvas): Promise<SceneObject> {
    const active = canvas.getActiveObject();
    if (!active) throw new Error('Select an element to repeat it.');
    AddGridHook.clipboard = await copyOf(active);
    return active;
  }

  /** Puts a copy at this position and selects it. */
  static async duplicate(canvas: SceneCanvas, left: number, top: number, tag: string): Promise<void> {
    const copy = await copyOf(AddGridHook.clipboard!);
    addCopy(canvas, copy, { left, top }, tag);
    canvas.setActiveObject(copy);
    canvas.requestRenderAll();
  }
}

function moveSource(source: SceneObject, left: number, top: number, qtvTagId: string): void {
  source.set({ left, top, qtvTagId });
  source.setCoords();
}
