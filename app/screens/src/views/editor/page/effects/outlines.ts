import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { hasPixels, Pattern } from '@vantelle/canvas-engine/scene';
import type { PagePart } from '../page-part.ts';
import { OpenPage, stillThere } from '../open-page.ts';
import type { SelectionModel } from '../elements/selection-model.ts';
import { ElementEffects } from './element-effects.ts';
import { outline } from '../paint/effect-painting.ts';
import { readEffects } from '../paint/effects-model.ts';
import {
  borderList,
  borderOf,
  shadowList,
  shadowOf,
  type BorderId,
  type ShadowId,
} from '../paint/effect-presets.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

const loadPattern = async (source: string): Promise<Pattern | null> => {
  const record = { type: 'pattern', source, repeat: 'repeat', crossOrigin: 'anonymous' } as const;
  const pattern = await Pattern.fromObject(record);
  return hasPixels(pattern.source as HTMLImageElement) ? pattern : null;
};

/** Paints an outline with a repeated picture, below the fill. */
function paintOutline(page: OpenPage, element: SceneObject, pattern: Pattern): void {
  const [own, ...below] = readEffects(element).strokes;
  if (!own) return;
  page.use(ElementEffects).setStrokes([{ ...own, enabled: true }, ...below], { live: true }, element);
  element.set({ stroke: pattern });
}

function presetOf(element: SceneObject): BorderId | 'none' | null {
  const { strokes } = readEffects(element);
  return strokes[0]?.enabled === false ? 'none' : borderOf(element, strokes);
}

/** Ready-made borders and shadows, and outlines painted with a picture. */
@Injectable({ providedIn: 'root' })
export class Outlines implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #elementEffects = inject(ElementEffects);

  /** The border that the chosen element has, whatever it shows for trying; null for one of its own. */
  borderPreset(): BorderId | 'none' | null {
    return this.#page.selection()?.border ?? null;
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { border: presetOf(element) };
  }

  merge(model: SelectionModel, members: readonly SceneObject[]): void {
    const [border = null, ...others] = new Set(members.map(presetOf));
    model.border = others.length ? null : border;
  }

  setBorderPreset(id: BorderId | 'none', colour: string, how?: Ending): void {
    this.#page.change(this.#page.chosen(), how, (element) =>
      this.#elementEffects.setStrokes(borderList(element, id, colour), { live: true }, element),
    );
  }

  shadowPreset(): ShadowId | 'none' | null {
    const element = this.#page.activeObject();
    const effects = this.#page.selection()?.effects;
    if (!element || !effects) return null;
    return effects.shadows[0]!.enabled ? shadowOf(element, effects.shadows) : 'none';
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
      return this.#page.change(element, () => {
        outline(element);
        element.set({ dirty: true });
      });
    }
    await this.#page.whenHere(loadPattern(url), (pattern) => {
      const there = stillThere(this.#page, element);
      if (!pattern || !there) return;
      this.#page.change(there, () => paintOutline(this.#page, there, pattern));
    });
  }
}
