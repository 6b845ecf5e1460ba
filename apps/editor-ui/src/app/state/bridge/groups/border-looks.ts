import type { SceneObject } from '@vantelle/canvas-engine';
import type { BridgeGroup } from '../bridge-groups.ts';
import { BORDER_DASHES, dashLine, isBorderLook, type BorderLook } from '../border-looks.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { strokeSide } from '../effect-presets.ts';
import { readEffects } from '../effects-model.ts';

/** How the outline of a shape is drawn: as one line, in dashes or in dots. */
export interface BorderLooks {
  /** `colour` is for a shape that has no outline yet. */
  setBorderLook(look: BorderLook, colour?: string): void;
  /** Null while the chosen element has no outline. */
  borderLook(): BorderLook | null;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends BorderLooks {}
}
declare module '../selection-model.ts' {
  interface SelectionModel {
    borderLook?: BorderLook | null;
  }
}

const DARK = '#222222';

function drawBorder(bridge: CanvasBridge, element: SceneObject, look: BorderLook, colour = DARK): void {
  const { stroke, strokes } = readEffects(element);
  const [first] = stroke?.on ? strokes.filter(({ enabled }) => enabled) : [];
  const side = strokeSide(element);
  const band = { color: first?.color ?? colour, opacity: first?.opacity ?? 1, enabled: true };
  const usual = first?.width ?? Math.max(1, Math.round(side * 0.02));
  // Beads that are chosen again don't grow again.
  const isHeavy = !!first && readLook(element) === 'decorative';
  const heavy = isHeavy ? first.width : Math.max(3, Math.round(first ? first.width * 1.6 : side * 0.035));
  bridge.writeQtv(element, { borderLook: look });
  // Dashes leave gaps through which a second band would show.
  const isOne = look !== 'solid' || !first;
  const bands = isOne ? [{ ...band, width: look === 'decorative' ? heavy : usual }] : strokes;
  bridge.setStrokes(bands, false, element);
  dashLine(element);
}

const operations: BorderLooks & ThisType<CanvasBridge> = {
  setBorderLook(look, colour) {
    const elements = this.eachTarget().filter((element) => readEffects(element).stroke);
    for (const element of elements) drawBorder(this, element, look, colour);
    if (elements.length) this.afterStyleMany(elements);
  },
  borderLook() {
    return this.selection()?.borderLook ?? null;
  },
};

function readLook({ qtvStyles, strokeDashArray }: SceneObject): BorderLook | null {
  if (!qtvStyles?.strokeChecked) return null;
  const { borderLook } = qtvStyles;
  if (!strokeDashArray?.length) return 'solid';
  if (strokeDashArray[0]! >= 1) return 'dashed';
  return isBorderLook(borderLook) && BORDER_DASHES[borderLook]?.[0] === 0.01 ? borderLook : 'dotted';
}

export const borderLooks: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations),
  read: (_bridge, element) => ({ borderLook: readLook(element) }),
  merge(_bridge, model, members) {
    const [look = null, ...others] = new Set(members.map(readLook));
    model.borderLook = others.length ? null : look;
  },
};
