import { inject, Injectable } from '@angular/core';
import { setPathData } from '@vantelle/canvas-engine';
import type { Path } from '@vantelle/canvas-engine/scene';
import { CanvasBridge } from '../canvas-bridge.ts';
import { curveShapeData, type CurveShape } from '../curve-shape.ts';

/** Curves that were placed point by point. */
@Injectable({ providedIn: 'root' })
export class Curves {
  readonly #bridge = inject(CanvasBridge);

  /** Gives a curve another shape; what stays the same of it stays where it was on the page. */
  setCurveShape(curve: Path, shape: CurveShape, commit = true): void {
    setPathData(curve, curveShapeData(shape));
    this.#bridge.afterStyle(curve, commit);
  }
}
