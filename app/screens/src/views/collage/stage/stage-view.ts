import { afterRenderEffect, computed, inject, Injectable, signal, untracked } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import { fitted, isSameSize } from '../../../shared/studio/stage/turned-box.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { Point } from '../state/collage-types.ts';

/** What is left free round a page that is shown whole, in pixels of the screen, as everything here. */
export const AIR = 20;

type Pointer = Pick<MouseEvent, 'clientX' | 'clientY'>;

const isSamePlace = (one: Point, other: Point): boolean => one.x === other.x && one.y === other.y;

/** Where one side of the page begins: in the middle of the area, or where it was scrolled to. */
const startOf = (area: number, page: number, scrolled: number): number =>
  Math.max(AIR, (area - page) / 2) - scrolled;

/** How the page lies on the stage, and the way from the pointer to it. */
@Injectable()
export class StageView {
  readonly #studio = inject(CollageStudio);
  /** The part of the window that scrolls, once it is there. */
  readonly area = signal<HTMLElement | null>(null);
  /** Its size with and without its scroll bars: the page is fitted to the first, or bars would come and go. */
  readonly #outer = signal<Size>({ width: 0, height: 0 }, { equal: isSameSize });
  readonly inner = signal<Size>({ width: 0, height: 0 }, { equal: isSameSize });
  readonly #scrolled = signal<Point>({ x: 0, y: 0 }, { equal: isSamePlace });

  /** The collage's own size. */
  readonly size = computed<Size>(
    () => {
      const { width, height } = this.#studio.project() ?? { width: 1, height: 1 };
      return { width, height };
    },
    { equal: isSameSize },
  );
  /** The page's size on the screen. */
  readonly box = computed<Size>(
    () => {
      const { width, height } = this.#outer();
      const whole = fitted(this.size(), { width: width - 2 * AIR, height: height - 2 * AIR });
      const zoom = this.#studio.zoom();
      return { width: Math.round(whole.width * zoom), height: Math.round(whole.height * zoom) };
    },
    { equal: isSameSize },
  );
  /** Collage pixels in one pixel of the screen. */
  readonly perPx = computed(() => this.size().width / Math.max(1, this.box().width));
  /** The page's upper left corner, from that of the area. */
  readonly corner = computed<Point>(() => {
    const { width, height } = this.inner();
    const page = this.box();
    const { x, y } = this.#scrolled();
    return { x: startOf(width, page.width, x), y: startOf(height, page.height, y) };
  });

  /** The size that the page has in the window, before that follows a new one. */
  #drawn = this.box();
  /** The place in the area that the page grows from; its middle without one. */
  #held: Point | null = null;

  constructor() {
    afterRenderEffect(() => {
      this.box();
      untracked(() => this.#stay());
    });
  }

  /** Looks how large the area is, and how far it is scrolled. */
  measure(): void {
    const area = this.area();
    if (!area) return;
    this.#outer.set({ width: area.offsetWidth, height: area.offsetHeight });
    this.inner.set({ width: area.clientWidth, height: area.clientHeight });
    this.#scrolled.set({ x: area.scrollLeft, y: area.scrollTop });
  }

  /** Where on the page the pointer is, in collage pixels; beyond its edges, too. */
  pointOf({ clientX, clientY }: Pointer): Point {
    const { left, top } = this.area()!.getBoundingClientRect();
    const { x, y } = this.corner();
    const scale = this.perPx();
    return { x: (clientX - left - x) * scale, y: (clientY - top - y) * scale };
  }

  /** Shows the page so many times as large. What is under the pointer stays there. */
  zoomBy(factor: number, pointer?: Pointer): void {
    const { left, top } = this.area()!.getBoundingClientRect();
    this.#held = pointer ? { x: pointer.clientX - left, y: pointer.clientY - top } : null;
    this.#studio.zoomBy(factor);
  }

  /** Scrolls a page that has become larger or smaller so that one point of it stays where it was. */
  #stay(): void {
    const area = this.area();
    const room = this.inner();
    const before = this.#drawn;
    const now = this.box();
    const held = this.#held ?? { x: room.width / 2, y: room.height / 2 };
    const from = this.#scrolled();
    [this.#drawn, this.#held] = [now, null];
    const scrolled = (axis: 'x' | 'y', side: 'width' | 'height'): number => {
      const share = (held[axis] - startOf(room[side], before[side], from[axis])) / Math.max(1, before[side]);
      return startOf(room[side], now[side], 0) - held[axis] + share * now[side];
    };
    area?.scrollTo(scrolled('x', 'width'), scrolled('y', 'height'));
    this.measure();
  }
}
