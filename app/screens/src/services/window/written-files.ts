import { inject, Injectable } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../host/platform.ts';
import { WindowState } from './window-state.ts';

/** Shows people the files that they have exported, in their computer's file manager. */
@Injectable({ providedIn: 'root' })
export class WrittenFiles {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #state = inject(WindowState);
  readonly canShow = Boolean(this.#platform.revealFile);

  async show(file: string): Promise<void> {
    await this.#platform
      .revealFile?.(file)
      .catch((failure: unknown) =>
        this.#state.say(`Could not show the file: ${ipcMessage(failure)}`, 'error'),
      );
  }
}
