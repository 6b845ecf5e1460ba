import { shadowFields, strokeFields, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { record } from '@vantelle/design-format';
import { hex } from '../../../../controls/colour/colour.ts';
import { castShadow, outline } from '../paint/effect-painting.ts';
import { readEffects, type Effects } from '../paint/effects-model.ts';
import { writeQtv } from '../paint/painting.ts';
import { isEffect, lookParts, type LookParts } from './text-look-parts.ts';
import type { EffectId } from './text-looks.table.ts';

/** What a look has made of a text, as it reads right after that. */
export interface Made {
  strokes: number;
  shadows: number;
  glow: boolean;
  sig: { strokes: string; shadows: string; glow: string };
}

/** The ready-made look that a text wears. */
export const appliedTo = ({ qtvStyles }: SceneObject): (AppliedEffect & { id: EffectId }) | null => {
  const { id, amount, colour } = record(qtvStyles?.fxPreset);
  return typeof id === 'string' && isEffect(id)
    ? { id, amount: typeof amount === 'number' ? amount : 50, colour: hex(colour) }
    : null;
};

export const madeOf = ({ qtvStyles }: SceneObject): Made | null =>
  (qtvStyles?.fxMade as Made | undefined) ?? null;

export const signature = (
  { strokes, shadows, glow }: Effects,
  made: Pick<Made, 'strokes' | 'shadows'>,
): Made['sig'] => ({
  strokes: JSON.stringify(strokes.slice(0, made.strokes)),
  shadows: JSON.stringify(shadows.slice(0, made.shadows)),
  glow: JSON.stringify({ on: glow.on, color: glow.color, size: glow.size, opacity: glow.opacity }),
});

/** Whether the layers that a look has made are still as it made them. */
function isAsMade(effects: Effects, made: Made): boolean {
  const { strokes, shadows, glow } = signature(effects, made);
  const { sig } = made;
  return strokes === sig.strokes && shadows === sig.shadows && (!made.glow || glow === sig.glow);
}

function fitStrokes(text: SceneObject, strokes: Effects['strokes'], fitting: LookParts['strokes']): void {
  const [first, ...more] = strokes.map((one, at) => ({ ...one, width: fitting[at]?.width ?? one.width }));
  writeQtv(text, strokeFields(first!, more));
  outline(text, text.stroke);
}

function fitShadows(text: SceneObject, shadows: Effects['shadows'], fitting: LookParts['shadows']): void {
  const [first, ...more] = shadows.map((one, at) => {
    const { x, y, blur } = fitting[at] ?? one;
    return { ...one, x, y, blur };
  });
  writeQtv(text, shadowFields(first!, more));
  castShadow(text);
}

/** Makes a text's look as large as its letters are now, in the colours that it has. One that the person has changed stays. */
export function fitLook(text: FabricText & SceneObject): void {
  const look = appliedTo(text);
  const made = madeOf(text);
  const effects = readEffects(text);
  if (!look || !made || !isAsMade(effects, made)) return;
  // Only its lengths are used.
  const colours = { base: '#000000', ink: '#000000' };
  const parts = lookParts(look.id, { fontSize: text.fontSize, amount: look.amount, ...colours });
  if (made.strokes) fitStrokes(text, effects.strokes, parts.strokes);
  if (made.shadows) fitShadows(text, effects.shadows, parts.shadows);
  if (parts.glow) writeQtv(text, { glow: { ...text.qtvStyles!.glow, size: parts.glow.size } });
  writeQtv(text, { fxMade: { ...made, sig: signature(readEffects(text), made) } });
  text.set({ dirty: true });
}

/** The ready-made look that a text has. */
export interface AppliedEffect {
  id: string;
  amount: number;
  /** The colour that was chosen for it; null for the look's own. */
  colour: string | null;
}
