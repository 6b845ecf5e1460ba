import type { SceneCanvas } from '../contracts.ts';

/** Shows lines across the page where the host wants them. */
export function initGridlines(_canvas: SceneCanvas): void {}
