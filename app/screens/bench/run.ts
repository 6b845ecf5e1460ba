/** Measures the board: `npx node app/screens/bench/run.ts`. */
import type { Bench } from './page.ts';
import { buildPage, openPage } from './window.ts';

declare const bench: Bench;
declare const gc: () => void;

const median = (times: readonly number[]): number =>
  times.toSorted((one, other) => one - other)[times.length >> 1]!;

const report = (name: string, times: readonly number[], goal: number): void =>
  console.log(
    `${name}: ${median(times).toFixed(1)} ms, at most ${Math.max(...times).toFixed(1)} (goal ${goal})`,
  );

const { page, close } = await openPage(buildPage());
try {
  const text = await page.evaluate(() => bench.text(50));
  const repeat = async (times: number, work: (index: number) => Promise<number>): Promise<number[]> => {
    const results: number[] = [];
    for (let index = 0; index < times; index++) results.push(await work(index));
    return results;
  };
  const first = await page.evaluate((design) => bench.open(design), text);
  console.log(`first design of the window: ${first.toFixed(1)} ms`);
  report(
    'text of 50 pages to a finished page',
    await repeat(15, () => page.evaluate((design) => bench.open(design), text)),
    60,
  );
  report(
    'another page',
    await repeat(15, (index) => page.evaluate((at) => bench.goToPage(at), index + 1)),
    60,
  );
  report('a change and its step', await repeat(15, () => page.evaluate(() => bench.change())), 10);
  report('undo', await repeat(15, () => page.evaluate(() => bench.undo())), 50);
  report('reading the page for a save', await repeat(15, () => page.evaluate(() => bench.fold())), 4);
  const memory = await page.evaluate(() => {
    gc();
    return (performance as never as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize;
  });
  console.log(`script memory with 2,000 elements: ${(memory / 1e6).toFixed(1)} MB (goal 16)`);
} finally {
  await close();
}
