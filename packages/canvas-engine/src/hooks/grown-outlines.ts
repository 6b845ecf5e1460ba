import { thickenMembers } from '../commands/copies.ts';
import type { SceneCanvas } from '../contracts.ts';
import { type CanvasEvents, Group, type Transform } from '../scene.ts';

/** How much larger the outlines have become since each pull began. */
const grown = new WeakMap<Transform, number>();

/** A corner makes everything as much larger, the sides distort. */
function grow({ target, transform }: Partial<CanvasEvents['object:scaling']>): void {
  if (!(target instanceof Group) || transform?.action !== 'scale') return;
  const times = Math.abs(target.scaleX / transform.original.scaleX);
  const more = times / (grown.get(transform) ?? 1);
  if (!(more > 0) || !Number.isFinite(more) || Math.abs(more - 1) < 1e-6) return;
  grown.set(transform, times);
  thickenMembers(target, more);
}

/** An outline keeps its width while its element is sized. Those of a group, or of several elements, grow with the whole. */
export function growOutlinesTogether(canvas: SceneCanvas): void {
  canvas.on('object:scaling', grow);
  // Guides may have sized the whole once more.
  canvas.on('object:modified', grow);
}
