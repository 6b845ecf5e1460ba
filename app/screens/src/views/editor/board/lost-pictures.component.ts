import { Component, DestroyRef, inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { decodedPicture } from '@vantelle/canvas-engine/pictures/decoded-pictures';
import { gapsIn } from '@vantelle/canvas-engine/pictures/lost-pictures';
import { loadableAddress, markAddress } from '@vantelle/canvas-engine/svg/sized-picture';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { OpenPage } from '../page/open-page.ts';
import { Board } from './board.ts';
import type { StageBox } from './floating-bars/bar-place.ts';
import { followPage, onStage } from './floating-bars/on-stage.ts';

/** How soon a picture is asked for again. */
const PAUSE_MS = 5000;
/** A file that the library lacked when its design was opened has no address, only the path that the design stores. */
const STORED_PATH = /^assets\/.*\b([0-9a-f]{64})\.\w+$/;

/** Says of each picture that couldn't be loaded so in its place, and tries again until it shows. */
@Component({
  selector: 'pellu-lost-pictures',
  template: `
    @for (box of boxes(); track $index) {
      <p
        [style.left.px]="box.x"
        [style.top.px]="box.y"
        [style.width.px]="box.width"
        [style.height.px]="box.height"
      >
        This picture couldn’t be loaded
      </p>
    }
  `,
  styles: `
    p {
      position: absolute;
      display: grid;
      place-content: center;
      overflow: hidden;
      outline: 1px dashed var(--muted);
      outline-offset: -1px;
      background: var(--panel);
      color: var(--muted);
      font-size: var(--type-small);
      text-align: center;
      pointer-events: none;
    }
  `,
})
export class LostPictures {
  readonly #page = inject(OpenPage);
  readonly #board = inject(Board);
  readonly #platform = inject(PLATFORM_BRIDGE);
  protected readonly boxes = signal<readonly StageBox[]>([], {
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });

  constructor() {
    followPage(() => this.#look());
    const tryAll = (): void => void Promise.all(this.#things().map((thing) => this.#tryAgain(thing)));
    const timer = setInterval(tryAll, PAUSE_MS);
    const off = this.#platform.onFilesChanged?.(tryAll);
    inject(DestroyRef).onDestroy(() => {
      clearInterval(timer);
      off?.();
    });
  }

  /** All that stands on the page, and what lies behind it. */
  #things(): SceneObject[] {
    const behind = this.#page.canvas?.backgroundImage as SceneObject | undefined;
    return [...(behind ? [behind] : []), ...this.#page.pageElements()];
  }

  #look(): void {
    const shown = this.#things().filter((thing) => thing.visible && gapsIn(thing).length);
    this.boxes.set(shown.flatMap((thing) => onStage(this.#board, thing)?.box ?? []));
  }

  /** It is no change of the person's: the element stays as it is stored. */
  async #tryAgain(thing: SceneObject): Promise<void> {
    for (const { element, file, fill } of gapsIn(thing)) {
      const picture = await this.#load(file).catch(() => null);
      if (!picture) continue;
      fill(picture);
      for (const one of [element, thing]) one.set('dirty', true);
      thing.canvas?.requestRenderAll();
    }
  }

  /** Fails while the picture can't be had. */
  async #load({ src, crossOrigin }: HTMLImageElement): Promise<HTMLImageElement> {
    const [, hash] = STORED_PATH.exec(src) ?? [];
    const stored = hash && (await this.#platform.usePicture?.(null, hash));
    if (!stored) return decodedPicture(src, crossOrigin as 'anonymous' | null);
    // One of its own: the pictures that pages share answer with their address.
    const picture = Object.assign(new Image(), { crossOrigin, src: await loadableAddress(stored.url) });
    await picture.decode();
    markAddress(picture, src);
    return picture;
  }
}
