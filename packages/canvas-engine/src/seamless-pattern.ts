import type { SceneCanvas } from './contracts.ts';

/** Shows how the page joins itself when it is repeated edge to edge. */
export function initSeamlessPattern(_canvas: SceneCanvas): void {}
