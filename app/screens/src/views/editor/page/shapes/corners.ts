/*
 * Reads and sets the corner radius of a box in page pixels, whether the element is a true
 * rectangle or a path that draws one. `cornerBox` brings both to one form in the element's own
 * units; reading multiplies by the scale, and setting divides by it. A locked element reads as
 * null and is left unchanged.
 */
import { inject, Injectable } from '@angular/core';
import { isRect, type SceneObject } from '@vantelle/canvas-engine';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { rectangleOf, rectanglePath, type RoundedBox } from './rectangle-path.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { CornerReading } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/**
 * A mirrored element may have a negative scale, of which only the size counts. A scale of 0
 * becomes 1, since the radii are divided by it.
 */
const scalesOf = ({ scaleX, scaleY }: SceneObject): [number, number] => [
  Math.abs(scaleX) || 1,
  Math.abs(scaleY) || 1,
];

/** An element's rectangle in its own units; null for one that is none. */
export function cornerBox(element: SceneObject): RoundedBox | null {
  if (!isRect(element)) return rectangleOf(element);
  const { width, height, rx, ry } = element;
  return { x: -width / 2, y: -height / 2, width, height, rx, ry };
}

function readCorners(element: SceneObject): CornerReading | null {
  const box = element.locked ? null : cornerBox(element);
  if (!box || !(box.width > 0 && box.height > 0)) return null;
  const [across, down] = scalesOf(element);
  const max = Math.round(Math.min(box.width * across, box.height * down) / 2);
  return { radius: Math.round(box.rx * across), max };
}

/** Rounded corners of boxes, also of those that are drawn as a path. */
@Injectable({ providedIn: 'root' })
export class Corners implements PagePart {
  readonly #page = inject(OpenPage);

  setCornerRadius(radius: number, how?: Ending): void {
    const element = this.#page.activeObject();
    const box = element && !element.locked && cornerBox(element);
    if (!element || !box) return;
    this.#page.change(element, how, () => {
      const [across, down] = scalesOf(element);
      // A missing or NaN radius counts as 0. A box of 100 by 50 at scales 2 and 1 measures 200 by
      // 50 on the page, so a wish for 40 is cut to 25 and stored as `rx` 12.5 and `ry` 25.
      const wanted = clamp(radius || 0, 0, Math.min(box.width * across, box.height * down) / 2);
      // Round on the page, also when the box was stretched.
      const radii = { rx: wanted / across, ry: wanted / down };
      // A path has no radii to set, so its outline is drawn anew from the same box.
      element.set({
        ...(element.type === 'rect' ? radii : { path: rectanglePath({ ...box, ...radii }) }),
        dirty: true,
      } as Partial<SceneObject>);
    });
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { corners: readCorners(element) };
  }
}
