import { inject, Injectable } from '@angular/core';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { text as textOr } from '@vantelle/design-format';
import { hex } from '../../../../controls/colour/colour.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { chosenText } from './chosen-text.ts';
import { Gradients } from '../effects/gradients.ts';
import { ElementEffects } from '../effects/element-effects.ts';
import { appliedTo, madeOf, signature, type AppliedEffect } from '../letters/applied-look.ts';
import { readEffects } from '../paint/effects-model.ts';
import { isEffect, lookParts, presetInk, type LookParts } from '../letters/text-look-parts.ts';
import { writeQtv } from '../paint/painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/** A layer of looks that people add themselves. */
export type OwnEffect = 'stroke' | 'shadow' | 'glow';

const USUAL_SIZE = 40;

/** The fill that a look has taken the place of, as long as the look's own is still there. */
const fillBefore = ({ qtvStyles, fill }: SceneObject): string =>
  qtvStyles?.fxFillSet && qtvStyles.fxFillSet === fill ? textOr(qtvStyles.fxFillBefore) : '';

/**
 * The colour that a text's own look is to have. The pale one that it gave the letters stands among the page's colours: who
 * chooses that means the look as it is, which would grow paler each time.
 */
function chosenInk(text: SceneObject, { id, colour }: Pick<AppliedEffect, 'id' | 'colour'>): string | null {
  const look = appliedTo(text);
  const isOwnFill = colour !== null && fillBefore(text) !== '' && hex(text.fill) === hex(colour);
  return isOwnFill && look?.id === id ? look.colour : colour;
}

/** The colour that the letters have without a look; of a gradient its first one. */
function baseOf(text: SceneObject): string {
  const before = fillBefore(text);
  const { gradient } = readEffects(text);
  const isGradient = gradient?.on || (before && text.qtvStyles?.fxGradient);
  return hex(isGradient ? gradient!.stops[0]!.color : before || text.fill) ?? '#000000';
}

/** Gives the letters the look's fill, or back the one that a look had replaced; a gradient steps aside for it. */
function setFill(page: OpenPage, text: SceneObject, fill: string | null): void {
  const before = fillBefore(text);
  const hadGradient = text.qtvStyles?.fxGradient === true;
  if (fill) {
    const isGradient = readEffects(text).gradient?.on === true;
    if (isGradient) page.use(Gradients).setGradient({ on: false }, { live: true }, text);
    const fxFillBefore = before || String(text.fill);
    text.set({ fill, dirty: true });
    writeQtv(text, {
      fxFillBefore,
      fxFillSet: fill,
      fxGradient: isGradient || (!!before && hadGradient),
    });
    return;
  }
  if (before) text.set({ fill: before, dirty: true });
  writeQtv(text, { fxFillBefore: null, fxFillSet: null, fxGradient: undefined });
  if (before && hadGradient) page.use(Gradients).setGradient({ on: true }, { live: true }, text);
}

/** The look's layers, with those below them that the person added. */
function withOwn(text: SceneObject, parts: LookParts): LookParts {
  const made = madeOf(text);
  if (!made) return parts;
  const { strokes, shadows, glow } = readEffects(text);
  const keepsGlow = !parts.glow && !made.glow && glow.on;
  return {
    ...parts,
    strokes: [...parts.strokes, ...strokes.slice(made.strokes)],
    shadows: [...parts.shadows, ...shadows.slice(made.shadows)],
    glow: keepsGlow ? glow : parts.glow,
  };
}

function setLayers(page: OpenPage, text: SceneObject, { strokes, shadows, glow }: LookParts): void {
  page.use(ElementEffects).setStrokes(strokes, { live: true }, text);
  page.use(ElementEffects).setShadows(shadows, { live: true }, text);
  const light = glow ?? { color: '#ffffff', size: 0 };
  page.use(ElementEffects).setGlow({ opacity: 1, ...light, on: glow !== null }, { live: true }, text);
}

const isSeen = ({
  enabled,
  opacity,
  width = 1,
}: {
  enabled: boolean;
  opacity: number;
  width?: number;
}): boolean => enabled && opacity > 0 && width > 0;

/** Ready-made looks of letters. */
@Injectable({ providedIn: 'root' })
export class TextLooks implements PagePart {
  readonly #page = inject(OpenPage);

  /** Gives the chosen text a look in place of the one before. The same look anew keeps what was added to it. */
  applyEffectPreset(id: string, amount = 50, wanted: string | null = null, how?: Ending): void {
    const text = chosenText(this.#page);
    if (!text || !isEffect(id)) return;
    this.#page.change(text, how, () => {
      const colour = chosenInk(text, { id, colour: wanted });
      const base = baseOf(text);
      const ink = colour ?? presetInk(id, base) ?? base;
      const parts = lookParts(id, { fontSize: text.fontSize || USUAL_SIZE, amount, base, ink });
      const isSame = id !== 'none' && appliedTo(text)?.id === id;
      const all = isSame ? withOwn(text, parts) : parts;
      setFill(this.#page, text, parts.fill);
      setLayers(this.#page, text, all);
      const made = {
        strokes: parts.strokes.length,
        shadows: parts.shadows.length,
        glow: parts.glow !== null,
      };
      writeQtv(text, {
        fxPreset: id === 'none' ? null : { id, amount, colour },
        fxMade: id === 'none' ? null : { ...made, sig: signature(readEffects(text), made) },
      });
    });
  }

  appliedEffect(): AppliedEffect | null {
    const text = chosenText(this.#page);
    return text && appliedTo(text);
  }

  /** What the person added or changed beyond the look: another one would replace it. */
  ownEffects(): OwnEffect[] {
    const text = chosenText(this.#page);
    if (!text) return [];
    const now = readEffects(text);
    const made = madeOf(text);
    const { strokes = 0, shadows = 0 } = made ?? {};
    const sig = signature(now, { strokes, shadows });
    const isOwn: Record<OwnEffect, boolean> = {
      stroke: now.strokes.slice(strokes).some(isSeen) || (!!made && sig.strokes !== made.sig.strokes),
      shadow: now.shadows.slice(shadows).some(isSeen) || (!!made && sig.shadows !== made.sig.shadows),
      glow: now.glow.on && (!made?.glow || sig.glow !== made.sig.glow),
    };
    return (['stroke', 'shadow', 'glow'] as const).filter((kind) => isOwn[kind]);
  }

  read(element: SceneObject): Partial<SelectionModel> {
    const look = isText(element) && appliedTo(element);
    if (!look) return { textEffect: null };
    const own = presetInk(look.id, baseOf(element));
    return { textEffect: { ...look, ink: own && (look.colour ?? own) } };
  }
}
