import { sizeOf, type Picture } from './graphics.ts';
import { paper } from './shapes.ts';

/** A screen that is off. */
export const OFF: readonly number[] = [0.04, 0.04, 0.04];
const WHITE: readonly number[] = [1, 1, 1];

const SIDE = 32;

/**
 * What a screen shows where its picture has nothing. A design with a clear ground stands on white, as on a page, unless it is
 * white itself. One that fills its box has a dark screen round it.
 */
export function screenGround(design: Picture): readonly number[] {
  const { width, height } = sizeOf(design);
  const context = paper(SIDE, SIDE);
  context.drawImage(design, 0, 0, width, height, 0, 0, SIDE, SIDE);
  const { data } = context.getImageData(0, 0, SIDE, SIDE);
  let [solid, light] = [0, 0];
  for (let at = 0; at < data.length; at += 4) {
    const opacity = data[at + 3]! / 255;
    solid += opacity;
    light += (opacity * (0.299 * data[at]! + 0.587 * data[at + 1]! + 0.114 * data[at + 2]!)) / 255;
  }
  const isClear = solid < 0.98 * SIDE * SIDE;
  return isClear && light < 0.85 * solid ? WHITE : OFF;
}
