import { record, text } from '@vantelle/design-format';
import type { ElementRecord } from '../element-record.ts';
import { animationOf } from './catalogue.ts';
import { effectOf, entranceOf, type Newcomer } from './page-effects.ts';
import { animationIdOf, leaderOf, playable, readTiming, type Timing, USUAL_EASE } from './reading.ts';
import type { AnimationKind, Family, Film, FilmPage } from './records.ts';

/** How and when one element moves, in seconds from the start of its page. */
export interface Move extends Timing {
  element: ElementRecord;
  kind: AnimationKind;
}

/** Seconds that an element has to come in. */
export const SLOT = 0.5;
/** Of a crowded page's time, the share in which all elements come in. */
const ENTERING = 2 / 3;

/** The timing of exits and loops that have none of their own: their page's last second, and all of it. */
export function usualTiming(family: Family, pageSeconds: number): Timing | null {
  const splitText = false;
  if (family === 'loop') return { startTime: 0, duration: pageSeconds, easing: 'none', splitText };
  if (family !== 'exit') return null;
  const startTime = Math.max(0, pageSeconds - 1);
  return { startTime, duration: Math.min(0.8, pageSeconds), easing: 'power1.in', splitText };
}

/** The element that an element moves with: the frame that a photo is cut out by, or the text that a text repeats. */
export function carrierOf(element: ElementRecord, ids: Pick<ReadonlySet<string>, 'has'>): string | null {
  const frame = text(record(element.clipPath).id);
  // Elements without an id belong to nobody.
  return [frame, leaderOf(element)].find((id) => id && ids.has(id)) ?? null;
}

const isText = ({ qtvElementType }: ElementRecord): boolean => qtvElementType === 'text';

/** The elements that take part in a page's order, each with its animation; null for one that only takes its time. */
function castOf(
  page: FilmPage,
  size: Pick<Film, 'width' | 'height'>,
): [ElementRecord, AnimationKind | null][] {
  const elements = playable(page);
  const ids = new Set(elements.map(({ id }) => text(id)));
  const frames = new Set(elements.map(({ clipPath }) => text(record(clipPath).id)).filter(Boolean));
  const texts = elements.filter(isText);
  const topmost = texts.toSorted((one, other) => Number(one.top) - Number(other.top))[0];
  const effect = effectOf(page.effect);
  const kindOf = (element: ElementRecord): AnimationKind | null => {
    const own = animationIdOf(element);
    if (own) return animationOf(own);
    if (!effect) return null;
    const isOddText = texts.indexOf(element) % 2 === 0;
    const newcomer: Newcomer = { element, page: size, isTopmostText: element === topmost, isOddText };
    return entranceOf(effect, newcomer, frames.has(text(element.id)));
  };
  return elements
    .filter((element) => animationIdOf(element) !== 'none' && carrierOf(element, ids) === null)
    .filter((element) => effect || animationIdOf(element))
    .map((element) => [element, kindOf(element)]);
}

/** How long each of so many elements has to come in, so that the page is seen whole before it goes. */
function slotOf(count: number, pageSeconds: number): number {
  const isSeenWhole = SLOT * (count + 1) <= pageSeconds;
  return isSeenWhole ? SLOT : Math.min(SLOT, (pageSeconds * ENTERING) / count);
}

/**
 * How the elements of a page move. They come in one after the other, each when all before it have; on a crowded page they
 * come sooner and more quickly.
 */
export function movesOf(page: FilmPage, size: Pick<Film, 'width' | 'height'>): Move[] {
  const cast = castOf(page, size).map(([element, kind]) => {
    const timing = readTiming(element, kind?.ease) ?? (kind && usualTiming(kind.family, page.time));
    return { element, kind, timing };
  });
  let waiting = cast.filter(({ timing }) => !timing).length;
  const slot = slotOf(waiting, page.time);
  let free = 0;
  return cast.flatMap(({ element, kind, timing }) => {
    const startTime = timing?.startTime ?? Math.min(free, page.time - slot * waiting--);
    const duration = timing?.duration ?? slot;
    const stays = kind?.family === 'exit' || kind?.family === 'loop';
    if (!stays) free = Math.max(free, startTime + duration);
    const easing = timing?.easing ?? kind?.ease ?? USUAL_EASE;
    return kind
      ? [{ element, kind, startTime, duration, easing, splitText: timing?.splitText ?? false }]
      : [];
  });
}
