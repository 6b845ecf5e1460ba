import type { Size } from './print.ts';
import type { DesignDocument, Grid, Page, PrintSize } from './types.ts';

/** The web shop's file server, where its relative addresses lead. */
export const QUORRIN_CDN = 'https://cdn.quorrin.com';

/** The rule that gave a canvas its size. */
export type CanvasSizeSource = 'canvas_width' | 'backgroundImage' | 'physical' | 'elementBounds';

export type CanvasSize = Size & { source: CanvasSizeSource };

/** Turns a design of the web shop into a document; `sizeSource` is for the caller, never stored. */
export function normaliseQuorrinDesign(
  _design: unknown,
  _fallbackName = 'Untitled',
): DesignDocument & { sizeSource: CanvasSizeSource } {
  throw new Error('not written yet');
}

/** The canvas size by the first rule that the design has facts for. */
export function resolveCanvasSize(_design: unknown, _pages: readonly Page[]): CanvasSize {
  throw new Error('not written yet');
}

/** The physical size that the shop recorded, if any. */
export function resolvePrintSize(_design: unknown): PrintSize | undefined {
  throw new Error('not written yet');
}

/** The shop's guide lines in canvas pixels. */
export function gridToCanvas(_design: unknown, _canvasWidth: number, _canvasHeight: number): Grid {
  throw new Error('not written yet');
}

/** The absolute address of the shop's soundtrack, if any. */
export function musicUrl(_music: unknown): string | undefined {
  throw new Error('not written yet');
}
