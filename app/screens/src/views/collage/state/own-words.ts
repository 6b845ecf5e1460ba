import { pageNow, type CollageItem, type CollageProject } from '@vantelle/design-format/collage/index';

/**
 * The collage after a change, in which words that a template brought are the person's own once they were changed: the next
 * template leaves them. A page that is resized or copied changes all of them, which says nothing about any.
 */
export function withOwnWords(next: CollageProject, before: CollageProject): CollageProject {
  const isSamePage =
    pageNow(next) === pageNow(before) && next.width === before.width && next.height === before.height;
  if (!isSamePage || next.items === before.items) return next;
  const old = new Map(before.items.map((item) => [item.id, item]));
  const isTouched = (item: CollageItem): boolean =>
    item.kind === 'text' && Boolean(item.fromTemplate) && old.has(item.id) && old.get(item.id) !== item;
  if (!next.items.some(isTouched)) return next;
  const items = next.items.map((item) => {
    if (item.kind !== 'text' || !isTouched(item)) return item;
    const { fromTemplate: _template, ...own } = item;
    return { ...own, inTemplate: true as const };
  });
  return { ...next, items };
}
