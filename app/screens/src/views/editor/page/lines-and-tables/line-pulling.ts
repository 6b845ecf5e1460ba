import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { controlsUtils, type TransformActionHandler, util } from '@vantelle/canvas-engine/scene';
import { lineArtOf, redrawLineArt } from '../elements/line-art-element.ts';

/** How far from level or upright an end may be for the line to lie just so, in screen pixels. */
const NEAR = 5;

/** What a line is turned by while Shift is held down, in degrees. */
const STEP = 15;

/** A straight line has no other handles than its ends. */
const isStraight = (element: SceneObject): boolean =>
  (element.type === 'line' || lineArtOf(element)?.body === 'straight') && !element.isControlVisible('tl');

/** The turn of a line from one end to the other, in degrees. */
function turnOf(x: number, y: number, isStepped: boolean, near: number): number {
  const turn = util.radiansToDegrees(Math.atan2(y, x));
  if (isStepped) return Math.round(turn / STEP) * STEP;
  return Math.min(Math.abs(x), Math.abs(y)) < near ? Math.round(turn / 90) * 90 : turn;
}

/** Takes one end of a line to the pointer, whichever way that is; the other end stays where it is. */
const pull: TransformActionHandler = (event, { target, corner }, x, y) => {
  const element = target as SceneObject;
  const isStart = corner === 'ml';
  const other = isStart ? 'right' : 'left';
  const still = element.getPositionByOrigin(other, 'center');
  const across = x - still.x;
  const down = y - still.y;
  const turn = turnOf(across, down, event.shiftKey, NEAR / (element.canvas?.getZoom() ?? 1));
  const growth = Math.hypot(across, down) - element.getScaledWidth();
  element.set({
    scaleX: Math.max(1, element.width * element.scaleX + growth) / element.width,
    angle: (turn + (isStart ? 540 : 360)) % 360,
  });
  redrawLineArt(element);
  element.setPositionByOrigin(still, other, 'center');
  return true;
};

/** Lets the ends of straight lines and arrows be taken anywhere. */
export function letLinesBePulled(canvas: SceneCanvas): void {
  canvas.on('before:transform', ({ transform }) => {
    if (!['ml', 'mr'].includes(transform.corner) || !isStraight(transform.target as SceneObject)) return;
    transform.actionHandler = controlsUtils.wrapWithFireEvent('rotating', pull);
  });
}
