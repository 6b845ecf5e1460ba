/** Measures drawing by hand on a page of 1,000 elements: `npx node app/screens/bench/drawing.ts`. */
import type { EditorBench } from './editor-page.ts';
import { buildPage, openPage } from './window.ts';

declare const bench: EditorBench;

const { page, close } = await openPage(buildPage('editor-page.ts'));

const median = (times: readonly number[]): number =>
  times.toSorted((one, other) => one - other)[times.length >> 1]!;

const PENS = [
  ['pen', 'pen', 'mouse'],
  ['crayon', 'crayon', 'mouse'],
  ['pen with pressure', 'pen', 'pen'],
] as const;

try {
  await page.evaluate(() => bench.open('crowded'));
  // 36,000 events are ten minutes. The first long stroke finds nothing warm.
  for (const events of [500, 36_000, 36_000])
    for (const [name, pen, pointer] of PENS) {
      const { ink, lift } = await page.evaluate(([which, type, count]) => bench.stroke(which, type, count), [
        pen,
        pointer,
        events,
      ] as const);
      const each = median(ink).toFixed(1);
      console.log(
        `${name}, ${events} events: ${each} ms for each (goal 4), lifted: ${Math.round(lift)} ms (goal 50)`,
      );
    }
} finally {
  await close();
}
