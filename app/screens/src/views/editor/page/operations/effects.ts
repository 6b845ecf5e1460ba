import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { strokeOutward } from '@vantelle/canvas-engine/looks/index';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import { Pattern } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import type { SelectionModel } from '../selection-model.ts';
import { castShadow, outline } from '../effect-painting.ts';
import { growthOf, pixelOf, strokeGrowth } from '../effect-presets.ts';
import { readEffects, toDirection, type Effects, type ElementShadow, type Stroke } from '../effects-model.ts';
import { writeQtv } from '../painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** A picture's outline is drawn and scaled with it; its box grows by that on every side, and its middle stays. */
function outlinePicture(element: SceneObject, on: boolean, width: number): void {
  const centre = element.getRelativeCenterPoint();
  element.set({
    stroke: null,
    strokeWidth: on ? 2 * strokeOutward(width) : 0,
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

/** Makes a change to each of several chosen elements, together one step; false where one is meant. */
function changeEach(
  page: CanvasBridge,
  given: SceneObject | null | undefined,
  change: (element: SceneObject) => void,
  how?: Ending,
): boolean {
  const targets = given ? [] : page.eachTarget();
  if (targets.length < 2) return false;
  page.change(targets, how, change);
  return true;
}

/** Outlines, shadows and glows. Each works on the element that is handed over, or on the one that is chosen. */
@Injectable({ providedIn: 'root' })
export class ElementEffects implements PagePart {
  readonly #page = inject(CanvasBridge);

  /** The first outline. A new colour takes the place of a picture that it was painted with. */
  setStroke(
    patch: Partial<Pick<NonNullable<Effects['stroke']>, 'on' | 'width' | 'color'>>,
    how?: Ending,
    given?: SceneObject | null,
  ): void {
    if (changeEach(this.#page, given, (one) => this.setStroke(patch, { live: true }, one), how)) return;
    const element = given ?? this.#page.activeObject();
    const before = element && readEffects(element).stroke;
    if (!element || element.type === 'line' || !before) return;
    this.#page.change(element, how, () => {
      const after = { ...before, ...patch };
      if (patch.on && !after.width) after.width = 2 * pixelOf(element, strokeGrowth);
      writeQtv(element, { strokeChecked: after.on, strokeValue: after.width, strokeColor: after.color });
      if (patch.on === false) forgetDashes(element);
      if (isPicture(element)) outlinePicture(element, after.on, after.width);
      else {
        const keepsPattern = patch.color === undefined && element.stroke instanceof Pattern;
        outline(element, keepsPattern ? element.stroke : null);
        this.#page.canvas?.fire('qtv_after_object_update_stroke', {});
      }
      element.set({ dirty: true });
    });
  }

  setShadow(patch: Partial<Effects['shadow']>, how?: Ending, given?: SceneObject | null): void {
    this.#page.change(given ?? this.#page.activeObject(), how, (element) => {
      const { on, color, angle, distance, blur } = { ...readEffects(element).shadow, ...patch };
      writeQtv(element, {
        shadowChecked: on,
        shadowColor: color,
        shadowAngle: angle,
        shadowDistance: distance,
        shadowBlur: blur,
      });
      castShadow(element);
    });
  }

  setGlow(patch: Partial<Effects['glow']>, how?: Ending, given?: SceneObject | null): void {
    this.#page.change(given ?? this.#page.activeObject(), how, (element) => {
      const { on, ...glow } = { ...readEffects(element).glow, ...patch };
      writeQtv(element, { glow: { ...glow, enabled: on } });
      element.set({ dirty: true });
    });
  }

  /** Whole lists, the one nearest to the element first. */
  setStrokes(strokes: readonly Partial<Stroke>[], how?: Ending, given?: SceneObject | null): void {
    const element = given ?? this.#page.activeObject();
    const before = element && readEffects(element).stroke;
    if (!element || element.type === 'line' || !before) return;
    const [first, ...more] = strokes;
    writeQtv(element, {
      strokeLayers: more.map((one) => ({ ...one })),
      strokeOpacity: first?.opacity ?? 1,
    });
    if (!first) return this.setStroke({ on: false }, how, element);
    const { width = before.width, color = before.color, enabled = true } = first;
    if (!enabled) writeQtv(element, { strokeColor: color, strokeValue: width });
    // A picture that paints the outline stays there until its colour is really another one.
    const isRecoloured = color !== before.color || !before.pattern;
    this.setStroke({ on: enabled, width, ...(isRecoloured && { color }) }, how, element);
  }

  /** Gives each of the chosen elements outlines that follow from its own; null leaves them as they are. */
  changeStrokes(
    change: (own: readonly Stroke[], element: SceneObject) => readonly Partial<Stroke>[] | null,
    how?: Ending,
  ): void {
    const changed = this.#page.eachTarget().filter((element) => {
      const strokes = change(readEffects(element).strokes, element);
      if (strokes) this.setStrokes(strokes, { live: true }, element);
      return strokes !== null;
    });
    this.#page.changed(changed, how);
  }

  setShadows(shadows: readonly Partial<ElementShadow>[], how?: Ending, given?: SceneObject | null): void {
    const element = given ?? this.#page.activeObject();
    if (!element) return;
    const [first, ...more] = shadows;
    writeQtv(element, {
      shadowLayers: more.map((one) => ({ ...one })),
      shadowOpacity: first?.opacity ?? 1,
    });
    if (!first) return this.setShadow({ on: false }, how, element);
    const { color = '#000000', x = 0, y = 0, blur = 0, enabled = true } = first;
    this.setShadow({ on: enabled, color, ...toDirection(x, y), blur }, how, element);
  }

  addStroke(): void {
    this.changeStrokes((own, element) => [...own, newStroke(element, own)]);
  }

  addShadow(): void {
    const element = this.#page.activeObject();
    if (element) this.setShadows([...readEffects(element).shadows, newShadow(element)]);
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
    const { stroke, strokes } = readEffects(first!);
    model.effects = { ...model.effects, stroke, strokes };
  }
}
