import { inject, Injectable } from '@angular/core';
import { RULER, TimelineView } from './timeline-view.ts';

/** How near the pointer comes to the edge before the tracks scroll, and how far they do each frame, in pixels. */
const EDGE = { across: 12, down: 28 };
const STEP = 8;

/** Scrolls the tracks while something is dragged to their edge. */
@Injectable()
export class EdgeScrolling {
  readonly #view = inject(TimelineView);

  /** `scrolled` hears the last event again whenever the tracks have moved under it. */
  follow(scrolled: (event: PointerEvent) => void) {
    let last: PointerEvent | null = null;
    let frame = 0;
    const look = (): void => {
      frame = requestAnimationFrame(look);
      if (last && this.#scroll(last)) scrolled(last);
    };
    return {
      move: (event: PointerEvent): void => {
        if (!last) frame = requestAnimationFrame(look);
        last = event;
      },
      end: () => cancelAnimationFrame(frame),
    };
  }

  #scroll({ clientX, clientY }: PointerEvent): boolean {
    const area = this.#view.scroller()!;
    const { left, top, right, bottom } = area.getBoundingClientRect();
    const { scrollLeft, scrollTop } = area;
    const stepOf = (at: number, [from, until]: [number, number], edge: number): number =>
      at < from + edge ? -STEP : at > until - edge ? STEP : 0;
    area.scrollLeft += stepOf(clientX, [left + this.#view.head(), right], EDGE.across);
    area.scrollTop += stepOf(clientY, [top + RULER, bottom], EDGE.down);
    return area.scrollLeft !== scrollLeft || area.scrollTop !== scrollTop;
  }
}
