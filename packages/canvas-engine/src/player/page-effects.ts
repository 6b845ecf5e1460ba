import { text } from '@vantelle/design-format';
import type { ElementRecord } from '../element-record.ts';
import { drop, fadeIn, fromAbove, fromBelow, fromLeft, fromRight } from './kinds/page-entrances.ts';
import type { AnimationKind, Film } from './records.ts';

/** What a page effect may ask about the element that it brings in. */
export interface Newcomer {
  element: ElementRecord;
  page: Pick<Film, 'width' | 'height'>;
  /** The first text of the page, from its top. */
  isTopmostText: boolean;
  /** Whether it is the first, third, fifth … text of the stack. */
  isOddText: boolean;
}

type Entrance = (newcomer: Newcomer) => AnimationKind;

/** How a page brings in the elements that have no animation of their own. */
interface PageEffect {
  /** As it is stored in a page's `effect`. */
  id: string;
  name: string;
  photo: Entrance;
  text: Entrance;
}

const fromSides: Entrance = ({ isOddText }) => (isOddText ? fromLeft : fromRight);

/** The effects on offer. Shapes fade in under each of them. */
export const PAGE_EFFECTS: readonly PageEffect[] = [
  {
    id: 'effect1',
    name: 'Fade and drop',
    photo: () => fadeIn,
    text: ({ isTopmostText }) => (isTopmostText ? fromAbove : drop),
  },
  { id: 'effect2', name: 'Rise and fall', photo: () => fromBelow, text: () => fromAbove },
  { id: 'effect3', name: 'Texts from the sides', photo: () => fromBelow, text: fromSides },
  {
    id: 'effect4',
    name: 'From all sides',
    photo: ({ element, page }) => (Number(element.top) <= page.height / 2 ? fromAbove : fromBelow),
    text: fromSides,
  },
];

/** A page's effect; null for one whose elements only move when they have an animation of their own. */
export function effectOf(id: unknown): PageEffect | null {
  if (!id || id === 'own') return null;
  const effect = PAGE_EFFECTS.find((one) => one.id === id);
  if (!effect) throw new Error('This effect type is unsupported');
  return effect;
}

const mimeOf = ({ qtvMineType }: ElementRecord): string => text(qtvMineType);

/** How an effect brings an element in; null for what it leaves alone, such as videos and groups. */
export function entranceOf(
  effect: PageEffect,
  newcomer: Newcomer,
  framesPhoto: boolean,
): AnimationKind | null {
  const { element } = newcomer;
  const isPhoto = element.qtvElementType === 'image' && !mimeOf(element).includes('video');
  if (isPhoto || framesPhoto) return effect.photo(newcomer);
  if (element.qtvElementType === 'text') return effect.text(newcomer);
  return element.qtvElementType === 'shape' ? fadeIn : null;
}
