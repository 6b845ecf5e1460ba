import type { SceneObject, TextPathOption } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { numeric, oneOf } from '@vantelle/design-format';

export const PATH_SHAPES = ['circle', 'wave', 'custom'] as const;
export const PATH_ALIGNS = ['baseline', 'center', 'ascender', 'descender'] as const;

/** The line that a text runs along, or would. */
export interface TextPathModel {
  on: boolean;
  shape: (typeof PATH_SHAPES)[number];
  /** Of a circle, in per cent of the page's width. */
  radius: number;
  /** How much longer a wave is than the text, and how high; both in per cent of the text's length. */
  waveWidth: number;
  waveHeight: number;
  /** The line of the letters that sits on the path. */
  align: (typeof PATH_ALIGNS)[number];
  /** How far along the path the text begins, in pixels. */
  startOffset: number;
  side: 'left' | 'right';
  /** Start, middle and end of a free line, from the text's middle: six numbers. */
  anchors: readonly number[] | null;
}

type PathText = FabricText & { pathAlign?: string; pathStartOffset?: number; pathSide?: string };

/** Less than all six numbers make no line. */
export const anchorsOf = (value: unknown): readonly number[] | null =>
  Array.isArray(value) && value.length === 6 && value.every((one) => Number.isFinite(one)) ? value : null;

/** How a text runs along a path; null for a text that can't. */
export function readTextPath(element: SceneObject): TextPathModel | null {
  if (element.type !== 'textPath' && element.type !== 'textbox') return null;
  const text = element as PathText & SceneObject;
  const styles = text.qtvStyles ?? {};
  const isOnPath = text.type === 'textPath';
  return {
    on: isOnPath,
    shape: oneOf(text.qtvTextPathType, PATH_SHAPES, 'circle'),
    radius: numeric(styles.pathRadius) ?? 20,
    waveWidth: numeric(styles.pathWidthRadius) ?? 0,
    waveHeight: numeric(styles.pathHeightRadius) ?? 10,
    // A plain text has the scene library's default there.
    align: oneOf(isOnPath && text.pathAlign, PATH_ALIGNS, oneOf(styles.pathAlign, PATH_ALIGNS, 'center')),
    startOffset: numeric(text.pathStartOffset) ?? 0,
    side: text.pathSide === 'right' ? 'right' : 'left',
    anchors: anchorsOf(styles.pathAnchors),
  };
}

/** What the engine makes the path from. `length` is that of the text on one line. */
export const pathOptions = (path: TextPathModel, length: number): TextPathOption => ({
  type: path.shape,
  pathAlign: path.align,
  pathRadius: path.radius,
  pathWidthRadius: path.waveWidth,
  pathHeightRadius: path.waveHeight,
  widthOfTextPath: length,
  heightOfTextPath: length,
  ...(path.anchors && { pathAnchors: [...path.anchors] }),
});

/** The path as the looks record keeps it. */
export const storedPath = (path: TextPathModel, length: number): Record<string, unknown> => ({
  pathRadius: path.radius,
  pathAlign: path.align,
  pathWidthRadius: path.waveWidth,
  pathHeightRadius: path.waveHeight,
  widthOfTextPath: length,
  heightOfTextPath: length,
  pathAnchors: path.anchors ? [...path.anchors] : undefined,
});
