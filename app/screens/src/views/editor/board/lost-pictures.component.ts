import { Component, DestroyRef, inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { decodedPicture } from '@vantelle/canvas-engine/decoded-pictures';
import { FabricImage, hasPixels } from '@vantelle/canvas-engine/scene';
import { CanvasBridge } from '../page/canvas-bridge.ts';
import { Board } from './board.ts';
import type { StageBox } from './floating-bars/bar-place.ts';
import { followPage, onStage } from './floating-bars/on-stage.ts';

/** How soon a picture is asked for again. */
const PAUSE_MS = 5000;

const isLost = (element: SceneObject): element is SceneObject & FabricImage =>
  element instanceof FabricImage &&
  element._originalElement instanceof HTMLImageElement &&
  !hasPixels(element._originalElement) &&
  !!element.getSrc();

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
      color: var(--muted);
      font-size: var(--type-small);
      text-align: center;
      pointer-events: none;
    }
  `,
})
export class LostPictures {
  readonly #page = inject(CanvasBridge);
  readonly #board = inject(Board);
  protected readonly boxes = signal<readonly StageBox[]>([], {
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });

  constructor() {
    followPage(() => this.#look());
    const timer = setInterval(() => void Promise.all(this.#lost().map(tryAgain)), PAUSE_MS);
    inject(DestroyRef).onDestroy(() => clearInterval(timer));
  }

  #lost(): (SceneObject & FabricImage)[] {
    return this.#page.pageElements().filter(isLost);
  }

  #look(): void {
    const shown = this.#lost().filter(({ visible }) => visible);
    this.boxes.set(shown.flatMap((element) => onStage(this.#board, element)?.box ?? []));
  }
}

/** It is no change of the person's: the element stays as it is stored. */
async function tryAgain(element: SceneObject & FabricImage): Promise<void> {
  const file = element._originalElement as HTMLImageElement;
  const picture = await decodedPicture(element.getSrc(), file.crossOrigin as 'anonymous' | null).catch(
    () => null,
  );
  if (!picture || !isLost(element)) return;
  const { width, height } = element;
  element.setElement(picture, { width, height });
  element.dirty = true;
  element.canvas?.requestRenderAll();
}
