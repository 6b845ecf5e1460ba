import type { OpenPage } from '../../page/open-page.ts';
import { Eyedropper } from '../../page/looks/eyedropper.ts';
import { PageClipboard } from '../../page/incoming/clipboard.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';

/** An entry of a toolbar's More menu. */
export interface MoreRow {
  /** Names the panel or dialog that it opens. */
  key?: string;
  icon: IconName;
  name: string;
  run(page: OpenPage): unknown;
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
  run: (page) => page.use(Eyedropper).startEyedropper(),
};

export const DUPLICATE: MoreRow = {
  icon: 'duplicate',
  name: 'Duplicate',
  command: 'duplicate',
  run: (page) => page.use(PageClipboard).duplicate(),
};

export const DELETE: MoreRow = {
  icon: 'bin',
  name: 'Delete',
  danger: true,
  run: (page) => page.use(Stacking).deleteSelected(),
};
