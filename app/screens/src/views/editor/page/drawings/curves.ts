import { inject, Injectable } from '@angular/core';
import { setPathData } from '@vantelle/canvas-engine';
import type { Path } from '@vantelle/canvas-engine/scene';
import { OpenPage } from '../open-page.ts';
import { curveShapeData, type CurveShape } from './curve-shape.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** Curves that were placed point by point. */
@Injectable({ providedIn: 'root' })
export class Curves {
  readonly #page = inject(OpenPage);

  /** Gives a curve another shape; what stays the same of it stays where it was on the page. */
  setCurveShape(curve: Path, shape: CurveShape, how?: Ending): void {
    this.#page.change(curve, how, () => setPathData(curve, curveShapeData(shape)));
  }
}
