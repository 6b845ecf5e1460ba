import type { CollageLayout } from './layouts.ts';

interface Size {
  width: number;
  height: number;
}

/** The shapes of pages that layouts are made for, as width by height. */
export const PAGE_RATIOS: Readonly<Record<string, number>> = {
  '1:1': 1,
  '4:5': 4 / 5,
  '9:16': 9 / 16,
  '16:9': 16 / 9,
  A4: 1 / Math.SQRT2,
};

/** The name of the page's proportions, or of those that come closest. */
export function ratioOf({ width, height }: Size): string {
  const distance = (ratio: number): number => Math.abs(Math.log(width / height / ratio));
  return Object.entries(PAGE_RATIOS).toSorted(([, one], [, other]) => distance(one) - distance(other))[0]![0];
}

/** Whether a layout was made for a page of these proportions, or for any. */
export const suitsPage = ({ ratios }: Pick<CollageLayout, 'ratios'>, page: Size): boolean =>
  ratios?.includes(ratioOf(page)) ?? true;
