import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import type { SceneRecord } from '@vantelle/canvas-engine/canvas-helper';
import { holding } from '@vantelle/canvas-engine/scene';
import type { PixelSize } from '../../../services/open-work/page-edits.ts';
import { snapshotOf } from './snapshot.ts';

const LIST = '"objects":[';

/** A page with only these elements, as a step keeps it: what stands before them, they themselves, and the rest. */
function partsWith(canvas: SceneCanvas, elements: readonly SceneObject[], size: PixelSize): string[] {
  const scene = holding(canvas, { _objects: elements }, () => canvas.toObject()) as SceneRecord;
  const bare = snapshotOf({ ...scene, objects: [] }, size);
  const start = bare.indexOf(LIST) + LIST.length;
  const whole = snapshotOf(scene, size);
  const end = bare.length - start;
  return [whole.slice(0, start), whole.slice(start, -end), whole.slice(-end)];
}

/**
 * The snapshot of a page on which nothing has happened since the last one but that these elements came on top of all: the
 * others needn't be written again. Null when that isn't so.
 */
export function snapshotWith(
  last: string | null,
  canvas: SceneCanvas,
  added: readonly SceneObject[],
  size: PixelSize,
): string | null {
  const stack = canvas.getObjects().filter(({ excludeFromExport }) => !excludeFromExport);
  const isOnTop = added.every((element, index) => element === stack[stack.length - added.length + index]);
  if (!last || !added.length || !isOnTop) return null;
  const [start, elements, end] = partsWith(canvas, added, size) as [string, string, string];
  if (!last.startsWith(start) || !last.endsWith(end)) return null;
  const before = last.slice(0, -end.length);
  return `${before}${before.length > start.length ? ',' : ''}${elements}${end}`;
}
