import { inject, signal } from '@angular/core';
import { PickImage, type PickedPicture } from '../../../../shared/files/index.ts';
import { WindowState } from '../../../../services/window/window-state.ts';
import { OpenPage } from '../../page/open-page.ts';

/** Asks for a picture that is then used on the chosen one, if that is still chosen. */
export abstract class AsksForPicture {
  protected readonly page = inject(OpenPage);
  readonly #pick = inject(PickImage);
  readonly #window = inject(WindowState);
  readonly #busy = signal(false);
  readonly busy = this.#busy.asReadonly();
  readonly available = this.#pick.available;

  /** `use` answers whether the picture could be shown. */
  protected async ask(use: (picked: PickedPicture) => Promise<boolean>): Promise<void> {
    if (this.#busy()) return;
    this.#busy.set(true);
    const asked = this.page.selection()?.id;
    try {
      const picked = await this.page.whenHere(this.#pick.choose(), (picture) => picture);
      if (!picked || this.page.selection()?.id !== asked) return;
      if (!(await use(picked)))
        this.#window.say(`${picked.name} could not be shown. The picture stayed as it was.`);
    } finally {
      this.#busy.set(false);
    }
  }
}
