import type { ElementRecord, Page } from '@vantelle/design-format/types';

/** What an element is known by while others come and go round it. */
const markOf = ({ qtvElementId, id, ...rest }: ElementRecord): string =>
  String(qtvElementId || id || JSON.stringify(rest));

/** The number that a page has among the edited pages of its design: its earlier one unless another has more of it; null when it is gone or empty. */
export function numberAmong(page: Page | undefined, number: number, pages: readonly Page[]): number | null {
  const marks = new Set(page?.elements.map(markOf));
  const shared = pages.map(({ elements }) => elements.filter((element) => marks.has(markOf(element))).length);
  const most = Math.max(0, ...shared);
  if (most === 0) return null;
  return shared[number - 1] === most ? number : shared.indexOf(most) + 1;
}
