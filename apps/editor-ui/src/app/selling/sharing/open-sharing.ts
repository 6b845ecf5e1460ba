import { inject, Injectable } from '@angular/core';
import type { ShareSource } from '@vantelle/design-format/share/types';
import { PLATFORM_BRIDGE } from '../../state/platform.ts';
import { Dialogs } from '../../ui/dialogs/dialogs.ts';

/** What a person wants to share. */
export interface Shared {
  source: ShareSource;
  name: string;
  /** The design to send as a file where there are no links; null when there is none. */
  designId: string | null;
}

const SHARE_DIALOG = async () => (await import('./share-dialog.component.ts')).ShareDialog;

/** The way to the links of a design or product, for every screen that offers it. */
@Injectable({ providedIn: 'root' })
export class Sharing {
  readonly #dialogs = inject(Dialogs);
  /** Whether this host knows links at all. */
  readonly isOffered = 'share' in inject(PLATFORM_BRIDGE);

  async open(shared: Shared): Promise<void> {
    await this.#dialogs.open(SHARE_DIALOG, shared);
  }
}
