import { Component, inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { Point, util } from '@vantelle/canvas-engine/scene';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { takePresses } from '../board-things.ts';
import { Board, type Drag, type Place } from '../board.ts';
import { followPage } from '../floating-bars/on-stage.ts';

/** From the corner of a box to its handle, in screen pixels, when the corner is sharp. */
const LEAST_INSET = 16;

/** Rounds the corners of the chosen box by hand. */
@Component({
  selector: 'pellu-shape-handles',
  template: `
    @if (at(); as place) {
      <span
        data-shape-handle="radius"
        title="Drag to round the corners"
        [style.left.px]="place.x"
        [style.top.px]="place.y"
      ></span>
    }
  `,
  styles: `
    span {
      position: absolute;
      width: 12px;
      height: 12px;
      border: 2px solid #fff;
      border-radius: 50%;
      background: var(--accent);
      box-shadow: 0 0 2px rgb(0 0 0 / 60%);
      cursor: pointer;
      translate: -50% -50%;
    }
  `,
})
export class ShapeHandles {
  readonly #board = inject(Board);
  readonly #bridge = inject(CanvasBridge);
  protected readonly at = signal<Place | null>(null, {
    equal: (one, other) => one?.x === other?.x && one?.y === other?.y,
  });

  constructor() {
    takePresses((event) => {
      const isHandle = (event.target as Element).closest('[data-shape-handle]') && event.button === 0;
      return isHandle ? this.#drag() : null;
    });
    followPage((canvas) => {
      const element = this.#bridge.activeObject();
      const isBusy = canvas._currentTransform || this.#board.cursor() || !element || element.locked;
      this.at.set(isBusy ? null : this.#place(element));
    });
  }

  /** Inside the first corner, at its rounding. */
  #place(element: SceneObject): Place | null {
    const box = this.#bridge.cornerBox(element);
    if (!box || !(box.width > 0 && box.height > 0)) return null;
    const inset = (radius: number, scale: number, length: number): number =>
      Math.min(
        Math.max(radius, LEAST_INSET / this.#board.scene!.getZoom() / (Math.abs(scale) || 1)),
        length / 2,
      );
    const corner = new Point(
      inset(box.rx, element.scaleX, box.width) - box.width / 2,
      inset(box.ry, element.scaleY, box.height) - box.height / 2,
    );
    return this.#board.toStage(corner.transform(element.calcTransformMatrix()));
  }

  #drag(): Drag | null {
    const element = this.#bridge.activeObject();
    const box = element && this.#bridge.cornerBox(element);
    if (!element || !box) return null;
    const toBox = util.invertTransform(element.calcTransformMatrix());
    let radius: number | null = null;
    return {
      move: ({ clientX, clientY }) => {
        const { x, y } = this.#board.toPage({ x: clientX, y: clientY });
        const place = new Point(x, y).transform(toBox);
        const across = (place.x + box.width / 2) * Math.abs(element.scaleX);
        const down = (place.y + box.height / 2) * Math.abs(element.scaleY);
        radius = Math.max(0, Math.round(Math.min(across, down)));
        this.#bridge.setCornerRadius(radius, false);
      },
      end: () => {
        if (radius !== null) this.#bridge.setCornerRadius(radius);
      },
    };
  }
}
