// What strangers' designs say of their motion, read with care.
import { list, number, oneOf, positive, record, text, type Page } from '@vantelle/design-format';
import type { ElementRecord } from '../element-record.ts';
import type { AnimationChoices, Direction } from './records.ts';

/** When an element moves, in seconds from the start of its page. */
export interface Timing {
  startTime: number;
  duration: number;
  easing: string;
  /** Whether a text moves letter by letter. */
  splitText: boolean;
}

/** The ease of whoever chose none. */
export const USUAL_EASE = 'power1.out';

/** An element's own timing; null when it has none that could be played. One that names no ease has its animation's. */
export function readTiming(element: object, ease = USUAL_EASE): Timing | null {
  const option = record((element as ElementRecord).qtvAnimationOption);
  const duration = number(option.duration);
  if (duration <= 0) return null;
  return {
    startTime: Math.max(0, number(option.startTime)),
    duration,
    easing: typeof option.easing === 'string' ? option.easing || USUAL_EASE : ease,
    splitText: option.splitText === true,
  };
}

const DIRECTIONS: readonly Direction[] = ['left', 'right', 'up', 'down'];

export function readChoices(element: object): AnimationChoices {
  const { direction, intensity } = record((element as ElementRecord).qtvAnimationParams);
  return { direction: oneOf(direction, DIRECTIONS, 'right'), intensity: positive(intensity) ?? 1 };
}

/** An element's animation; empty where its page decides. */
export const animationIdOf = (element: object): string => text((element as ElementRecord).qtvAnimationType);

/** The id of the text that an element repeats; empty when it repeats none. */
export function leaderOf(element: object): string {
  const id = text((element as ElementRecord).qtvFlowObjectId);
  return id === '__None__' ? '' : id;
}

/** The elements of a page that are played. Hidden layers never show. */
export const playable = ({ elements }: Pick<Page, 'elements'>): ElementRecord[] =>
  (list(elements) as ElementRecord[]).filter((element) => element?.visible !== false);

/** A page whose frames move as the photos in them were told to: people choose the photo, which its frame carries. */
export function animateFrames<Played extends Pick<Page, 'elements'>>(page: Played): Played {
  const animated = playable(page).filter((element) => animationIdOf(element));
  const photos = new Map(animated.map((element) => [text(record(element.clipPath).id), element]));
  photos.delete('');
  if (!photos.size) return page;
  const elements = (page.elements as ElementRecord[]).map((element) => {
    const photo = photos.get(text(element.id));
    if (!photo) return element;
    const { qtvAnimationType, qtvAnimationOption, qtvAnimationParams } = photo;
    return { ...element, qtvAnimationType, qtvAnimationOption, qtvAnimationParams };
  });
  return { ...page, elements };
}

/** Whether an element is a clip, or a picture that is played from its frames, or a group that shows one. */
function isFilmed(element: object): boolean {
  const { videoSrc, spriteSrc, objects, _objects } = record(element);
  // A group on a canvas keeps its members under another name than its record does.
  return (
    Boolean(videoSrc || spriteSrc) || playable({ elements: (objects ?? _objects) as never }).some(isFilmed)
  );
}

/** Whether an element that shows moves by itself: it has an animation of its own, or is a clip. */
export const isAnimated = (element: object): boolean =>
  (element as ElementRecord).visible !== false &&
  (isFilmed(element) || !['', 'none'].includes(animationIdOf(element)));

/** Whether anything moves on a page: it has an effect that brings its elements in, or one of them moves by itself. */
export function pageMoves(page: Pick<Page, 'elements' | 'effect'>): boolean {
  if (page.effect && page.effect !== 'own') return true;
  return playable(page).some(isAnimated);
}
