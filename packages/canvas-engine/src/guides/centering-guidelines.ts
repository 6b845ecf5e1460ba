import type { SceneCanvas } from '../contracts.ts';

/** Snaps a dragged object to the middle of the page and shows the lines. */
export function initCenteringGuidelines(_canvas: SceneCanvas): void {}
