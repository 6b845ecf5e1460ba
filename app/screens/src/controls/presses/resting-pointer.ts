import { TYPED_INTO } from '../key-owner.ts';

/** So long somebody with slow hands takes from one click of a double click to the other, or to see what has come. */
export const TO_SEE_MS = 1600;
/** What a wheel or a key brings under the pointer in this time was looked for there. */
const ASKED_MS = 500;
/** How far a pointer wanders in a hand that holds it still. */
const WANDERS: Readonly<Record<string, number>> = { touch: 24, pen: 12 };
const MOUSE_WANDERS = 8;

const CONTROLS =
  'a, button, label, input, select, textarea, summary, [role=button], [role=option], [role^=menuitem]';
/** Elsewhere all that lies on a board, and all of a dialog or a panel, is one thing. */
const GROUNDS = '[data-board], dialog, [role=dialog], [popover], section, aside, nav, main';

type At = Pick<PointerEvent, 'clientX' | 'clientY' | 'pointerType'>;

/** What a person takes for one thing that can be pressed. */
const thingOf = (target: EventTarget | null): Element =>
  target instanceof Element
    ? (target.closest(CONTROLS) ?? target.closest(GROUNDS) ?? document.body)
    : document.body;

const wordsOf = (thing: Element): string =>
  thing.ariaLabel || thing.getAttribute('title') || thing.textContent;

/** A place where the pointer rests, with what the person has found there. */
export class RestingPointer {
  #at: At | null = null;
  #found: Element | null = null;
  /** What else could be pressed at the last press. */
  #others: ReadonlySet<Element> = new Set();
  #over: Element | null = null;
  #cameAt = 0;
  #askedAt = -Infinity;

  /** The pointer moves: what it gets to was there to be seen. What it drags tells nothing of what lies below. */
  move(event: PointerEvent): void {
    if (!this.#hasGone(event)) return;
    if (event.buttons) this.leave();
    else this.#find(event, thingOf(event.target));
  }

  /** Something else is under the pointer, which may have come by itself. */
  meet(event: PointerEvent): void {
    // A finger meets things only with its taps: what has come since the last one may have stood there for long.
    if (event.pointerType === 'touch') return;
    const thing = thingOf(event.target);
    if (thing === this.#over) return;
    if (event.timeStamp - this.#askedAt < ASKED_MS) return this.#find(event, thing);
    this.#over = thing;
    this.#cameAt = event.timeStamp;
  }

  /** The person asks for something else under the pointer, by a wheel or a key. */
  ask({ timeStamp }: Event): void {
    this.#askedAt = timeStamp;
  }

  /** Wherever the pointer comes next, the person has moved it there. */
  leave(): void {
    this.#at = null;
  }

  /** Whether a press meets what has only just come; any other is noted as what the person has found here. */
  isSurprised(event: PointerEvent): boolean {
    const thing = thingOf(event.target);
    if (!this.#hasGone(event) && !this.#knows(thing) && event.timeStamp - this.#cameAt < TO_SEE_MS)
      return true;
    this.#find(event, thing);
    this.#others = new Set(document.getElementsByTagName(thing.tagName));
    // What comes from now on, this press has brought.
    this.#askedAt = -Infinity;
    return false;
  }

  #hasGone({ clientX, clientY, pointerType }: At): boolean {
    if (!this.#at) return true;
    const far = WANDERS[pointerType] ?? MOUSE_WANDERS;
    return Math.hypot(clientX - this.#at.clientX, clientY - this.#at.clientY) > far;
  }

  #find({ clientX, clientY, pointerType, timeStamp }: PointerEvent, thing: Element): void {
    this.#at = { clientX, clientY, pointerType };
    this.#found = this.#over = thing;
    this.#cameAt = timeStamp;
  }

  #knows(thing: Element): boolean {
    const { clientX, clientY } = this.#at!;
    return (
      thing === this.#found ||
      this.#isMadeAnew(thing) ||
      // A field that has come with the cursor in it is the one that is being typed into.
      (thing === document.activeElement && thing.matches(TYPED_INTO)) ||
      // The pointer has gone over the edge between two neighbours.
      thingOf(document.elementFromPoint(clientX, clientY)) === this.#found
    );
  }

  /** Whether it is what the person pressed, made anew by its screen: the “+” that they press again. */
  #isMadeAnew(thing: Element): boolean {
    const before = this.#found!;
    return !before.isConnected && !this.#others.has(thing) && wordsOf(thing) === wordsOf(before);
  }
}
