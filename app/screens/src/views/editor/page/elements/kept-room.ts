import type { SceneObject } from '@vantelle/canvas-engine';
import { list, numberBetween, type Size } from '@vantelle/design-format';
import { writeQtv } from '../paint/painting.ts';
import { boxOf, sidesOf } from '../pixels/picture-place.ts';

/**
 * The place that a frame, a picture or a drawing was fitted into, which the next one fills anew: whoever tries several loses no
 * size. It grows with the element.
 */
export function roomOf(element: SceneObject): Size & { angle: number } {
  const { width, height, angle } = sidesOf(boxOf(element));
  const [across, down] = list(element.qtvStyles?.room).map((times) => numberBetween(times, 1, 100, 1));
  return { width: width * (across ?? 1), height: height * (down ?? 1), angle };
}

/** Notes in what place an element stands that doesn't fill it. */
export function keepRoom(element: SceneObject, { width, height }: Size): void {
  const own = sidesOf(boxOf(element));
  const room = [width / own.width, height / own.height];
  writeQtv(element, { room: room.some((times) => times > 1.001) ? room : undefined });
}
