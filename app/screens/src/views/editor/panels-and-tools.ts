import type { Services } from '../../services/host/services.ts';
import { FocusPanel } from './inspector/focus-panel.ts';
import { INSPECTOR_PANELS } from './inspector/inspector-panels.ts';
import { OpenPanel } from './sidebar/open-panel.ts';
import { SIDEBAR_PANELS } from './sidebar/sidebar-panels.ts';
import { CANVAS_TOOLS } from './tools/canvas-tools.ts';
import { ToolInHand } from './tools/tool-in-hand.ts';

/** Tells those who open panels and tools what there is. They can't import the lists, whose rows ask them to open others. */
export function bringPanelsAndTools(get: Services): void {
  get(OpenPanel).panels.set(SIDEBAR_PANELS);
  get(FocusPanel).panels.set(INSPECTOR_PANELS);
  get(ToolInHand).tools = CANVAS_TOOLS;
}
