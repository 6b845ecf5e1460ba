import { inject, Injectable } from '@angular/core';
import type { ShareSource } from '@vantelle/design-format/share/types';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';

/** What a person wants to share. */
export interface Shared {
  source: ShareSource;
  name: string;
  /** The design to send as a file where there are no links; null when there is none. */
  designId: string | null;
}

/** The open dialog, as whatever closes the window meets it. */
interface OpenSharing {
  /** It is at work, or shows a code that nobody could read again. */
  isNeeded(): boolean;
  /** False when the person keeps it open. */
  leave(): Promise<boolean>;
}

const SHARE_DIALOG = async () => (await import('./share-dialog.component.ts')).ShareDialog;

/** The way to the links of a design or product, for every screen that offers it. */
@Injectable({ providedIn: 'root' })
export class Sharing {
  readonly #dialogs = inject(Dialogs);
  /** Whether this host knows links at all. */
  readonly isOffered = 'share' in inject(PLATFORM_BRIDGE);
  #shown: OpenSharing | null = null;

  constructor() {
    const state = inject(WindowState);
    inject(OpenWorks).askAbout({
      get view() {
        return state.view();
      },
      isUnsaved: () => this.#shown?.isNeeded() ?? false,
      close: async () => this.#shown?.leave() ?? true,
    });
  }

  async open(shared: Shared): Promise<void> {
    await this.#dialogs.open(SHARE_DIALOG, shared);
    this.#shown = null;
  }

  /** The window doesn't close over this dialog while it is needed. */
  keepOpen(shown: OpenSharing): void {
    this.#shown = shown;
  }
}
