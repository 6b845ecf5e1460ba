import type { SceneCanvas } from './contracts.ts';

export function keepLayersWhileDragging(_canvas: SceneCanvas): void {}
