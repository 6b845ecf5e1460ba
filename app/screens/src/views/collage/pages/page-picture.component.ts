import {
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import type { CollageDrawOptions } from '@vantelle/canvas-engine/collage/index';
import { PAGE_KEYS, type CollageProject } from '@vantelle/design-format/collage/index';
import { FrameLoop } from '../../../shared/studio/stage/frame-loop.ts';
import { CollageStudio } from '../state/collage-studio.ts';

/** The room that a picture fits into, in pixels of its canvas. */
const ROOM = { width: 172, height: 116 };
const DENSITY = 2;

/** Whether two collages show the same page: the lists of photos and pages may differ. */
const isSamePage = (one: CollageProject, other: CollageProject): boolean =>
  one.width === other.width &&
  one.height === other.height &&
  PAGE_KEYS.every((key) => one[key] === other[key]);

/** A small picture of a page. It is drawn anew when that page has changed. */
@Component({
  selector: 'pellu-page-picture',
  template: `
    <canvas
      #canvas
      [attr.width]="size().width"
      [attr.height]="size().height"
      [style.width]="wide() ? '100%' : size().width / density + 'px'"
    ></canvas>
  `,
  styles: `
    canvas {
      display: block;
    }
  `,
})
export class PagePicture {
  /** The collage as it shows the page. */
  readonly project = input.required<CollageProject>();
  /** Makes it as wide as its place, with so many pixels; otherwise it is as large as the strip of pages has room for. */
  readonly wide = input(0);
  /** The part of the page that it shows; all of it, when left out. */
  readonly area = input<CollageDrawOptions['area']>();
  readonly #studio = inject(CollageStudio);
  readonly #page = computed(() => this.project(), { equal: isSamePage });
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  protected readonly density = DENSITY;
  protected readonly size = computed(() => {
    const { width, height } = this.area() ?? this.#page();
    const scale = this.wide() ? this.wide() / width : Math.min(ROOM.width / width, ROOM.height / height);
    return {
      width: Math.max(1, Math.round(width * scale)),
      height: Math.max(1, Math.round(height * scale)),
    };
  });

  constructor() {
    const frames = new FrameLoop(() => {
      this.#studio.engine()?.draw(this.canvas().nativeElement, this.#page(), { area: this.area() });
    });
    effect(() => {
      this.#page();
      this.#studio.engine()?.version();
      frames.request();
    });
    inject(DestroyRef).onDestroy(() => frames.stop());
  }
}
