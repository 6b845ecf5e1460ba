/** Measures small changes on a page of 1,000 elements: `npx node app/screens/bench/steps.ts`. */
import type { EditorBench } from './editor-page.ts';
import { spansBetween } from './main-thread.ts';
import { buildPage, openPage } from './window.ts';

declare const bench: EditorBench;

const { page, close } = await openPage(buildPage('editor-page.ts'));

const median = (times: readonly number[]): number =>
  times.toSorted((one, other) => one - other)[times.length >> 1]!;

/** What the page works from a change to the picture that shows it. */
async function workOf(run: () => Promise<unknown>): Promise<number> {
  const spans = await spansBetween(page, ['change', 'shown'], run);
  return median(spans.map(({ work }) => work));
}

try {
  await page.evaluate(() => bench.open('crowded'));
  const whole = await workOf(() => page.evaluate(() => bench.redraws(20)));
  console.log(`drawing the whole page: ${whole.toFixed(1)} ms of work`);
  const report = async (name: string, run: () => Promise<unknown>): Promise<void> => {
    const work = await workOf(run);
    console.log(`${name}: ${work.toFixed(1)} ms, ${(work / whole).toFixed(2)} of the whole page`);
  };
  await report('a step of a slider', () => page.evaluate(() => bench.steps('opacity', 40)));
  await report('a colour that is tried', () => page.evaluate(() => bench.steps('fill', 40)));
  await report('a click', () => page.evaluate(() => bench.clicks(15)));
} finally {
  await close();
}
