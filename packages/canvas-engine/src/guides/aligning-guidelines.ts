import type { SceneCanvas } from '../contracts.ts';

/** Shows where a dragged object lines up with others. */
export function initAligningGuidelines(_canvas: SceneCanvas): void {}
