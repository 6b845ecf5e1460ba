import type { Page } from '@vantelle/desktop';

type Worker = Pick<Page, 'workTimes'>;

/** What a page was to do took more work than it was given. */
export class TooMuchWork extends Error {}

/** How much longer than its work a step may take: other programs work, too, and files may come from afar. */
const PATIENCE = 12;
const LOOK_MS = 500;

/**
 * Tells at any time how long the busiest process of a page's browser has worked from now on, in milliseconds. Time in which
 * it had to wait for other programs doesn't count.
 */
export async function watchWork(page: Worker): Promise<() => Promise<number>> {
  const before = await page.workTimes();
  return async () => {
    const now = await page.workTimes();
    return Math.max(0, ...now.entries().map(([id, worked]) => worked - (before.get(id) ?? 0)));
  };
}

/** Fails with `TooMuchWork` once a page has worked so long on a step; the step itself isn't stopped. */
export async function withinWork<Result>(
  page: Worker,
  milliseconds: number,
  step: () => Promise<Result>,
): Promise<Result> {
  const worked = await watchWork(page);
  const started = performance.now();
  const late = Promise.withResolvers<never>();
  const look = async (): Promise<void> => {
    if ((await worked()) >= milliseconds) throw new TooMuchWork();
    if (performance.now() - started > PATIENCE * milliseconds) throw new Error('The page never answered.');
  };
  const looking = setInterval(() => void look().catch(late.reject), LOOK_MS);
  try {
    return await Promise.race([step(), late.promise]);
  } finally {
    clearInterval(looking);
  }
}
