import type { SceneObject } from '@vantelle/canvas-engine';
import { type Restore, rewrite } from './own-writers.ts';

const SAME_IN_CSS = [
  'multiply',
  'screen',
  'overlay',
  'darken',
  'lighten',
  'color-dodge',
  'color-burn',
  'hard-light',
  'soft-light',
  'difference',
  'exclusion',
  'hue',
  'saturation',
  'color',
  'luminosity',
];

/** The canvas's blend modes that SVG readers know, with the names that these use. */
export const CSS_BLEND: ReadonlyMap<string, string> = new Map([
  ...SAME_IN_CSS.map((mode) => [mode, mode] as const),
  ['lighter', 'plus-lighter'],
]);

/** Lets objects blend with what lies below them in the SVG too. */
export const writeBlendModes = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object.visible && CSS_BLEND.has(object.globalCompositeOperation))
    .map((object) => {
      const mode = CSS_BLEND.get(object.globalCompositeOperation);
      return rewrite(object, (write) => `<g style="mix-blend-mode:${mode}">${write()}</g>\n`);
    });

/**
 * Lets each part of a blended object blend by itself, as on the canvas, where its shadow darkens it too. A printed
 * document can't add light to what lies below; "screen" comes nearest.
 */
export function blendParts(root: SVGSVGElement): void {
  for (const group of root.querySelectorAll<SVGElement>('g[style^="mix-blend-mode"]')) {
    const { mixBlendMode } = group.style;
    group.removeAttribute('style');
    for (const { style } of group.children as HTMLCollectionOf<SVGElement>)
      style.mixBlendMode = mixBlendMode === 'plus-lighter' ? 'screen' : mixBlendMode;
  }
}
