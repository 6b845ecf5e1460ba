import type { IText } from '@vantelle/canvas-engine/scene';
import type { CanvasBridge } from '../page/canvas-bridge.ts';
import { Placing } from '../page/operations/placing.ts';
import { Choosing } from '../page/operations/choosing.ts';

/** What Escape ends on the board: the first that answers true has taken it. Open layers of the window and the tool in hand come before all of them. */
const ESCAPES: readonly ((bridge: CanvasBridge) => boolean)[] = [
  (bridge) => bridge.use(Placing).cancelDrag(),
  (bridge) => endTyping(bridge),
  (bridge) => bridge.escape(),
  (bridge) => letGo(bridge),
];

/** The text stays chosen, so that its font or colour can be changed next. */
function endTyping(bridge: CanvasBridge): boolean {
  if (!bridge.isEditingText()) return false;
  (bridge.activeObject() as IText).exitEditing();
  return true;
}

function letGo(bridge: CanvasBridge): boolean {
  if (bridge.activeObject() === null) return false;
  bridge.use(Choosing).deselect();
  return true;
}

/** Ends the one thing that Escape ends now; false when there is none. */
export const takeEscape = (bridge: CanvasBridge): boolean => ESCAPES.some((take) => take(bridge));
