import { sideOf } from '@vantelle/canvas-engine/held-side';
import { partOf } from '@vantelle/canvas-engine/template-part';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import type { SceneObject } from '@vantelle/canvas-engine';
import type { Fit } from './fit-record.ts';

/** What texts of templates knew of themselves before they kept to their places. */
interface Growing {
  least: number;
  /** In letters' sizes. */
  words?: number;
  now: number;
  breaks?: true;
  letters?: { full: number; now: number };
}

/** Sizes that a person had chosen always held. */
type FormerFit = Fit & { isChosen?: true };

/** The place that a text keeps to, also from a design that was stored by an earlier version. */
export function fitOf(element: SceneObject): Fit | undefined {
  const { fit, growing } = (element.qtvStyles ?? {}) as { fit?: FormerFit; growing?: Growing };
  if (!fit) return growing && fitOfGrowing(element as Textbox & SceneObject, growing);
  if (!fit.isChosen) return fit;
  const { isChosen: _, ...now } = fit;
  return { ...now, least: 1 };
}

function fitOfGrowing(text: Textbox & SceneObject, growing: Growing): Fit {
  const { least: width, words = Infinity, now, breaks, letters } = growing;
  const { lines = text.textLines.length } = (partOf(text) ?? {}) as { lines?: number };
  const size = letters?.now === text.fontSize ? letters.full : text.fontSize;
  const share = text.fontSize / size;
  // Smaller letters stood in the middle of their lines.
  const drop = ((1 - share) * lines * (text.getHeightOfLine(0) / share)) / 2;
  return {
    side: sideOf(text),
    size,
    width,
    words: Math.min(width, words * size),
    lines,
    ...(breaks && { isFull: breaks }),
    now: { size: text.fontSize, width: now, need: share, drop },
  };
}
