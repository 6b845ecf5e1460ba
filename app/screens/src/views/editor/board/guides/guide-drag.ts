import { inject, Injectable } from '@angular/core';
import { pageSize } from '@vantelle/canvas-engine';
import { OpenPage } from '../../page/open-page.ts';
import { GuideLines } from '../../page/sheet/guides.ts';
import { realUnits } from '../../../../controls/words-and-numbers/real-units.ts';
import { Board, type Drag } from '../board.ts';
import { tidyGuide } from './ruler-scale.ts';

/** "v" for upright guides, "h" for level ones. */
export type GuideAxis = 'v' | 'h';

/** Screen pixels within which the pointer takes hold of a guide. */
const REACH = 4;

/** Takes guides to other places: those on the page, and new ones out of a ruler. */
@Injectable({ providedIn: 'root' })
export class GuideDrag {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #guideLines = inject(GuideLines);

  /** The guide under the pointer. What is chosen comes first, with its handles: new things land on a guide in the middle. */
  find(event: MouseEvent): { axis: GuideAxis; index: number } | null {
    const { canvas } = this.#page;
    const { show, v, h } = this.#guideLines.guides();
    if (!canvas || !show || !(v.length || h.length) || this.#page.isEditingText()) return null;
    const { x, y } = this.#board.toPage({ x: event.clientX, y: event.clientY });
    const { width, height } = pageSize(canvas);
    const reach = REACH / canvas.getZoom();
    if (x < -reach || y < -reach || x > width + reach || y > height + reach) return null;
    const away = (axis: GuideAxis, place: number) => (at: number, index: number) => ({
      axis,
      index,
      way: Math.abs(at - place),
    });
    const [nearest] = [...v.map(away('v', x)), ...h.map(away('h', y))]
      .filter(({ way }) => way <= reach)
      .toSorted((one, other) => one.way - other.way);
    const chosen = canvas.getActiveObject();
    if (!nearest || !chosen) return nearest ?? null;
    const isHandle = chosen.findControl(canvas.getViewportPoint(event));
    return isHandle || chosen.containsPoint(canvas.getScenePoint(event)) ? null : nearest;
  }

  /** Follows the pointer with a guide: the one at this index, or a new one. Off the page it is gone. */
  drag(axis: GuideAxis, index?: number): Drag {
    const before = this.#guideLines.guides()[axis];
    const others = before.filter((_, one) => one !== index);
    let place: number | null | undefined;
    if (!this.#guideLines.guides().show) this.#guideLines.setGuides({ show: true });
    return {
      move: (event) => {
        place = this.#placeOf(axis, event);
        this.#guideLines.setGuides({ [axis]: place === null ? others : [...others, place] });
      },
      end: ({ type }) => {
        if (place === undefined) return;
        if (type === 'pointercancel') return this.#guideLines.setGuides({ [axis]: before });
        const isSame = place === null && index === undefined;
        if (isSame) return this.#guideLines.setGuides({ [axis]: before });
        this.#guideLines.keepGuides();
        if (place === null) this.#board.say('Guide removed');
      },
    };
  }

  /** Where on the page a dragged guide lands; null beside it. */
  #placeOf(axis: GuideAxis, { clientX, clientY }: PointerEvent): number | null {
    const { canvas, store } = this.#page;
    const board = this.#board.stage()?.getBoundingClientRect();
    if (!canvas || !board) return null;
    const isOnBoard =
      clientX >= board.left && clientX <= board.right && clientY >= board.top && clientY <= board.bottom;
    const { x, y } = this.#board.toPage({ x: clientX, y: clientY });
    const { width, height } = pageSize(canvas);
    const [place, length] = axis === 'v' ? [x, width] : [y, height];
    if (!isOnBoard || place < 0 || place > length) return null;
    return tidyGuide(place, realUnits(store.document()), length);
  }
}
