import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { hasPixels, Pattern } from '@vantelle/canvas-engine/scene';
import { stillThere } from './pictures.ts';
import { CanvasBridge } from '../canvas-bridge.ts';
import { ElementEffects } from './effects.ts';
import { readEffects } from '../effects-model.ts';
import {
  borderList,
  borderOf,
  shadowList,
  shadowOf,
  type BorderId,
  type ShadowId,
} from '../effect-presets.ts';
import { writeQtv } from '../painting.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

const loadPattern = async (source: string): Promise<Pattern | null> => {
  const record = { type: 'pattern', source, repeat: 'repeat', crossOrigin: 'anonymous' } as const;
  const pattern = await Pattern.fromObject(record);
  return hasPixels(pattern.source as HTMLImageElement) ? pattern : null;
};

/** Paints an outline with a repeated picture, below the fill. */
function paintOutline(page: CanvasBridge, element: SceneObject, pattern: Pattern): void {
  const strokeWidth = Number(element.qtvStyles?.strokeValue) || element.strokeWidth || 4;
  writeQtv(element, { strokeChecked: true, strokeValue: strokeWidth });
  element.set({
    stroke: pattern,
    strokeWidth,
    paintFirst: 'stroke',
    dirty: true,
    strokeLineJoin: page.isText(element) ? 'round' : 'miter',
  });
  page.canvas!.fire('qtv_after_object_update_stroke', {});
}

function presetOf(element: SceneObject): BorderId | 'none' | null {
  const { stroke, strokes } = readEffects(element);
  return stroke?.on === false ? 'none' : borderOf(element, strokes);
}

/** Ready-made borders and shadows, and outlines painted with a picture. */
@Injectable({ providedIn: 'root' })
export class Outlines {
  readonly #page = inject(CanvasBridge);
  readonly #elementEffects = inject(ElementEffects);

  /** The border that the chosen element has; null for one of its own. */
  borderPreset(): BorderId | 'none' | null {
    const [preset = null, ...others] = new Set(this.#page.eachTarget().map(presetOf));
    return others.length ? null : preset;
  }

  setBorderPreset(id: BorderId | 'none', colour: string, how?: Ending): void {
    this.#page.change(this.#page.eachTarget(), how, (element) =>
      this.#elementEffects.setStrokes(borderList(element, id, colour), { live: true }, element),
    );
  }

  shadowPreset(): ShadowId | 'none' | null {
    const element = this.#page.activeObject();
    const effects = this.#page.selection()?.effects;
    if (!element || !effects) return null;
    return effects.shadow.on ? shadowOf(element, effects.shadows) : 'none';
  }

  setShadowPreset(id: ShadowId | 'none', colour?: string, how?: Ending): void {
    const element = this.#page.activeObject();
    if (element) this.#elementEffects.setShadows(shadowList(element, id, colour), how);
  }

  /** Paints the outline with a picture; without one it gets its colour back. */
  async setStrokePattern(url: string | null): Promise<void> {
    const element = this.#page.activeObject();
    if (!element || element.type === 'line') return;
    if (url === null) {
      this.#page.change(element, () => {
        const { strokeChecked, strokeColor = '#000000' } = element.qtvStyles ?? {};
        element.set({ stroke: strokeChecked ? strokeColor : null, dirty: true });
      });
      return;
    }
    await this.#page.whenHere(loadPattern(url), (pattern) => {
      const there = stillThere(this.#page, element);
      if (!pattern || !there) return;
      this.#page.change(there, () => paintOutline(this.#page, there, pattern));
    });
  }
}
