/** Measures the library screen with 10,000 designs: `npx node apps/editor-ui/bench/library.ts`. */
import { spawnSync } from 'node:child_process';
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { Page } from 'playwright-core';
import { openLibrary } from './library-window.ts';

const DESIGNS = 10_000;
const FRAME = 1000 / 60;

function buildEditor(): string {
  const folder = mkdtempSync(path.join(tmpdir(), 'vantelle-library-'));
  const { status } = spawnSync('npx', ['--no-install', 'ng', 'build', '--output-path', folder], {
    cwd: path.resolve(import.meta.dirname, '..'),
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) throw new Error('The editor could not be built.');
  return path.join(folder, 'browser');
}

const report = (name: string, times: readonly number[], goal: number): void => {
  const sorted = times.toSorted((one, other) => one - other);
  const [middle, most] = [sorted[sorted.length >> 1]!, sorted.at(-1)!];
  console.log(`${name}: ${middle.toFixed(1)} ms, at most ${most.toFixed(1)} (goal ${goal})`);
};

/** From the library's answer to the frame that shows the first cards, and to the one that shows their covers. */
const firstScreen = (page: Page): Promise<{ cards: number; covers: number }> =>
  page.evaluate(async () => {
    const frame = (): Promise<number> => new Promise((done) => requestAnimationFrame(done));
    const isIn = (card: Element): boolean => card.getBoundingClientRect().top < innerHeight;
    const covers = (): HTMLImageElement[] => [
      ...document.querySelectorAll<HTMLImageElement>('[data-id] img'),
    ];
    while (!covers().length) await frame();
    await frame();
    const cards = performance.now();
    while (
      !covers()
        .filter(isIn)
        .every((cover) => cover.complete)
    )
      await frame();
    await frame();
    const answered = performance.getEntriesByName('answered')[0]!.startTime;
    return { cards: cards - answered, covers: performance.now() - answered };
  });

/** The times between frames while the list scrolls by a card's height about eight times a second. */
const scroll = (page: Page, step: number): Promise<number[]> =>
  page.evaluate(async (pixels) => {
    const frame = (): Promise<number> => new Promise((done) => requestAnimationFrame(done));
    const main = document.querySelector('pellu-home main')!;
    const times: number[] = [];
    let last = await frame();
    for (let count = 0; count < 600; count++) {
      main.scrollBy(0, pixels);
      const now = await frame();
      times.push(now - last);
      last = now;
    }
    return times;
  }, step);

/** From a letter to the frame that shows its results. */
async function typeLetters(page: Page, text: string): Promise<number[]> {
  await page.evaluate(() => {
    const times: number[] = [];
    Object.assign(window, { times });
    addEventListener(
      'keydown',
      () => {
        const start = performance.now();
        const seen = new MutationObserver(() => {
          seen.disconnect();
          requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - start)));
        });
        seen.observe(document.querySelector('pellu-library')!, {
          subtree: true,
          childList: true,
          characterData: true,
        });
      },
      true,
    );
  });
  await page.locator('.home-find').focus();
  await page.keyboard.type(text, { delay: 150 });
  await page.waitForTimeout(300);
  return page.evaluate(() => (window as never as { times: number[] }).times);
}

const folder = process.argv[2] ?? buildEditor();
const first: { cards: number; covers: number }[] = [];
for (let run = 0; run < 7; run++) {
  const { page, close } = await openLibrary(folder, DESIGNS);
  first.push(await firstScreen(page));
  await close();
}
report(
  'first cards after their data',
  first.map(({ cards }) => cards),
  100,
);
report(
  'first covers after their data',
  first.map(({ covers }) => covers),
  100,
);

const { page, close } = await openLibrary(folder, DESIGNS);
await firstScreen(page);
for (const step of [30, 120]) {
  const times = await scroll(page, step);
  const dropped = times.reduce((sum, time) => sum + Math.max(0, Math.round(time / FRAME) - 1), 0);
  console.log(`scrolling ${step} px a frame: ${dropped} of ${times.length} frames dropped (goal 0)`);
}
report('results after a letter', await typeLetters(page, 'wedding invitation'), 50);
await close();
