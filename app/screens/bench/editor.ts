/** Measures opening, switching and saving designs of 50 pages: `npx node app/screens/bench/editor.ts`. */
import type { EditorBench } from './editor-page.ts';
import { buildPage, openPage } from './window.ts';

declare const bench: EditorBench;

const { page, close } = await openPage(buildPage('editor-page.ts'));

/** The first time is told apart: it finds nothing warm. */
async function report(name: string, goal: number, work: (index: number) => Promise<number>): Promise<void> {
  const times: number[] = [];
  for (let index = 0; index < 12; index++) {
    times.push(await work(index));
    await page.waitForTimeout(100);
  }
  const [first, ...others] = times.map((time) => Math.round(time * 10) / 10);
  others.sort((one, other) => one - other);
  console.log(
    `${name}: ${others[others.length >> 1]} ms, at most ${others.at(-1)}, at first ${first} (goal ${goal})`,
  );
}

try {
  await report('opening', 60, (index) => page.evaluate((id) => bench.open(id), `design${index}`));
  await report('another tab', 60, (index) => page.evaluate((id) => bench.activate(id), `design${index}`));
  await report('a save holds the window up', 4, () => page.evaluate(() => bench.save()));
} finally {
  await close();
}
