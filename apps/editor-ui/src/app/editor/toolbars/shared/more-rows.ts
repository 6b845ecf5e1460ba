import type { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { Eyedropper } from '../../../state/bridge/groups/eyedropper.ts';
import { PageClipboard } from '../../../state/bridge/groups/clipboard.ts';
import { Stacking } from '../../../state/bridge/groups/stack.ts';
import type { IconName } from '../../../ui/icons.ts';

/** An entry of a toolbar's More menu. */
export interface MoreRow {
  /** Names the panel or dialog that it opens. */
  key?: string;
  icon: IconName;
  name: string;
  run(bridge: CanvasBridge): unknown;
  /** What it changes is in use. */
  used?: boolean;
  /** Whether it is in force, where it can be. */
  checked?(): boolean;
  disabled?: boolean;
  danger?: boolean;
  /** The key command that does the same. */
  command?: string;
}

export const COPY_LOOK: MoreRow = {
  icon: 'eyedropper',
  name: 'Copy the look of…',
  run: (bridge) => bridge.use(Eyedropper).startEyedropper(),
};

export const DUPLICATE: MoreRow = {
  icon: 'duplicate',
  name: 'Duplicate',
  command: 'duplicate',
  run: (bridge) => bridge.use(PageClipboard).duplicate(),
};

export const DELETE: MoreRow = {
  icon: 'bin',
  name: 'Delete',
  danger: true,
  run: (bridge) => bridge.use(Stacking).deleteSelected(),
};
