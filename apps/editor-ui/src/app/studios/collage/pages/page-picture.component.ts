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
import { PAGE_KEYS, type CollageProject } from '@vantelle/design-format/collage/index';
import { FrameLoop } from '../../stage/frame-loop.ts';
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
      [style.width.px]="size().width / density"
      [style.height.px]="size().height / density"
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
  readonly #studio = inject(CollageStudio);
  readonly #page = computed(() => this.project(), { equal: isSamePage });
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');
  protected readonly density = DENSITY;
  protected readonly size = computed(() => {
    const { width, height } = this.#page();
    const scale = Math.min(ROOM.width / width, ROOM.height / height);
    return {
      width: Math.max(1, Math.round(width * scale)),
      height: Math.max(1, Math.round(height * scale)),
    };
  });

  constructor() {
    const frames = new FrameLoop(() => {
      this.#studio.engine()?.draw(this.canvas().nativeElement, this.#page());
    });
    effect(() => {
      this.#page();
      this.#studio.engine()?.version();
      frames.request();
    });
    inject(DestroyRef).onDestroy(() => frames.stop());
  }
}
