import type { SceneObject } from '@vantelle/canvas-engine';
import { inject, Injectable } from '@angular/core';
import { Stylize } from '@vantelle/canvas-engine/filters/index';
import { setStylePainter } from '@vantelle/canvas-engine/filters/styled-looks';
import { PAINTERLY_LOOKS, styleById } from '@vantelle/canvas-engine/styles/looks.table';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import { insertBefore, OVER_ALL, type PictureFilter } from '../pixels/adjustments.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { filterable, setFilters } from './picture-filtering.ts';
import { toldOf } from './style-coming.ts';
import { stylePainters } from '../pixels/style-painters.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { PictureLook } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/** A picture wears one of them. */
export const LOOKS: ReadonlySet<string> = new Set(['Stylize', 'Painted']);

function readLook(picture: FabricImage | null): PictureLook | null {
  const filter = picture?.filters.find(({ type }) => LOOKS.has(type)) as Stylize | undefined;
  if (!filter) return null;
  const { type, style: id, strength } = filter;
  const painted = (type as string) === 'Painted';
  const isKnown = painted ? PAINTERLY_LOOKS.some((look) => look.id === id) : styleById(id);
  return isKnown ? { id, strength: Number.isFinite(strength) ? strength : 1, painted } : null;
}

/** How often a look was chosen for a picture: one that takes long to make is dropped when another has been chosen since. */
const choices = new WeakMap<FabricImage, number>();

export const lookChoices = (picture: FabricImage): number => choices.get(picture) ?? 0;

export const countLookChoice = (picture: FabricImage): unknown =>
  choices.set(picture, lookChoices(picture) + 1);

/** Photos as drawings, prints and paintings. */
@Injectable({ providedIn: 'root' })
export class PictureStyles implements PagePart {
  readonly #page = inject(OpenPage);

  constructor() {
    setStylePainter(toldOf((...asked) => stylePainters.paint(...asked)));
  }

  /** Turns the chosen picture into a style, in place of the look before; null shows the photo again. */
  setStyleLook(id: string | null, strength = 1, how?: Ending): void {
    const picture = filterable(this.#page.activeObject());
    if (!picture) return;
    countLookChoice(picture);
    const style = styleById(id);
    const others = picture.filters.filter(({ type }) => !LOOKS.has(type));
    const list = style
      ? insertBefore(others, new Stylize({ style: style.id, strength }) as PictureFilter, [
          'CutOut',
          ...OVER_ALL,
        ])
      : others;
    setFilters(this.#page, picture, list, how);
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { look: readLook(filterable(element)) };
  }
}
