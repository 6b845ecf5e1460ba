import type { Desktop } from '@vantelle/desktop';
import { exportPages } from '../../exports/pages/export-pages.ts';
import { TooMuchWork, watchWork, withinWork } from '../../exports/pages/within-work.ts';
import type { DrawnFile } from '../../export-page/drawn-file.ts';

/** The longest side of a bitmap, and how long a page may work on it, in milliseconds. */
interface Wanted {
  side: number;
  limit: number;
}

/** Every drawing is drawn small; a slow one gets a bitmap for pages, too. */
const SMALL: Wanted = { side: 500, limit: 5000 };
const LARGE: Wanted = { side: 2400, limit: 15_000 };

/** A drawing whose small picture takes this long would hold up every change of a design. */
const SLOW = 250;

/** How long a page has worked on a drawing's pictures, in milliseconds; null for one that it would never have finished. */
export interface DrawingTimes {
  small: number | null;
  /** Only slow drawings have it. */
  large?: number | null;
}

/** What a hidden page has made of a drawing. One that no browser can read has no picture. */
export interface FirstLook {
  times: DrawingTimes;
  picture?: DrawnFile;
  /** Stands for a slow drawing on pages. */
  bitmap?: DrawnFile;
}

/** The page has ended while it was drawing. */
export class PageLost extends Error {}

async function draw(
  desktop: Desktop,
  svg: Uint8Array,
  { side, limit }: Wanted,
): Promise<DrawnFile | 'unreadable' | 'endless'> {
  let hasBegun = false;
  const drawing = exportPages(desktop).use(async (page) => {
    const worked = await watchWork(page);
    hasBegun = true;
    const drawn = await withinWork(page, limit, () =>
      // A page that still answers has found nothing to draw.
      page.call('drawFile', { svg, side }).catch(() => page.evaluate<'unreadable'>('"unreadable"')),
    );
    if (drawn === 'unreadable') return drawn;
    return { ...drawn, milliseconds: Math.min(drawn.milliseconds, await worked()) };
  });
  return drawing.catch((cause: unknown) => {
    if (cause instanceof TooMuchWork) return 'endless';
    throw hasBegun ? new PageLost('The page ended over a drawing.', { cause }) : cause;
  });
}

/** Draws an SVG file out of sight, where one that never ends locks up nobody. */
export async function firstLook(desktop: Desktop, svg: Uint8Array): Promise<FirstLook> {
  const picture = await draw(desktop, svg, SMALL);
  if (picture === 'unreadable') return { times: { small: 0 } };
  if (picture === 'endless') return { times: { small: null } };
  const small = picture.milliseconds;
  if (small < SLOW) return { times: { small }, picture };
  const large = await draw(desktop, svg, LARGE);
  return typeof large === 'string'
    ? { times: { small, large: null }, picture, bitmap: picture }
    : { times: { small, large: large.milliseconds }, picture, bitmap: large };
}
