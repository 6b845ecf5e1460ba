import { inject, Injectable } from '@angular/core';
import { shadowFields, strokeFields, type SceneObject } from '@vantelle/canvas-engine';
import { strokeOutward } from '@vantelle/canvas-engine/looks/index';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { Pattern } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { castShadow, outline } from '../paint/effect-painting.ts';
import { growthOf, pixelOf, strokeGrowth } from '../paint/effect-presets.ts';
import {
  anyShows,
  readEffects,
  type Effects,
  type ElementShadow,
  type Stroke,
} from '../paint/effects-model.ts';
import { writeQtv } from '../paint/painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** A picture's outline is drawn and scaled with it; its box grows by that on every side, and its middle stays. */
function outlinePicture(element: SceneObject, { enabled, width }: Stroke): void {
  const centre = element.getRelativeCenterPoint();
  element.set({
    stroke: null,
    strokeWidth: enabled ? 2 * strokeOutward(width) : 0,
    strokeUniform: false,
    paintFirst: 'fill',
  });
  element.setPositionByOrigin(centre, 'center', 'center');
}

/** A border that was taken away comes back as a plain line. */
function forgetDashes(element: SceneObject): void {
  writeQtv(element, { borderLook: undefined });
  element.set({ strokeDashArray: null, strokeLineCap: 'butt' });
}

const swapped = <Entry>(list: readonly Entry[], index: number, step: number): Entry[] | null => {
  const one = list[index];
  const other = list[index + step];
  return one && other ? list.with(index, other).with(index + step, one) : null;
};

/** Another outline, seen round those that are there. */
function newStroke(element: SceneObject, others: readonly Stroke[]): Stroke {
  const widest = Math.max(0, ...others.map(({ width }) => width));
  const pixel = pixelOf(element, strokeGrowth);
  const color = others.length ? '#ffffff' : '#000000';
  return { color, width: widest ? widest + 4 * pixel : 2 * pixel, opacity: 1, enabled: true };
}

function newShadow(element: SceneObject): ElementShadow {
  const side = 8 * pixelOf(element, growthOf);
  return { color: '#000000', x: side, y: side, blur: side, opacity: 0.4, enabled: true };
}

/** Outlines, shadows and glows. Each works on the element that is handed over, or on the one that is chosen. */
@Injectable({ providedIn: 'root' })
export class ElementEffects implements PagePart {
  readonly #page = inject(OpenPage);

  setGlow(patch: Partial<Effects['glow']>, how?: Ending, given?: SceneObject | null): void {
    this.#page.change(given ?? this.#page.activeObject(), how, (element) => {
      const { on, ...glow } = { ...readEffects(element).glow, ...patch };
      writeQtv(element, { glow: { ...glow, enabled: on } });
      element.set({ dirty: true });
    });
  }

  /** Whole lists, the one nearest to the element first; without any, that one is switched off. */
  setStrokes(strokes: readonly Stroke[], how?: Ending, given?: SceneObject | null): void {
    const element = given ?? this.#page.activeObject();
    const worn = element ? readEffects(element).strokes : [];
    const [before] = worn;
    if (!element || !before) return;
    // The outermost has the colour that somebody chose, also round a line that only parts them.
    const { color } = worn.at(-1)!;
    const [first = { ...before, color, opacity: 1, enabled: false }, ...below] = strokes;
    // One that is switched on can be seen.
    const least = first.enabled && !before.enabled ? 2 * pixelOf(element, strokeGrowth) : 0;
    const own = { ...first, width: first.width || least };
    this.#page.change(element, how, () => {
      writeQtv(element, strokeFields(own, below));
      if (!own.enabled) forgetDashes(element);
      if (isPicture(element)) outlinePicture(element, own);
      else {
        // A picture that paints the outline stays there until its colour is really another one.
        const isPainted = element.stroke instanceof Pattern && own.color === before.color;
        outline(element, isPainted ? element.stroke : null);
        this.#page.canvas?.fire('qtv_after_object_update_stroke', {});
      }
      element.set({ dirty: true });
    });
  }

  /** Gives each of the chosen elements outlines that follow from its own; null leaves them as they are. */
  changeStrokes(
    change: (own: readonly Stroke[], element: SceneObject) => readonly Stroke[] | null,
    how?: Ending,
  ): void {
    const changed = this.#page.chosen().filter((element) => {
      const strokes = change(readEffects(element).strokes, element);
      if (strokes) this.setStrokes(strokes, { live: true }, element);
      return strokes !== null;
    });
    this.#page.changed(changed, how);
  }

  setShadows(shadows: readonly ElementShadow[], how?: Ending, given?: SceneObject | null): void {
    this.#page.change(given ?? this.#page.activeObject(), how, (element) => {
      const [before] = readEffects(element).shadows;
      const [own = { ...before!, opacity: 1, enabled: false }, ...below] = shadows;
      writeQtv(element, shadowFields(own, below));
      castShadow(element);
    });
  }

  addStroke(): void {
    this.changeStrokes((own, element) => {
      const others = anyShows(own) ? own : [];
      return [...others, newStroke(element, others)];
    });
  }

  addShadow(): void {
    const element = this.#page.activeObject();
    if (!element) return;
    const { shadows } = readEffects(element);
    this.setShadows([...(anyShows(shadows) ? shadows : []), newShadow(element)]);
  }

  setStrokeAt(index: number, patch: Partial<Stroke>, how?: Ending): void {
    this.changeStrokes((own) => (own[index] ? own.with(index, { ...own[index], ...patch }) : null), how);
  }

  setShadowAt(index: number, patch: Partial<ElementShadow>, how?: Ending): void {
    const shadows = this.#page.selection()?.effects.shadows ?? [];
    const entry = shadows[index];
    if (entry) this.setShadows(shadows.with(index, { ...entry, ...patch }), how);
  }

  removeStroke(index: number): void {
    this.changeStrokes((own) => (own[index] ? own.toSpliced(index, 1) : null));
  }

  removeShadow(index: number): void {
    const shadows = this.#page.selection()?.effects.shadows ?? [];
    if (shadows[index]) this.setShadows(shadows.toSpliced(index, 1));
  }

  /** Swaps an entry with its neighbour. */
  moveStroke(index: number, step: 1 | -1): void {
    this.changeStrokes((own) => swapped(own, index, step));
  }

  moveShadow(index: number, step: 1 | -1): void {
    const moved = swapped(this.#page.selection()?.effects.shadows ?? [], index, step);
    if (moved) this.setShadows(moved);
  }

  merge(model: SelectionModel, [first]: readonly SceneObject[]): void {
    const { strokes, strokePattern } = readEffects(first!);
    model.effects = { ...model.effects, strokes, strokePattern };
  }
}
