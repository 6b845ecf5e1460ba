import { inject, Injectable, signal } from '@angular/core';
import { PickImage } from '../../../../files/index.ts';
import { WindowState } from '../../../../shell/index.ts';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';

/** Lays a picture that the person chooses over the chosen one. */
@Injectable({ providedIn: 'root' })
export class ChooseBlend {
  readonly #bridge = inject(CanvasBridge);
  readonly #pick = inject(PickImage);
  readonly #window = inject(WindowState);
  readonly #busy = signal(false);
  readonly busy = this.#busy.asReadonly();
  readonly available = this.#pick.available;

  async choose(): Promise<void> {
    if (this.#busy()) return;
    this.#busy.set(true);
    const asked = this.#bridge.selection()?.id;
    try {
      const picked = await this.#bridge.whenHere(this.#pick.choose(), (picture) => picture);
      if (!picked || this.#bridge.selection()?.id !== asked) return;
      if (!(await this.#bridge.setBlendImage(picked.url)))
        this.#window.say(`${picked.name} could not be shown. The picture stayed as it was.`);
    } finally {
      this.#busy.set(false);
    }
  }
}
