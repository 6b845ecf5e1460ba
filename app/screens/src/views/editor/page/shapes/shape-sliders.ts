import { inject, Injectable } from '@angular/core';
import { shapeSvg } from '@vantelle/artwork/documents';
import { readSliderMark, type SliderMark } from '@vantelle/artwork/slider-mark';
import { type SceneObject, setPathData } from '@vantelle/canvas-engine';
import { Path } from '@vantelle/canvas-engine/scene';
import { svgUrl } from '@vantelle/design-format';
import type { BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { OpenPage } from '../open-page.ts';
import type { PagePart } from '../page-part.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

const markOf = ({ locked, qtvShapeSrc }: SceneObject): SliderMark | null =>
  locked ? null : readSliderMark(qtvShapeSrc);

/** Built-in shapes with sliders of their own. */
@Injectable({ providedIn: 'root' })
export class ShapeSliders implements PagePart {
  readonly #page = inject(OpenPage);

  /** Draws the chosen shape as its sliders stand now. */
  redraw(shape: BuiltInShape, how?: Ending): void {
    const element = this.#page.activeObject();
    if (!(element instanceof Path) || !markOf(element)) return;
    this.#page.change(element, how, () => {
      setPathData(element, shape.d);
      element.set({ qtvShapeSrc: svgUrl(shapeSvg(shape)) });
    });
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { sliders: element instanceof Path ? markOf(element) : null };
  }
}
