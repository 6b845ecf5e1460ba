import { inject, Injectable } from '@angular/core';
import type { MockupOrigin } from '@vantelle/design-format/mockup/types';
import type { DrawnAgain, MockupLook } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { MockupDrawer } from './mockup-drawer.ts';
import { MockupStudio, SOURCE_LONG } from './mockup-studio.ts';
import { bytesOf, pictureIn } from './pictures.ts';
import { Subjects } from './subjects.ts';

/** Draws mockups that lie in files again, whatever is chosen for mockups now. */
@Injectable({ providedIn: 'root' })
export class MockupsAgain {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #studio = inject(MockupStudio);
  readonly #drawer = inject(MockupDrawer);
  readonly #subjects = inject(Subjects);

  /** The mockup with the design as it is now; undefined when one of the two is gone. */
  async draw(
    { design, page }: MockupOrigin,
    { mockup: id, color, cutOut, format }: MockupLook,
  ): Promise<DrawnAgain | undefined> {
    await this.#studio.load();
    const mockup = this.#studio.mockups().find((one) => one.id === id);
    const drawn = mockup && (await this.#platform.mockupDesignPicture?.(design, page));
    if (!drawn) return undefined;
    const whole = await pictureIn(drawn.bytes, SOURCE_LONG);
    const shown = {
      design: cutOut ? await this.#subjects.of(whole) : whole,
      color: mockup.recolor ? color : undefined,
    };
    const bytes = await bytesOf(await this.#drawer.drawWith(mockup, shown), format);
    return bytes ? { bytes, mark: drawn.mark } : undefined;
  }
}
