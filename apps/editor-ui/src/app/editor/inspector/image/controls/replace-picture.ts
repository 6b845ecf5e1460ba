import { inject, Injectable, signal } from '@angular/core';
import { PickImage } from '../../../../files/index.ts';
import { WindowState } from '../../../../shell/index.ts';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';

/** Puts a picture that the person chooses in place of the chosen one. */
@Injectable({ providedIn: 'root' })
export class ReplacePicture {
  readonly #bridge = inject(CanvasBridge);
  readonly #pick = inject(PickImage);
  readonly #window = inject(WindowState);
  readonly #busy = signal(false);
  readonly busy = this.#busy.asReadonly();
  readonly available = this.#pick.available;

  async replace(): Promise<void> {
    if (this.#busy()) return;
    this.#busy.set(true);
    try {
      const picked = await this.#bridge.whenHere(this.#pick.choose(), (picture) => picture);
      if (picked && !(await this.#bridge.replaceImage(picked.url, picked.mime)))
        this.#window.say(`${picked.name} could not be shown. The picture stayed as it was.`);
    } finally {
      this.#busy.set(false);
    }
  }
}
