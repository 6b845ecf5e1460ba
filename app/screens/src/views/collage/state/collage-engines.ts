import { inject, Injectable, signal, type Signal } from '@angular/core';
import { createCollageEngine, type CollageEngine } from '@vantelle/canvas-engine/collage/index';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

/** An engine whose drawings are made again when late photos and fonts have come. */
export interface WindowCollageEngine extends CollageEngine {
  /** Goes up whenever that happens: whoever draws reads it. */
  readonly version: Signal<number>;
}

/** Makes engines that draw collages from the files of the library and the fonts of the window. */
@Injectable({ providedIn: 'root' })
export class CollageEngines {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #fonts = inject(FontRegistry);

  create(): WindowCollageEngine {
    const { video } = this.#platform;
    const version = signal(0);
    const engine = createCollageEngine({
      fonts: async (keys) => (await video?.fonts?.(keys)) ?? {},
      mediaUrls: async (project) => (await video?.mediaUrls?.(project)) ?? {},
      registerFonts: (urls) => this.#fonts.register(urls),
      arrived: () => version.update((count) => count + 1),
    });
    return Object.assign(engine, { version: version.asReadonly() });
  }
}
