import type { SceneObject, ShadowLayer } from '@vantelle/canvas-engine';
import { hasPixels, Pattern } from '@vantelle/canvas-engine/scene';
import type { BridgeGroup } from '../bridge-groups.ts';
import { stillThere } from './pictures.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { readEffects } from '../effects-model.ts';
import {
  borderList,
  borderOf,
  shadowList,
  shadowOf,
  type BorderId,
  type ShadowId,
} from '../effect-presets.ts';

/** Ready-made borders and shadows, and outlines painted with a picture. */
export interface Outlining {
  /** The border that the chosen element has; null for one of its own. */
  borderPreset(): BorderId | 'none' | null;
  setBorderPreset(id: BorderId | 'none', colour: string, commit?: boolean): void;
  shadowPreset(): ShadowId | 'none' | null;
  setShadowPreset(id: ShadowId | 'none', colour?: string, commit?: boolean): void;
  /** Paints the outline with a picture; without one it gets its colour back. */
  setStrokePattern(url: string | null): Promise<void>;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Outlining {}
}

/** What the lists of strokes and shadows bring to the bridge and to the model; without them there are no presets. */
interface EffectSetters {
  setShadows?(shadows: ShadowLayer[], commit?: boolean): void;
}
interface Effects {
  shadow: { on: boolean };
  shadows: ShadowLayer[];
}

const effectsOf = (bridge: CanvasBridge): Effects | undefined =>
  (bridge.selection() as { effects?: Effects } | null)?.effects;

const loadPattern = async (source: string): Promise<Pattern | null> => {
  const record = { type: 'pattern', source, repeat: 'repeat', crossOrigin: 'anonymous' } as const;
  const pattern = await Pattern.fromObject(record);
  return hasPixels(pattern.source as HTMLImageElement) ? pattern : null;
};

/** Paints an outline with a repeated picture, below the fill. */
function paintOutline(bridge: CanvasBridge, element: SceneObject, pattern: Pattern): void {
  const strokeWidth = Number(element.qtvStyles?.strokeValue) || element.strokeWidth || 4;
  bridge.writeQtv(element, { strokeChecked: true, strokeValue: strokeWidth });
  element.set({
    stroke: pattern,
    strokeWidth,
    paintFirst: 'stroke',
    dirty: true,
    strokeLineJoin: bridge.isText(element) ? 'round' : 'miter',
  });
  bridge.canvas!.fire('qtv_after_object_update_stroke', {});
}

function presetOf(element: SceneObject): BorderId | 'none' | null {
  const { stroke, strokes } = readEffects(element);
  return stroke?.on === false ? 'none' : borderOf(element, strokes);
}

const operations: Outlining & ThisType<CanvasBridge> = {
  borderPreset() {
    const [preset = null, ...others] = new Set(this.eachTarget().map(presetOf));
    return others.length ? null : preset;
  },
  setBorderPreset(id, colour, commit = true) {
    const elements = this.eachTarget();
    for (const element of elements) this.setStrokes(borderList(element, id, colour), false, element);
    if (elements.length) this.afterStyleMany(elements, commit);
  },
  shadowPreset() {
    const element = this.activeObject();
    const effects = effectsOf(this);
    if (!element || !effects) return null;
    return effects.shadow.on ? shadowOf(element, effects.shadows) : 'none';
  },
  setShadowPreset(id, colour, commit = true) {
    const element = this.activeObject();
    if (element) (this as EffectSetters).setShadows?.(shadowList(element, id, colour), commit);
  },
  async setStrokePattern(url) {
    const element = this.activeObject();
    if (!element || element.type === 'line') return;
    if (url === null) {
      const { strokeChecked, strokeColor = '#000000' } = element.qtvStyles ?? {};
      element.set({ stroke: strokeChecked ? strokeColor : null, dirty: true });
      this.afterStyle(element);
      return;
    }
    await this.whenHere(loadPattern(url), (pattern) => {
      const there = stillThere(this, element);
      if (!pattern || !there) return;
      paintOutline(this, there, pattern);
      this.afterStyle(there);
    });
  },
};

export const outlining: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
