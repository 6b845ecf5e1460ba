/*
 * Fills shapes with drawn patterns, adds squares that wear one, and reports the pattern that an
 * element shows. The settings are stored beside the fill that was drawn from them, so that a later
 * change can start from them. Drawing takes time: `setPatternFill` notes its request in `#asked`,
 * waits, and checks the page again before it touches anything.
 */
import { inject, Injectable } from '@angular/core';
import {
  makePatternFill,
  mongoObjectId,
  PATTERN_FILLS,
  type PatternFill,
  type SceneObject,
} from '@vantelle/canvas-engine';
import { patternFillOf } from '@vantelle/canvas-engine/looks/pattern-fill';
import { Rect } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { OpenPage, stillThere } from '../open-page.ts';
import { Gradients } from '../effects/gradients.ts';
import { Styling } from '../looks/styling.ts';
import { isShape } from '../paint/element-colours.ts';
import { colouredByStroke, groupMembers } from '../paint/element-fill.ts';
import { placeNew, shorterSide, takeAddPoint } from '../new-elements.ts';
import { writeQtv } from '../paint/painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

type PatternChange = Partial<PatternFill> & { preset?: string };

const SOLID = new Set(['rect', 'ellipse', 'circle', 'triangle', 'path', 'polygon']);

const isFilled = ({ fill }: SceneObject): boolean => !!fill && fill !== 'none';

/** Shapes filled with a drawn pattern in place of a colour. */
@Injectable({ providedIn: 'root' })
export class PatternFills implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #gradients = inject(Gradients);
  readonly #styling = inject(Styling);
  /** The newest pattern that was asked for: older ones that arrive after it are dropped. */
  #asked?: PatternFill;

  canPatternFill(element: SceneObject | null): boolean {
    if (!element || !isShape(element) || colouredByStroke(element)) return false;
    // One filled member is enough for a group. A single element goes by its type, so a line or a
    // polyline is refused.
    return element.type === 'group' ? groupMembers(element).some(isFilled) : SOLID.has(element.type);
  }

  /** The pattern that fills the chosen shape; null under a colour or a gradient. */
  patternFillOn(): PatternFill | null {
    return this.#page.selection()?.patternFill ?? null;
  }

  /** Fills the chosen shape with a ready-made pattern, or changes the one that it has; answers whether it did. */
  async setPatternFill({ preset, ...change }: PatternChange, how?: Ending): Promise<boolean> {
    const element = this.#page.activeObject();
    if (!element || !this.canPatternFill(element)) return false;
    const chosen = PATTERN_FILLS.find(({ id }) => id === preset);
    if (preset && !chosen) return false;
    // A preset starts afresh from its own settings; without one, the shape's present pattern is
    // the base, and the first preset if it has none. A change of `color` alone thus keeps all the
    // other settings.
    const before = chosen?.params ?? patternFillOf(element) ?? PATTERN_FILLS[0]!.params;
    const patternFill = { ...before, ...change };
    // Each call makes a new object, so comparing by identity finds the newest request even when
    // two ask for equal settings.
    this.#asked = patternFill;
    const isDone = await this.#page.whenHere(makePatternFill(patternFill), (fill) => {
      const there = stillThere(this.#page, element);
      // During the wait the element may have gone, another may have been chosen, or a newer
      // pattern asked for; the drawn fill is then dropped.
      if (!there || this.#asked !== patternFill || this.#page.activeObject() !== there) return false;
      this.#page.change(there, how, () => {
        // Comes before the new fill is set, so that switching the gradient off can't paint over
        // the pattern.
        if (there.qtvStyles?.gradientChecked)
          this.#gradients.setGradient({ on: false }, { live: true }, there);
        // Members without a fill stay empty. When no filled member is found, the element itself
        // takes the pattern.
        const members = groupMembers(there).filter(isFilled);
        for (const part of members.length ? members : [there]) part.set({ fill, dirty: true });
        there.set({ dirty: true });
        // Adjusting a pattern keeps the shape's ready-made look; choosing a preset clears it.
        const keepsStyle = !chosen && there.qtvStyles?.shapeStyle;
        writeQtv(there, { patternFill, ...(keepsStyle ? {} : { shapeStyle: undefined }) });
      });
      return true;
    });
    return isDone ?? false;
  }

  /** The pattern's colour in its place. */
  removePatternFill(): void {
    const pattern = this.#page.activeObject() && patternFillOf(this.#page.activeObject());
    if (pattern) this.#styling.apply({ fill: pattern.color ?? '#000000' });
  }

  /** Adds a square filled with a ready-made pattern; false when nothing was added. */
  async addPatternShape(preset: string): Promise<boolean> {
    const chosen = PATTERN_FILLS.find(({ id }) => id === preset);
    if (!chosen || !this.#page.shownPage) return false;
    // Taken before the wait, so the place is the one that held when the square was asked for.
    const at = takeAddPoint(this.#page);
    const isAdded = await this.#page.whenHere(makePatternFill(chosen.params), (fill) => {
      // A third of the page's shorter side, but at least 60: 900 gives 300, while 150 gives 60
      // instead of 50.
      const side = Math.max(60, Math.round(shorterSide(this.#page) / 3));
      const square: SceneObject = new Rect({ width: side, height: side, strokeWidth: 0, fill });
      square.set({
        id: mongoObjectId(),
        qtvElementType: 'shape',
        qtvName: chosen.name,
        qtvStyles: { patternFill: { ...chosen.params } },
      });
      placeNew(this.#page, square, at);
      return true;
    });
    return isAdded ?? false;
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return {
      patternFill: isPainted(element) ? (patternFillOf(element) ?? null) : null,
    };
  }
}

const isPainted = (element: SceneObject): boolean => {
  const fill = (
    groupMembers(element).find((member) => typeof member.fill === 'object' && member.fill) ?? element
  ).fill;
  // Goes by the fill that is there, not by the stored settings. `source` tells a pattern from
  // other fill objects, and null has to be ruled out first because its `typeof` is "object" too
  // and `in` would throw on it.
  return typeof fill === 'object' && fill !== null && 'source' in fill;
};
