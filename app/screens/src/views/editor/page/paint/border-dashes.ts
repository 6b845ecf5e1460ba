import type { SceneObject } from '@vantelle/canvas-engine';

/** How an outline is drawn, by its dashes: those from 1 up are in widths of the line, the others are dots. */
export const BORDER_DASHES = {
  solid: null,
  dashed: [3, 2],
  dotted: [0.01, 2],
  decorative: [0.01, 1.9],
} as const;

export type BorderLook = keyof typeof BORDER_DASHES;

export const isBorderLook = (look: unknown): look is BorderLook =>
  typeof look === 'string' && Object.hasOwn(BORDER_DASHES, look);

/** The dashes of a line with this width. */
export function dashesOf(look: BorderLook, width: number): number[] | null {
  const [dash, gap] = BORDER_DASHES[look] ?? [];
  if (!dash || !gap) return null;
  return [dash < 1 ? dash : dash * width, gap * width];
}

/** Measures the dashes of an element's outline by its width; one that never got a look keeps what it has. */
export function dashLine(element: SceneObject): void {
  const look = element.qtvStyles?.borderLook;
  if (!isBorderLook(look)) return;
  element.set({
    strokeDashArray: dashesOf(look, element.strokeWidth || 1),
    strokeLineCap: look === 'dotted' || look === 'decorative' ? 'round' : 'butt',
  });
}
