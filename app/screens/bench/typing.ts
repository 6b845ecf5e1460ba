/** Measures typing on a page of 3,000 elements: `npx node app/screens/bench/typing.ts`. */
import type { EditorBench } from './editor-page.ts';
import { buildPage, openPage } from './window.ts';

declare const bench: EditorBench;

const { page, close } = await openPage(buildPage('editor-page.ts'));

const median = (times: readonly number[]): string =>
  times.toSorted((one, other) => one - other)[times.length >> 1]!.toFixed(1);

try {
  await page.evaluate(() => bench.open('packed'));
  const letters = await page.evaluate(() => bench.type(40));
  console.log(`a letter: ${median(letters.map(({ key }) => key))} ms`);
  console.log(`its frame: ${median(letters.map(({ frame }) => frame))} ms (goal 3)`);
  const whole: number[] = [];
  for (let time = 0; time < 15; time++) whole.push((await page.evaluate(() => bench.redraw())).frame);
  console.log(`a frame that draws the whole page: ${median(whole)} ms`);
} finally {
  await close();
}
