import type { LibraryView } from './library-look.ts';
import type { GridShape } from '../../controls/lists/grid-stretch.ts';
import { clamp } from '../../controls/words-and-numbers/rounding.ts';

/** Wide windows get larger cards rather than ever more of them. */
const LEAST_WIDTH = { from: 170, to: 250, share: 1 / 10 };
const GAP = 20;
/** The name and the line under it. */
const WORDS = 48;
const EXCERPT = 18;
const ROW = 60;

/** `excerpts`: every card has a line for the words that a search found. */
export function gridShape(width: number, view: LibraryView, excerpts: boolean): GridShape {
  const more = excerpts ? EXCERPT : 0;
  if (view === 'list') return { columns: 1, height: ROW + more, gap: 2 };
  const least = clamp(width * LEAST_WIDTH.share, LEAST_WIDTH.from, LEAST_WIDTH.to);
  const columns = Math.max(1, Math.floor((width + GAP) / (least + GAP)));
  const column = (width - GAP * (columns - 1)) / columns;
  return { columns, height: Math.round(column) + WORDS + more, gap: GAP };
}

/** The card that a key leads to from another one; null for a key that leads nowhere. */
export function cardAfterKey(
  key: string,
  at: number,
  count: number,
  { columns }: GridShape,
  rowsInView: number,
): number | null {
  const steps: Readonly<Record<string, number>> = {
    ArrowLeft: -1,
    ArrowRight: 1,
    ArrowUp: -columns,
    ArrowDown: columns,
    PageUp: -columns * rowsInView,
    PageDown: columns * rowsInView,
    Home: -count,
    End: count,
  };
  const step = steps[key];
  if (step === undefined || !count) return null;
  const next = at + step;
  const last = count - 1;
  if (next >= 0 && next <= last) return next;
  // The last row may be short: going down into it ends at its last card. Elsewhere an arrow stops at the edge.
  const isDown = next > last && Math.floor(last / columns) > Math.floor(at / columns);
  if (key === 'ArrowUp' || (key === 'ArrowDown' && !isDown)) return at;
  return next < 0 ? 0 : last;
}
