import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { PagePart } from '../page-part.ts';
import {
  adjustedFilters,
  type Adjustments,
  adjustmentsRecord,
  readAdjustments,
} from '../pixels/adjustments.ts';
import { OpenPage } from '../open-page.ts';
import { filterable, filterForBoard, setFilters } from './picture-filtering.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/** A change of some adjustments; the others stay. */
export type AdjustmentsChange = Partial<Omit<Adjustments, 'tint' | 'outline' | 'blend' | 'other'>> & {
  tint?: Partial<Adjustments['tint']>;
  outline?: Partial<Adjustments['outline']>;
};

/** Light and colours of a picture: of the one that is handed over, or of the chosen one. */
@Injectable({ providedIn: 'root' })
export class PictureAdjustments implements PagePart {
  readonly #page = inject(OpenPage);

  constructor() {
    filterForBoard();
  }

  setAdjustments(change: AdjustmentsChange, how?: Ending, given?: SceneObject | null): void {
    const picture = filterable(given ?? this.#page.activeObject());
    if (!picture) return;
    const before = readAdjustments(picture);
    const now: Adjustments = {
      ...before,
      ...change,
      tint: { ...before.tint, ...change.tint },
      outline: { ...before.outline, ...change.outline },
    };
    picture.qtvStyles = { ...picture.qtvStyles, ...adjustmentsRecord(now) };
    setFilters(this.#page, picture, adjustedFilters(picture.filters, now), how);
  }

  /** Takes all of them off. What lies over the picture keeps its settings, and other filters stay. */
  resetAdjustments(): void {
    const none = { brightness: 0, contrast: 0, saturation: 0, hue: 0, blur: 0, noise: 0, sepia: false };
    this.setAdjustments({ ...none, tint: { on: false }, outline: { on: false } });
  }

  read(element: SceneObject): Partial<SelectionModel> {
    const picture = filterable(element);
    return picture ? { adjustments: readAdjustments(picture) } : {};
  }
}
