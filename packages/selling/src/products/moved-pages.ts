import type { ElementRecord, Page } from '@vantelle/design-format/types';

/** What an element is known by while others come and go round it. */
const markOf = ({ qtvElementId, id, ...rest }: ElementRecord): string =>
  String(qtvElementId || id || JSON.stringify(rest));

/** The number that a page has after an edit of its design; the same for one that is gone, or that nothing tells apart. */
export function numberAfter(number: number, before: readonly Page[], after: readonly Page[]): number {
  const marks = new Set(before[number - 1]?.elements.map(markOf));
  const shared = after.map(({ elements }) => elements.filter((element) => marks.has(markOf(element))).length);
  const most = Math.max(0, ...shared);
  return most === 0 || shared[number - 1] === most ? number : shared.indexOf(most) + 1;
}
