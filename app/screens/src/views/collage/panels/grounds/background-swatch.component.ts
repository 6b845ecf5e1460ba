import { Component, effect, type ElementRef, input, signal, viewChild } from '@angular/core';
import { drawBackground, type CollageDrawHost } from '@vantelle/canvas-engine/collage/index';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import { InView } from '../../../../controls/lists/in-view.ts';

const WIDTH = 144;
const HEIGHT = 100;
/** The page that is drawn, and how many pixels of the picture a unit of it takes. */
const WHOLE = { w: 540, h: 375, scale: WIDTH / 540 };
/** Of a texture a corner shows, where its grain can be seen. */
const CORNER = { w: 432, h: 300, scale: 2.5 };
const NO_PHOTOS: Pick<CollageDrawHost, 'picture'> = { picture: () => null };

/** What a background looks like. It is drawn when it comes near the window. */
@Component({
  selector: 'pellu-collage-bg',
  imports: [InView],
  template: `<canvas #canvas width="144" height="100" (pelluInView)="near.set(true)"></canvas>`,
  styles: `
    :host {
      display: block;
      overflow: hidden;
      border-radius: 6px;
      box-shadow: 0 0 0 1px var(--line);
    }
    canvas {
      display: block;
      width: 100%;
    }
  `,
})
export class CollageBackgroundSwatch {
  readonly bg = input.required<CollageBackground>();
  readonly host = input<Pick<CollageDrawHost, 'picture'>>(NO_PHOTOS);
  protected readonly near = signal(false);
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');

  constructor() {
    effect(() => {
      const g = this.near() ? this.canvas().nativeElement.getContext('2d') : null;
      if (!g) return;
      const { w, h, scale } = this.bg().kind === 'texture' ? CORNER : WHOLE;
      g.resetTransform();
      g.clearRect(0, 0, WIDTH, HEIGHT);
      g.scale(scale, scale);
      drawBackground(g, this.bg(), w, h, this.host(), scale);
    });
  }
}
