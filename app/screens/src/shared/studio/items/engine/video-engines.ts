import { inject, Injectable, signal, type Signal } from '@angular/core';
import { createVideoEngine, type VideoEngine } from '@vantelle/canvas-engine/video/index';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { WindowState } from '../../../../services/window/window-state.ts';

/** An engine whose pictures can be drawn again when late fonts have come. */
export interface WindowEngine extends VideoEngine {
  /** Goes up whenever that happens. */
  readonly fontsArrived: Signal<number>;
}

const hire = (): Worker => new Worker(new URL('./sound.worker.ts', import.meta.url), { type: 'module' });

/** Makes engines that draw videos from the files of the library and the fonts of the window. */
@Injectable({ providedIn: 'root' })
export class VideoEngines {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #fonts = inject(FontRegistry);
  readonly #window = inject(WindowState);

  create(): WindowEngine {
    const { video } = this.#platform;
    const fontsArrived = signal(0);
    const engine = createVideoEngine({
      fonts: async (keys) => (await video?.fonts?.(keys)) ?? {},
      mediaUrls: async (project) => (await video?.mediaUrls?.(project)) ?? {},
      registerFonts: (urls) => this.#fonts.register(urls),
      fontsArrived: () => fontsArrived.update((count) => count + 1),
      unheard: (problem) => this.#window.say(problem, 'error'),
      worker: hire,
    });
    return Object.assign(engine, { fontsArrived: fontsArrived.asReadonly() });
  }
}
