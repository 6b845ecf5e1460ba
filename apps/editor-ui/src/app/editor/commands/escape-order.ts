import { BRIDGE_GROUPS } from '../../state/bridge/bridge-groups.ts';
import type { CanvasBridge } from '../../state/bridge/canvas-bridge.ts';

/** What Escape ends on the board: the first that answers true has taken it. Open layers of the window and the tool in hand come before all of them. */
const ESCAPES: readonly ((bridge: CanvasBridge) => boolean)[] = [
  (bridge) => bridge.cancelDrag(),
  (bridge) => letGo(bridge, bridge.isEditingText()),
  (bridge) => BRIDGE_GROUPS.some((group) => group.escape?.(bridge)),
  (bridge) => letGo(bridge, bridge.activeObject() !== null),
];

function letGo(bridge: CanvasBridge, holds: boolean): boolean {
  if (holds) bridge.deselect();
  return holds;
}

/** Ends the one thing that Escape ends now; false when there is none. */
export const takeEscape = (bridge: CanvasBridge): boolean => ESCAPES.some((take) => take(bridge));
