import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { hex } from '../../../../controls/colour/colour.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { ElementEffects } from '../effects/element-effects.ts';
import { Gradients } from '../effects/gradients.ts';
import { PatternFills } from './pattern-fills.ts';
import { strokeSide } from '../paint/effect-presets.ts';
import { partsOf } from '../paint/element-colours.ts';
import {
  effectLook,
  isShapeEffect,
  isShapeStyle,
  ownColour,
  styleLook,
  USUAL_COLOUR,
  type LookUnits,
  type ShapeLook,
} from './shape-look-parts.ts';
import { setFillOn, writeQtv } from '../paint/painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { WornEffect } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

const sizeOf = (side: number): number => (side || 100) / 100;

/** Shadows grow with their shape; outlines of most shapes don't. */
const unitsOf = (element: SceneObject): LookUnits => ({
  stroke: sizeOf(strokeSide(element)),
  shadow: sizeOf(Math.max(element.width, element.height)),
});

function fillPlainly(page: OpenPage, element: SceneObject, colour: string): void {
  if (element.qtvStyles?.gradientChecked)
    page.use(Gradients).setGradient({ on: false }, { live: true }, element);
  setFillOn(element, colour);
}

/** Answers whether the look could be put on; drawing a pattern takes a moment in which the shape may go. */
async function wear(page: OpenPage, element: SceneObject, look: ShapeLook): Promise<boolean> {
  const { fill, strokes, shadows, opacity } = look;
  if (typeof fill === 'string') fillPlainly(page, element, fill);
  else if ('kind' in fill) {
    if (!(await page.use(PatternFills).setPatternFill(fill, { live: true }))) return false;
  } else {
    const stops = [fill.from, fill.to].map((color, index) => ({ pos: index * 100, color, opacity: 1 }));
    page
      .use(Gradients)
      .setGradient({ on: true, style: 'linear', angle: fill.angle, stops }, { live: true }, element);
  }
  writeQtv(element, { borderLook: 'solid' });
  for (const part of partsOf(element)) part.set({ strokeDashArray: null, strokeLineCap: 'butt' });
  page.use(ElementEffects).setStrokes(strokes, { live: true }, element);
  page.use(ElementEffects).setShadows(shadows, { live: true }, element);
  element.set({ opacity, dirty: true });
  return true;
}

/** Ready-made looks of shapes. Each is made from the shape's own colour, also when one follows another. */
@Injectable({ providedIn: 'root' })
export class ShapeLooks implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #elementEffects = inject(ElementEffects);

  /** Fill, outline and shadow together. */
  async applyShapeStyle(id: string, how?: Ending): Promise<void> {
    const element = this.#page.activeObject();
    if (!element || !isShapeStyle(id)) return;
    const base = ownColour(this.#page.selection());
    const names = { shapeStyle: { id, base }, shapeEffect: undefined, patternFill: undefined };
    await this.#wear(element, styleLook(id, base, unitsOf(element)), names, how);
  }

  shapeStyleOn(): string | null {
    return this.#page.selection()?.shapeStyle?.id ?? null;
  }

  /** `strength` from 0.2 to 3; 1 is the usual one. */
  async applyShapeEffect(id: string, strength = 1, how?: Ending): Promise<void> {
    const element = this.#page.activeObject();
    if (!element || !isShapeEffect(id)) return;
    const base = ownColour(this.#page.selection());
    const much = clamp(strength || 1, 0.2, 3);
    const names = {
      shapeEffect: { id, base, strength: much },
      shapeStyle: undefined,
      ...(id === 'texture' ? {} : { patternFill: undefined }),
    };
    await this.#wear(element, effectLook(id, base, much, unitsOf(element)), names, how);
  }

  /** `names`: what the element notes of its look. */
  async #wear(element: SceneObject, look: ShapeLook, names: object, how?: Ending): Promise<void> {
    await this.#page.whenHere(wear(this.#page, element, look), (isWorn) => {
      if (isWorn) this.#page.change(element, how, () => writeQtv(element, { ...names }));
    });
  }

  /** The plain colour again, without outline and shadow. */
  removeShapeEffect(): void {
    const element = this.#page.activeObject();
    if (!element || !this.#page.selection()?.shapeEffect) return;
    this.#page.change(element, () => {
      fillPlainly(this.#page, element, ownColour(this.#page.selection()));
      this.#elementEffects.setStrokes([], { live: true }, element);
      this.#elementEffects.setShadows([], { live: true }, element);
      element.set({ opacity: 1 });
      writeQtv(element, { shapeEffect: undefined, patternFill: undefined });
    });
  }

  shapeEffectOn(): WornEffect | null {
    return this.#page.selection()?.shapeEffect ?? null;
  }

  read({ qtvStyles }: SceneObject): Partial<SelectionModel> {
    return {
      shapeStyle: readLook(qtvStyles?.shapeStyle),
      shapeEffect: readLook(qtvStyles?.shapeEffect),
    };
  }
}

/** Looks stand in files of strangers: what is no record of one counts as none. */
function readLook(value: unknown): { id: string; base: string; strength: number } | null {
  const { id, base, strength } = (value ?? {}) as Record<string, unknown>;
  if (typeof id !== 'string') return null;
  return { id, base: hex(base) ?? USUAL_COLOUR, strength: Number(strength) || 1 };
}
