import { inject, Injectable } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../../services/window/window-state.ts';
import { OpenPage } from '../../page/open-page.ts';
import { SvgShapes } from '../../page/shapes/svg-shapes.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';

const NAME_LENGTH = 40;

/** Puts a QR code on the open page, as a drawing that is kept with the design. */
@Injectable({ providedIn: 'root' })
export class AddQr {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #svgShapes = inject(SvgShapes);
  readonly #state = inject(WindowState);

  async addQr({ svg, text }: { svg: string; text: string }): Promise<void> {
    const design = this.#store.document()?.id;
    const { addAssetBytes } = this.#platform;
    if (!design || !addAssetBytes) return;
    try {
      const bytes = new TextEncoder().encode(svg);
      const stored = addAssetBytes(design, bytes, 'svg', '', { purpose: 'qr' });
      await this.#page.whenHere(stored, async ({ url }) => {
        await this.#svgShapes.addSvgShape(url, `QR ${text.slice(0, NAME_LENGTH)}`);
        this.#state.say('Added a QR code — test it with a phone before printing');
      });
    } catch (failure) {
      this.#state.say(`Could not add the QR code: ${ipcMessage(failure)}`, 'error');
    }
  }
}
