/*
 * Changes how outlines are drawn and tells which look an element has now. A change goes through
 * the page for the chosen elements, rewrites their outline bands and then sets the dashes. Reading
 * goes the other way: the look is worked out from the dash array on the element, and the stored
 * name only tells dotted looks apart.
 */
import { inject, Injectable } from '@angular/core';
import { isOutlined, type SceneObject } from '@vantelle/canvas-engine';
import type { PagePart } from '../page-part.ts';
import { BORDER_DASHES, dashLine, isBorderLook, type BorderLook } from '../paint/border-dashes.ts';
import { OpenPage } from '../open-page.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { ElementEffects } from './element-effects.ts';
import { strokeSide } from '../paint/effect-presets.ts';
import { readEffects } from '../paint/effects-model.ts';
import { writeQtv } from '../paint/painting.ts';

const DARK = '#222222';

function drawBorder(page: OpenPage, element: SceneObject, look: BorderLook, colour = DARK): void {
  const { strokes } = readEffects(element);
  // When the first outline is switched off, the element counts as having none, even if later bands
  // are on.
  const [first] = strokes[0]?.enabled ? strokes.filter(({ enabled }) => enabled) : [];
  const side = strokeSide(element);
  const band = { color: first?.color ?? colour, opacity: first?.opacity ?? 1, enabled: true };
  const usual = first?.width ?? Math.max(1, Math.round(side * 0.02));
  // Beads that are chosen again don't grow again.
  const isHeavy = !!first && readLook(element) === 'decorative';
  // A side of 200 without an outline gets beads of 7; an outline of 5 grows to 8 and then stays at
  // 8. The old look has to be read before the next line overwrites it.
  const heavy = isHeavy ? first.width : Math.max(3, Math.round(first ? first.width * 1.6 : side * 0.035));
  writeQtv(element, { borderLook: look });
  // Dashes leave gaps through which a second band would show.
  const isOne = look !== 'solid' || !first;
  // Solid on an existing outline keeps all its bands; any other case leaves a single one.
  const bands = isOne ? [{ ...band, width: look === 'decorative' ? heavy : usual }] : strokes;
  page.use(ElementEffects).setStrokes(bands, { live: true }, element);
  dashLine(element);
}

/** How the outline of a shape is drawn: as one line, in dashes or in dots. */
@Injectable({ providedIn: 'root' })
export class BorderLooks implements PagePart {
  readonly #page = inject(OpenPage);

  /** `colour` is for a shape that has no outline yet. */
  setBorderLook(look: BorderLook, colour?: string): void {
    // A switched-off outline still counts here; elements whose looks hold no outline at all are
    // passed over.
    const elements = this.#page.chosen().filter((element) => readEffects(element).strokes.length);
    this.#page.change(elements, (element) => drawBorder(this.#page, element, look, colour));
  }

  /** Null while the chosen element has no outline. */
  borderLook(): BorderLook | null {
    return this.#page.selection()?.borderLook ?? null;
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { borderLook: readLook(element) };
  }

  merge(model: SelectionModel, members: readonly SceneObject[]): void {
    // Differing looks give null, as does a mix of outlined elements and ones without an outline.
    const [look = null, ...others] = new Set(members.map(readLook));
    model.borderLook = others.length ? null : look;
  }
}

function readLook(element: SceneObject): BorderLook | null {
  if (!isOutlined(element)) return null;
  const { strokeDashArray } = element;
  const { borderLook } = element.qtvStyles!;
  if (!strokeDashArray?.length) return 'solid';
  if (strokeDashArray[0]! >= 1) return 'dashed';
  // A stored look counts only if its own pattern starts with a dot; otherwise the dash array wins
  // and it is plain dotted.
  return isBorderLook(borderLook) && BORDER_DASHES[borderLook]?.[0] === 0.01 ? borderLook : 'dotted';
}
