import { afterNextRender, computed, inject, Injectable, Injector, signal } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import { clamp } from '@vantelle/design-format/collage/index';
import { fitted, isSameSize } from '../../stage/turned-box.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import type { Point } from '../state/collage-types.ts';

/** What is left free round a page that is shown whole, in pixels of the screen, as everything here. */
export const AIR = 20;
const ZOOMS = { least: 0.25, most: 8 };

type Pointer = Pick<MouseEvent, 'clientX' | 'clientY'>;

const isSamePlace = (one: Point, other: Point): boolean => one.x === other.x && one.y === other.y;

/** Where one side of the page begins: in the middle of the area, or where it was scrolled to. */
const startOf = (area: number, page: number, scrolled: number): number =>
  Math.max(AIR, (area - page) / 2) - scrolled;

/** How the page lies on the stage, and the way from the pointer to it. */
@Injectable()
export class StageView {
  readonly #studio = inject(CollageStudio);
  readonly #injector = inject(Injector);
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
    const [{ width, height }, page, { x, y }] = [this.inner(), this.box(), this.#scrolled()];
    return { x: startOf(width, page.width, x), y: startOf(height, page.height, y) };
  });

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
    const [{ x, y }, scale] = [this.corner(), this.perPx()];
    return { x: (clientX - left - x) * scale, y: (clientY - top - y) * scale };
  }

  /** Shows the page so many times as large. What is under the pointer stays there; without one, what is in the middle. */
  zoomBy(factor: number, pointer = this.#middle()): void {
    const before = this.pointOf(pointer);
    this.#studio.zoom.update((zoom) => clamp(zoom * factor, ZOOMS.least, ZOOMS.most));
    afterNextRender(() => this.#scrollBack(before, pointer), { injector: this.#injector });
  }

  #middle(): Pointer {
    const { left, top } = this.area()!.getBoundingClientRect();
    const { width, height } = this.inner();
    return { clientX: left + width / 2, clientY: top + height / 2 };
  }

  #scrollBack(point: Point, pointer: Pointer): void {
    this.measure();
    const now = this.pointOf(pointer);
    const scale = this.perPx();
    this.area()?.scrollBy((point.x - now.x) / scale, (point.y - now.y) / scale);
    this.measure();
  }
}
