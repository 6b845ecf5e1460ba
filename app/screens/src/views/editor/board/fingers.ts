import type { IText } from '@vantelle/canvas-engine/scene';
import { isText } from '@vantelle/canvas-engine';
import type { OpenPage } from '../page/open-page.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { Placing } from '../page/arranging/placing.ts';
import type { Board, Place } from './board.ts';

/** How far a finger strays while it taps, in screen pixels. */
export const FINGER_STRAY = 10;

/** Where two fingers lie: between them, and how far apart. */
interface Pair extends Place {
  apart: number;
}

/**
 * What the fingers on the board do, until all of them are gone: two bring the page nearer or further away, one moves the
 * view, drags what is chosen, or belongs to a tool or a handle.
 */
type Use = 'pair' | 'view' | 'element' | 'taken';

function pairOf({ touches }: TouchEvent): Pair | null {
  const [one, other] = touches;
  if (!one || !other) return null;
  return {
    x: (one.clientX + other.clientX) / 2,
    y: (one.clientY + other.clientY) / 2,
    apart: Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) || 1,
  };
}

const placeOf = ({ touches: [finger] }: TouchEvent): Place => ({ x: finger!.clientX, y: finger!.clientY });

/** What takes back a drag, or brings back the cursor or the marked words of a text that is being typed. */
function wayBack(page: OpenPage): () => void {
  const text = page.activeObject() as IText | null;
  if (!text || !page.isEditingText()) return () => void page.use(Placing).cancelDrag();
  const { selectionStart, selectionEnd } = text;
  return () => {
    if (!text.isEditing) return;
    text.setSelectionStart(selectionStart);
    text.setSelectionEnd(selectionEnd);
    text.renderCursorOrSelection();
  };
}

/** The canvas has heard of the first finger already, and would take it for a wish to type when it is lifted. */
function forgetTap(page: OpenPage): void {
  const chosen = page.activeObject();
  if (chosen && isText(chosen)) Object.assign(chosen, { selected: false });
}

/**
 * Lets fingers read and edit: a swipe moves the view, and an element only after a tap has chosen it. The canvas hears of no
 * finger that isn't on what is chosen; a tap reaches it as the click that browsers make of it.
 */
export function followFingers(
  stage: HTMLElement,
  board: Pick<Board, 'isTaken' | 'takeBack'>,
  page: OpenPage,
  zoomBy: (factor: number, at: Place) => void,
): void {
  let use: Use = 'element';
  let pair: Pair | null = null;
  /** Where the finger that moves the view was last, and whether it has moved that yet. */
  let finger: Place = { x: 0, y: 0 };
  let isMoving = false;
  let isBeside = false;
  let takeBack = (): void => {};

  const isOnChosen = (event: TouchEvent): boolean => {
    const { canvas } = page;
    const chosen = canvas?.getActiveObject();
    return !!chosen && event.target === canvas!.upperCanvasEl && canvas!.findTarget(event).target === chosen;
  };

  const beginAlone = (event: TouchEvent): Use => {
    const { canvas } = page;
    if (board.isTaken) return 'taken';
    const isOnPage = event.target === canvas?.upperCanvasEl;
    isBeside = (event.target as Element).contains(canvas?.wrapperEl ?? null);
    return (isOnPage || isBeside) && !isOnChosen(event) ? 'view' : 'element';
  };

  const begin = (event: TouchEvent): void => {
    if (event.touches.length > 1) {
      // A palm may lie beside the pen that draws.
      if (use === 'taken' && !board.takeBack()) return stop(event);
      if (use === 'element') takeBack();
      use = 'pair';
      pair = pairOf(event);
      forgetTap(page);
      return stop(event);
    }
    use = beginAlone(event);
    finger = placeOf(event);
    isMoving = false;
    takeBack = wayBack(page);
    if (use === 'taken') stop(event);
    // The browser makes a click of it if it stays where it is.
    else if (use === 'view') event.stopPropagation();
  };

  const moveView = (event: TouchEvent): void => {
    const now = placeOf(event);
    isMoving ||= Math.hypot(now.x - finger.x, now.y - finger.y) > FINGER_STRAY;
    if (!isMoving) return;
    stage.scrollBy(finger.x - now.x, finger.y - now.y);
    finger = now;
  };

  const moveBoth = (event: TouchEvent): void => {
    const now = pairOf(event);
    if (pair && now) {
      stage.scrollBy(pair.x - now.x, pair.y - now.y);
      zoomBy(now.apart / pair.apart, now);
    }
    pair = now;
  };

  const move = (event: TouchEvent): void => {
    if (use === 'element') return;
    if (use === 'view') {
      event.stopPropagation();
      return moveView(event);
    }
    stop(event);
    if (use === 'pair') moveBoth(event);
  };

  const end = (event: TouchEvent): void => {
    if (use !== 'view') return;
    // A swipe that comes back to where it began is no tap.
    if (isMoving && event.cancelable) event.preventDefault();
    else if (isBeside) page.use(Choosing).clearSelection();
  };

  const options = { capture: true, passive: false };
  stage.addEventListener('touchstart', begin, options);
  stage.addEventListener('touchmove', move, options);
  stage.addEventListener('touchend', end, options);
}

function stop(event: TouchEvent): void {
  if (event.cancelable) event.preventDefault();
  event.stopPropagation();
}
