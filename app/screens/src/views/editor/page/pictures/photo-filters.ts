import type { SceneObject } from '@vantelle/canvas-engine';
import { inject, Injectable } from '@angular/core';
import { madeOf, photoFilterById } from '@vantelle/canvas-engine/filters/photo-filters';
import type { PagePart } from '../page-part.ts';
import { PRESET_FILTERS, UNDER_ALL } from '../pixels/adjustments.ts';
import { OpenPage } from '../open-page.ts';
import { filterable, setFilters } from './picture-filtering.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/** The ready-made filter of the chosen photo. */
@Injectable({ providedIn: 'root' })
export class PhotoFilters implements PagePart {
  readonly #page = inject(OpenPage);

  /** Puts a photo filter on at a strength from 0 to 1, in place of the one before; null takes it off. */
  setFilterPreset(id: string | null, strength = 1, how?: Ending): void {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return;
    const preset = photoFilterById(id);
    // Without a record, filters of these types came with the design.
    const isOld = ({ type }: { type: string }): boolean => !!picture.qtvFilter && PRESET_FILTERS.has(type);
    const rest = picture.filters.filter((filter) => !isOld(filter));
    const made = preset ? madeOf(preset, strength) : [];
    const at = rest.findLastIndex(({ type }) => UNDER_ALL.has(type)) + 1;
    picture.qtvFilter = preset && { id: preset.id, strength };
    setFilters(this.#page, picture, rest.toSpliced(at, 0, ...made), how);
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { filter: readFilter(filterable(element)?.qtvFilter) };
  }
}

/** A record from elsewhere may lack its strength. */
const readFilter = (worn: { id: string; strength?: number } | undefined) =>
  worn ? { id: worn.id, strength: worn.strength ?? 1 } : null;
