import { DoubleKeys } from './double-keys.ts';
import { RestingPointer, TO_SEE_MS } from './resting-pointer.ts';
import { hearTrembling } from './trembling.ts';

/** All that one press is made of. */
const PARTS = ['mousedown', 'pointerup', 'mouseup', 'touchstart', 'touchend', 'click', 'dblclick'] as const;

/**
 * One press on these is enough, however often somebody clicks: tiles that can be dragged onto a page, too, what opens a
 * menu, and whatever else says that it adds, opens or begins something.
 */
const ONCE = 'button[draggable=true], [aria-haspopup], [data-once]';

const drop = (event: Event): void => {
  // Without the touches there would be no click to drop, and the next one would be taken for the first.
  if (!event.type.startsWith('touch')) event.preventDefault();
  event.stopImmediatePropagation();
};

/**
 * The rule for every press in the window: it does nothing to what has just come under a resting pointer. So the second
 * click of a double click, however slow, presses nothing that the first one has brought, and on a tile it counts as one
 * with the first. `takeOver` has the screens take over what a field has just given, before the press counts. Keys and
 * screen readers press what they have chosen, but a key that is struck twice at once answers no question that it has just
 * raised itself. Held, Enter presses one button once, and Escape closes one thing. Answers what ends the rule.
 */
export function installPresses(takeOver: () => void = () => {}): () => void {
  const rest = new RestingPointer();
  const keys = new DoubleKeys();
  const end = new AbortController();
  let isDropped = false;
  let hasChanged = false;
  let keyed: EventTarget | null = null;
  let begunAt = 0;
  let once: { thing: Element; at: number } | null = null;

  const begin = (event: PointerEvent): void => {
    if (!event.isPrimary) return;
    keys.forget();
    begunAt = event.timeStamp;
    isDropped = event.button === 0 && rest.isSurprised(event);
    hasChanged = false;
    if (isDropped) drop(event);
  };
  const isRepeated = ({ target, timeStamp }: Event): boolean => {
    const thing = (target as Element).closest(ONCE);
    // Slow hands hold a press for long, too: what counts is the time between two.
    if (thing && thing === once?.thing && begunAt - once.at < TO_SEE_MS) return true;
    once = thing && { thing, at: timeStamp };
    return false;
  };
  const judge = (event: MouseEvent | PointerEvent | TouchEvent): void => {
    // Keys, screen readers and labels click without a pointer.
    const isClick = event.type === 'click' && event.detail > 0;
    if (event.type === 'click' && !isClick) return;
    if (isDropped || (isClick && isRepeated(event))) return drop(event);
    if (isClick && hasChanged) takeOver();
  };
  const key = (event: KeyboardEvent): void => {
    rest.ask(event);
    if (keys.isSecond(event, ONCE) || (event.repeat && event.key === 'Escape')) return drop(event);
    if (event.key !== 'Enter') return;
    if (!event.repeat) keyed = event.target;
    else if (event.target !== keyed || (event.target as Element).matches(`button, ${ONCE}`)) drop(event);
  };
  const hear = <Name extends keyof WindowEventMap>(
    names: readonly Name[],
    listener: (event: WindowEventMap[Name]) => void,
  ): void => {
    const options = { capture: true, signal: end.signal };
    for (const name of names) window.addEventListener(name, listener, options);
  };

  hear(['pointerdown'], begin);
  hear(PARTS, judge);
  hear(['keydown'], key);
  hear(['keyup'], (event) => keys.release(event));
  hear(['change', 'focusout'], () => (hasChanged = true));
  hear(['wheel'], (event) => rest.ask(event));
  hear(['pointermove'], (event) => rest.move(event));
  hear(['pointerover'], (event) => rest.meet(event));
  const leave = (): void => {
    once = null;
    rest.leave();
  };
  const trembles = hearTrembling(leave, end.signal);
  hear(['pointercancel'], () => trembles() || rest.leave());
  hear(['pointerout'], ({ relatedTarget, pointerType }) => {
    // A finger leaves with every tap.
    if (pointerType === 'touch' || trembles()) return;
    if (!relatedTarget) rest.leave();
    if (!once?.thing.contains(relatedTarget as Node | null)) once = null;
  });
  return () => end.abort();
}
