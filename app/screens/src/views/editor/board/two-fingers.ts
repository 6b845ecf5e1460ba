import type { CanvasBridge } from '../page/canvas-bridge.ts';
import type { Place } from './board.ts';

/** Where two fingers lie: between them, and how far apart. */
interface Pair extends Place {
  apart: number;
}

function pairOf({ touches }: TouchEvent): Pair | null {
  const [one, other] = touches;
  if (!one || !other) return null;
  return {
    x: (one.clientX + other.clientX) / 2,
    y: (one.clientY + other.clientY) / 2,
    apart: Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) || 1,
  };
}

/** The canvas has heard of the first finger already, and would take it for a wish to type when it is lifted. */
function forgetTap(bridge: CanvasBridge): void {
  const chosen = bridge.activeObject();
  if (chosen && bridge.isText(chosen)) Object.assign(chosen, { selected: false });
}

/** Two fingers move the page about, and bring it nearer or further away. */
export function followTwoFingers(
  stage: HTMLElement,
  bridge: CanvasBridge,
  zoomBy: (factor: number, at: Place) => void,
): void {
  let last: Pair | null = null;
  /** Until all fingers are gone, none of them draws or drags. */
  let isOurs = false;
  const hear = (type: 'touchstart' | 'touchmove', follow: (now: Pair | null) => void): void =>
    stage.addEventListener(
      type,
      (event) => {
        if (type === 'touchstart') isOurs = event.touches.length > 1;
        if (!isOurs) return;
        event.preventDefault();
        event.stopPropagation();
        follow(pairOf(event));
      },
      { capture: true, passive: false },
    );
  hear('touchstart', (now) => {
    last = now;
    forgetTap(bridge);
  });
  hear('touchmove', (now) => {
    if (last && now) {
      stage.scrollBy(last.x - now.x, last.y - now.y);
      zoomBy(now.apart / last.apart, now);
    }
    last = now;
  });
}
