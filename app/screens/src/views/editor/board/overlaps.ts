import type { OpenPage } from '../page/open-page.ts';
import { namedTogether } from '../page/elements/counted-as-one.ts';

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** A smaller share of an element that another covers is no more than two edges that meet. */
const LEAST = 0.05;

const sharedArea = (one: Box, other: Box): number => {
  const across = Math.min(one.left + one.width, other.left + other.width) - Math.max(one.left, other.left);
  const down = Math.min(one.top + one.height, other.top + other.height) - Math.max(one.top, other.top);
  return Math.max(0, across) * Math.max(0, down);
};

/** How much of a box another one covers. */
const coveredShare = (box: Box, by: Box): number => sharedArea(box, by) / Math.max(1, box.width * box.height);

/**
 * What eyes see at once: which elements the chosen one covers, and which cover it, by their names. What lies all round it
 * is its ground.
 */
export function overlapsInWords(page: OpenPage, subject = 'It'): string {
  const [chosen, ...more] = page.chosen();
  if (!chosen || more.length) return '';
  const stack = page.pageElements().filter(({ visible }) => visible);
  const box = chosen.getBoundingRect();
  const others = (elements: typeof stack, isMet: (other: Box) => boolean): string => {
    const ids = new Set(elements.filter((one) => isMet(one.getBoundingRect())).map(({ id }) => id));
    return ids.size ? namedTogether(page.layers().filter((row) => ids.has(row.id))) : '';
  };
  const at = stack.indexOf(chosen);
  const below = others(
    stack.slice(0, at),
    (other) => coveredShare(box, other) < 0.99 && coveredShare(other, box) > LEAST,
  );
  const above = others(stack.slice(at + 1), (other) => coveredShare(box, other) > LEAST);
  const words = [below && `covers ${below}`, above && `lies under ${above}`].filter(Boolean);
  return words.length ? `. ${subject} ${words.join(' and ')}` : '';
}
