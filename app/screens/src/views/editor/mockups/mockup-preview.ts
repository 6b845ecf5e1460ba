import { inject, Injectable, signal } from '@angular/core';
import type { FabricImage } from '@vantelle/canvas-engine/scene';
import type { MockupElementData, MockupPlace } from '@vantelle/design-format/mockup/types';
import { OpenPage, type TryOut } from '../page/open-page.ts';

type Draw = (width: number) => Promise<HTMLCanvasElement>;
type Picture = Parameters<FabricImage['setElement']>[0];

interface Wanted {
  element: FabricImage;
  draw: Draw;
}

/** Shows a mockup as it would be, while a person drags or sizes its print. The page keeps what it has stored. */
@Injectable({ providedIn: 'root' })
export class MockupPreview {
  readonly #page = inject(OpenPage);
  readonly #place = signal<{ id: string; place: MockupPlace } | null>(null);
  /** Where the print is meant to be by now. */
  readonly place = this.#place.asReadonly();
  /** Drawings are only as large as they are seen; they are stretched onto this, which is as large as the photo. */
  #paper?: HTMLCanvasElement;
  #shown: TryOut | null = null;
  #wanted: Wanted | null = null;
  #isDrawing = false;

  /** One drawing at a time; what comes in meanwhile gives way to the newest. */
  show(element: FabricImage, { place }: MockupElementData, draw: Draw): void {
    this.#place.set({ id: element.id!, place });
    this.#wanted = { element, draw };
    this.#page.canvas?.requestRenderAll();
    if (!this.#isDrawing) void this.#drawWanted();
  }

  /** Shows what is stored again. */
  end(): void {
    this.#wanted = null;
    this.#place.set(null);
    const shown = this.#shown;
    this.#shown = null;
    if (shown) this.#page.endTryOuts(shown);
    this.#page.canvas?.requestRenderAll();
  }

  async #drawWanted(): Promise<void> {
    this.#isDrawing = true;
    while (this.#wanted) {
      const { element, draw } = this.#wanted;
      this.#wanted = null;
      const drawing = await draw(this.#widthOf(element)).catch(() => null);
      // It may have ended, or the page may be another one.
      if (drawing && this.#place() && element.canvas === this.#page.canvas) this.#put(element, drawing);
      await new Promise(requestAnimationFrame);
    }
    this.#isDrawing = false;
  }

  /** As wide as the element is on the screen, in its pixels. */
  #widthOf(element: FabricImage): number {
    const { canvas } = this.#page;
    const seen = element.getScaledWidth() * (canvas?.getZoom() ?? 1) * (canvas?.getRetinaScaling() ?? 1);
    return Math.max(1, Math.round(Math.min(element.width, seen)));
  }

  #put(element: FabricImage, drawing: HTMLCanvasElement): void {
    const { width, height } = element;
    const paper = (this.#paper ??= document.createElement('canvas'));
    if (paper.width !== width || paper.height !== height) Object.assign(paper, { width, height });
    paper.getContext('2d')!.drawImage(drawing, 0, 0, width, height);
    if (!this.#shown) this.#begin(element, paper);
    else this.#wear(element, paper);
  }

  #begin(element: FabricImage, paper: HTMLCanvasElement): void {
    const stored = element._originalElement as Picture;
    const shown: TryOut = {
      putBack: () => {
        this.#wear(element, stored);
        // A step of the person's has ended it.
        if (this.#shown === shown) this.#shown = null;
      },
      keep: () => () => {
        this.#shown = shown;
        this.#wear(element, paper);
      },
    };
    this.#shown = shown;
    this.#page.tryOut(shown);
    this.#wear(element, paper);
  }

  #wear(element: FabricImage, picture: Picture): void {
    const { width, height } = element;
    element.setElement(picture, { width, height });
    element.set({ dirty: true });
    this.#page.canvas?.requestRenderAll();
  }
}
