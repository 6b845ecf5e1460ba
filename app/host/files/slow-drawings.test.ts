/*
 * Checks, through a test host, what pages are given for stored SVG drawings that may be slow to
 * draw. The hidden page is a stub that answers with a chosen drawing time, so no test depends on
 * real drawing speed. Each test sets that time, stores drawings in the vault, asks for them by
 * address, and compares the file that comes back, the draws counted or the files left on disk.
 */
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { Page } from '@vantelle/desktop';
import { expect, onTestFinished, test, vi } from 'vitest';
import { testHost, type TestHost } from '../test-host.ts';

const drawing = (body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20">${body}</svg>`;
const SLOW = drawing('<filter id="a"><feMorphology radius="50"/></filter>');
/**
 * Thirty references pass the limit of 20, which is enough for a trial without any filter.
 */
const REPEATING = drawing('<use href="#a"/>'.repeat(30));
/**
 * One reference times one filter step is 1, far below 100, so this never reaches a hidden page.
 */
const PLAIN = drawing('<filter id="a"><feDropShadow dx="2"/></filter><path filter="url(#a)" d="M0 0h9v9"/>');
/**
 * Neither count is enough alone: 10 references stay below 20, but 10 × 11 steps make 110, over the
 * limit of 100.
 */
const BLURRED = drawing(
  `<filter id="a">${'<feGaussianBlur stdDeviation="9"/>'.repeat(11)}</filter>${'<path filter="url(#a)"/>'.repeat(10)}`,
);

/** A host whose hidden pages take so many milliseconds for a drawing, or never end. */
async function withPages(milliseconds: number): Promise<{ host: TestHost; drawn: number[] }> {
  const host = await testHost();
  const drawn: number[] = [];
  const call = (_name: string, { side }: { side: number }): Promise<unknown> => {
    drawn.push(side);
    const facts = {
      milliseconds,
      width: 40,
      height: 20,
      isStated: true,
      picture: 'data:image/png;base64,AA',
    };
    // A promise that never settles leaves the time limit as the only way out.
    return milliseconds === Infinity ? new Promise(() => {}) : Promise.resolve(facts);
  };
  const page = { closed: false, load: async () => {}, close: () => {}, call } as unknown as Page;
  host.desktop.openPage = async () => page;
  return { host, drawn };
}

/** What a page gets that asks for a stored drawing. */
async function shown(host: TestHost, svg: string, source = 'design'): Promise<string | null> {
  const { ref } = await host.vault.addAsset(null, Buffer.from(svg), { ext: 'svg', source });
  const place = path.relative(host.vault.root, host.vault.resolve(ref)!);
  const file = await host.desktop.fileFor(`pellu://vault/${place}`);
  return file && fs.readFileSync(file, 'utf8');
}

test('a drawing that takes long is drawn once, and pages show its bitmap at the same size', async () => {
  const { host, drawn } = await withPages(300);
  for (const svg of [SLOW, SLOW, REPEATING, BLURRED])
    expect(await shown(host, svg)).toMatch(/^<svg [^>]*width="40" height="20".*<image .*data:image\/png/);
  // Three different drawings take two draws each, a trial and then the bitmap, as 300 ms is over
  // the limit of 250. The second SLOW comes from the kept file.
  expect(drawn).toHaveLength(6);
  // Wrapping SLOW in another drawing changes its hash, so it is stored anew as a texture and not
  // found as the design's file.
  expect([await shown(host, PLAIN), await shown(host, drawing(SLOW), 'texture')]).toEqual([null, null]);
  expect(drawn).toHaveLength(6);
});

test('one that is quickly drawn stays as it is', async () => {
  const { host } = await withPages(5);
  expect(await shown(host, SLOW)).toBe(SLOW);
});

test('one that never ends is refused, and has a sentence in its place where a design brought it', async () => {
  const { host } = await withPages(Infinity);
  const { id } = host.vault.createDesign({ width: 5, height: 5 });
  // Intervals stay real, since the one below has to move the faked clock. Each step of 20 seconds
  // exceeds the 15 that a draw may take, and it repeats because draws start only after files are
  // read.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const waiting = setInterval(() => vi.advanceTimersByTime(20_000), 5);
  onTestFinished(() => clearInterval(waiting));
  const adding = host.desktop.call('asset:add-bytes', id, Buffer.from(SLOW), 'svg', 'card.svg');
  await expect(adding).rejects.toThrow('card.svg takes too long to draw; save it as a PNG');
  expect(await shown(host, SLOW)).toContain('This drawing takes too long to show');
  // The next run tries again.
  const drawn = path.join(host.folder, 'drawn-pictures');
  // The refused drawing leaves no file under its own hash, which would outlast this run.
  expect(fs.readdirSync(drawn)).toEqual(['refused.svg']);
  // So it does with one that an older version has refused for good.
  const later = (await withPages(5)).host;
  const kept = path.join(later.folder, 'drawn-pictures');
  fs.mkdirSync(kept);
  const hash = createHash('sha256').update(SLOW).digest('hex');
  fs.copyFileSync(path.join(drawn, 'refused.svg'), path.join(kept, `${hash}.svg`));
  expect(await shown(later, SLOW)).toBe(SLOW);
});
