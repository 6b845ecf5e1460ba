import { inject, Injectable } from '@angular/core';
import { isPath, mongoObjectId, setPathData, type SceneObject } from '@vantelle/canvas-engine';
import { showChangesOf } from '@vantelle/canvas-engine/speed/frame-reasons';
import { Path } from '@vantelle/canvas-engine/scene';
import type { PathCommand, StrokePath } from '@vantelle/design-format/ink/path-text';
import type { ShapeKind } from '@vantelle/design-format/ink/shape-recognition';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { drawingOf, inDrawnOrder, type Drawing } from './drawing-record.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/** A finished stroke. */
export interface Ink extends StrokePath {
  colour: string;
  opacity: number;
  cap: CanvasLineCap;
  blend: GlobalCompositeOperation;
  drawing: Drawing;
}

const painted = (
  colour: string,
  width: number,
  filled: boolean,
): { fill: string; stroke: string | null; strokeWidth: number } =>
  filled ? { fill: colour, stroke: null, strokeWidth: 0 } : { fill: '', stroke: colour, strokeWidth: width };

/** Ends that are so near each other, of the stroke's size, are meant to meet. */
const NEAR = 0.15;

/** Whether a stroke of one piece comes back to its beginning. */
function isClosed({ path, width, height }: Path): boolean {
  if (path.length < 3 || path.slice(1).some(([command]) => command === 'M')) return false;
  const [, x, y] = path[0] as ['M', number, number];
  const end = path.at(-1)!;
  if (end[0] === 'Z') return true;
  const [toX, toY] = end.slice(-2) as [number, number];
  return Math.hypot(toX - x, toY - y) <= NEAR * Math.hypot(width, height);
}

/** Whether a closed stroke is filled. */
function insideOf(element: SceneObject): boolean | undefined {
  if (element.locked || !isPath(element) || !drawingOf(element)) return undefined;
  return element.stroke && element.strokeWidth && isClosed(element) ? Boolean(element.fill) : undefined;
}

/** Strokes that are drawn by hand. */
@Injectable({ providedIn: 'root' })
export class Drawings implements PagePart {
  readonly #page = inject(OpenPage);

  /** Puts a stroke on top of the page, as one step. Nothing is chosen. */
  placeDrawing({ path, width, filled, colour, opacity, cap, blend, drawing }: Ink): Path {
    const canvas = this.#page.canvas!;
    // Widths that come later would move it.
    const stroke: Path = new Path([], {
      ...painted(colour, width, filled),
      strokeLineCap: cap,
      strokeLineJoin: 'round',
    });
    // Given to the library at once, each command of a long line would be copied.
    stroke.path = path;
    stroke.setBoundingBox(true);
    stroke.set({
      id: mongoObjectId(),
      qtvElementType: 'shape',
      qtvName: 'Drawing',
      qtvStyles: { drawing },
      opacity,
      globalCompositeOperation: blend,
      // A click inside a loop reaches what lies below it.
      perPixelTargetFind: true,
    });
    showChangesOf(canvas, [stroke], () => {
      canvas.add(stroke);
      const outline = canvas.getItem('printAreaRect');
      if (outline) canvas.bringObjectToFront(outline);
    });
    // Whoever writes is at the next letter already: the page is read after the pen's event.
    this.#page.added(stroke, 0);
    return stroke;
  }

  /** Gives a stroke the form of a tidy shape, as a step of its own: undo brings back the hand-drawn one. */
  tidyDrawing(stroke: Path, kind: ShapeKind, path: PathCommand[], width: number): void {
    this.#page.commit();
    this.#page.changeLayers(() => {
      const { pressure, ...drawing } = (stroke.qtvStyles as { drawing: Drawing }).drawing;
      const colour = String(pressure ? stroke.fill : stroke.stroke);
      stroke.set({ ...painted(colour, width, false), qtvStyles: { drawing: { ...drawing, shape: kind } } });
      setPathData(stroke, path);
    });
  }

  /** Fills the chosen stroke with its own colour, when it ends near its beginning, or empties it. */
  fillDrawing(on: boolean): void {
    const stroke = this.#page.activeObject() as (Path & SceneObject) | null;
    if (!stroke || insideOf(stroke) === undefined) return;
    this.#page.change(stroke, () => {
      if (stroke.path.at(-1)![0] !== 'Z') stroke.path = [...stroke.path, ['Z']];
      stroke.set({ fill: on ? stroke.stroke : '', dirty: true });
    });
  }

  /** The page's drawings in the order in which they were drawn. */
  drawingsInOrder(): SceneObject[] {
    return inDrawnOrder(this.#page.pageElements());
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return drawingOf(element) ? { drawing: true, inside: insideOf(element) } : {};
  }
}
