/** A box in screen pixels. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Screen pixels round the page inside the canvas element: room for handles, and for what sticks out of the page. */
export const PAGE_MARGIN = 64;

/** A page of more pixels than this isn't kept on the canvas whole: every drawing would cost all of them. */
const MOST_PIXELS = 8_000_000;

/** How much larger than the window the part is, so that scrolling seldom needs another one. */
const SPARE = 1.5;

const span = (start: number, length: number, whole: number): [start: number, length: number] => {
  const most = whole + 2 * PAGE_MARGIN;
  const size = Math.round(Math.min(length * SPARE, most));
  const from = Math.round(start - (size - length) / 2);
  return [Math.max(-PAGE_MARGIN, Math.min(from, Math.round(whole + PAGE_MARGIN - size))), size];
};

/**
 * The part of a page that the canvas holds while `window` shows, both measured from the page's corner; undefined when it
 * can hold the whole page. `density`: pixels of the canvas in one of the screen's.
 */
export function shownPart(
  page: { width: number; height: number },
  window: Box,
  density: number,
): Box | undefined {
  const pixels = (page.width + 2 * PAGE_MARGIN) * (page.height + 2 * PAGE_MARGIN) * density ** 2;
  if (pixels <= MOST_PIXELS) return undefined;
  const [left, width] = span(window.left, window.width, page.width);
  const [top, height] = span(window.top, window.height, page.height);
  return { left, top, width, height };
}

/** Whether the part still holds all of the page that the window shows. */
export function holds(part: Box, page: { width: number; height: number }, window: Box): boolean {
  const within = (start: number, size: number, from: number, length: number, whole: number): boolean =>
    start <= Math.max(from, -PAGE_MARGIN) && start + size >= Math.min(from + length, whole + PAGE_MARGIN);
  return (
    within(part.left, part.width, window.left, window.width, page.width) &&
    within(part.top, part.height, window.top, window.height, page.height)
  );
}
