import type { StockHit, StockKind } from '@vantelle/host-bridge';

/** What people call the kinds of stock pictures. */
export const STOCK_KINDS: Readonly<Record<StockKind, { chip: string; one: string }>> = {
  photo: { chip: 'Photos', one: 'photo' },
  illustration: { chip: 'Illustrations', one: 'illustration' },
  vector: { chip: 'Vectors', one: 'vector' },
  video: { chip: 'Clips', one: 'clip' },
};

const count = new Intl.NumberFormat('en-GB');

/** What the results on screen are. */
export function resultsLine(kind: StockKind, words: string, total: number): string {
  const { one, chip } = STOCK_KINDS[kind];
  if (!words) return `${chip} that Pixabay's editors chose`;
  return `${count.format(total)} ${one}${total === 1 ? '' : 's'} of “${words}”`;
}

export const hitLabel = ({ tags, user }: StockHit): string =>
  [tags, user && `by ${user}`].filter(Boolean).join(' — ');

/** Minutes and seconds. */
export const clipLength = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.round(seconds) % 60).padStart(2, '0')}`;

/** How many rows of the grid a hit takes: a hundred of them are as high as a column is wide. */
export const rowsOf = ({ width, height }: StockHit): number =>
  Math.round(100 * Math.min(3, Math.max(0.3, width && height ? height / width : 1)));
