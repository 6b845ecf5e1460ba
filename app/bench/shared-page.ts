// How long the page behind a link takes from its first byte to the design, on a desktop and on a phone whose processor is
// four times as slow. It needs a build; `--profile` tells which functions the phone spends its time in.
import fs from 'node:fs';
import path from 'node:path';
import { findChromium } from '@vantelle/desktop/find-chromium';
import type { DesignDocument } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { chromium, type Browser, type BrowserContextOptions, type CDPSession, type Page } from 'playwright';
import sharp from 'sharp';
import { inFolder, median } from '../../packages/vault/bench/measure.ts';
import { ShareClient } from '../host/sharing/client.ts';
import { CODE, publishDesign } from '../testing/publish-design.ts';
import { openSharePeer } from '../testing/share-peer.ts';

/**
 * Publishes a design to a share service that it starts itself, and times how long Chromium takes
 * to show it. `measure` gives the desktop and the phone a browser context each, types the code
 * once and then has `openOnce` time the reloads. Those type nothing, so the page has to open
 * without the code after the first visit, or the wait for the cover would not end.
 */
const PAGES = 10;
const ROUNDS = 7;
/** Milliseconds. */
const WORTH_TELLING = 10;
const PHONE = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };

async function makeDesign(vault: Vault): Promise<string> {
  const { id, document } = vault.createDesign({ name: 'Ten pages', width: 1500, height: 2100 });
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const pixels = sharp({ create: { width: 1600, height: 1200, channels: 3, background: '#808080', noise } });
  const { ref: src } = await vault.addAsset(id, await pixels.blur(4).jpeg().toBuffer(), { ext: 'jpg' });
  const text = (line: number) => ({
    type: 'textbox',
    qtvElementType: 'text',
    text: `Line ${line} of the page`,
    fontSize: 60,
    left: 100,
    top: 1200 + 90 * line,
    width: 1300,
    fill: '#28536b',
  });
  const photo = { type: 'image', qtvElementType: 'image', src, left: 100, top: 100, width: 1300 };
  // Ten pages with a photo and eight lines each make 90 elements but need one picture file, as the
  // photo has the same `src` everywhere.
  const pages = Array.from({ length: PAGES }, (_, index) => ({
    page_num: index + 1,
    background: '#fff4dd',
    backgroundImage: null,
    elements: [photo, ...Array.from({ length: 8 }, (_one, line) => text(line))],
  })) as DesignDocument['pages'];
  vault.updateDocument(id, { ...document, pages });
  return id;
}

/** Tells the functions that took long themselves, in the order in which they first ran. */
async function tellProfile(session: CDPSession): Promise<void> {
  const { profile } = await session.send('Profiler.stop');
  const own = new Map<string, number>();
  const names = new Map(profile.nodes.map(({ id, callFrame }) => [id, callFrame]));
  // `samples` and `timeDeltas` run side by side: a sample names the function on top of the stack,
  // and its delta is in microseconds. A function with several callers has several nodes, so the
  // time is added up by place: deltas of 4000 and 7000 make 11 ms, which is told, while 4000 alone
  // is not.
  profile.samples!.forEach((id, at) => {
    const { functionName, url, lineNumber, columnNumber } = names.get(id)!;
    const place = `${functionName || '(unnamed)'} ${path.basename(url)}:${lineNumber}:${columnNumber}`;
    own.set(place, (own.get(place) ?? 0) + profile.timeDeltas![at]! / 1000);
  });
  for (const [place, time] of own)
    if (time >= WORTH_TELLING) console.log(`${time.toFixed(0).padStart(6)} ms  ${place}`);
}

/** Milliseconds until the design shows. */
async function openOnce(page: Page, slower: number, profiled: boolean): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // Set before the reload, so that loading the page is slowed as well as drawing it.
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
  if (profiled) {
    await session.send('Profiler.enable');
    await session.send('Profiler.start');
  }
  // Returns once the new document has begun, without waiting for it to load. Waiting for the load
  // event could start the looking after the design already shows, and the time would come out too
  // long.
  await page.reload({ waitUntil: 'commit' });
  const time = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        // While the cover is not parsed yet, `?.` gives undefined and the next frame looks again.
        // `performance.now()` counts from the start of this document's navigation, so the result
        // does not depend on when the looking began, as long as the cover was still there.
        const look = (): unknown =>
          document.getElementById('cover')?.hidden ? resolve(performance.now()) : requestAnimationFrame(look);
        look();
      }),
  );
  if (profiled) await tellProfile(session);
  await session.detach();
  return time;
}

async function measure(
  browser: Browser,
  url: string,
  { slower, profiled, ...options }: BrowserContextOptions & { slower: number; profiled: boolean },
): Promise<number[]> {
  const context = await browser.newContext(options);
  const page = await context.newPage();
  await page.goto(url);
  await page.getByLabel('Type the code').fill(CODE);
  await page.keyboard.press('Enter');
  await page.locator('#cover').waitFor({ state: 'hidden' });
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) times.push(await openOnce(page, slower, false));
  // One more reload after the timed ones, whose time is dropped, as the profiler slows the page
  // itself.
  if (profiled) await openOnce(page, slower, true);
  await context.close();
  return times;
}

await inFolder(async (folder) => {
  const build = path.join(import.meta.dirname, '../dist');
  if (!fs.existsSync(build)) throw new Error('There is no build yet: run `npm run build` first.');
  const peer = await openSharePeer({ folder: path.join(folder, 'service'), build });
  // The client below is given no address, so this has to be set before anything is published.
  process.env.PELLU_SHARE_API = peer.base;
  const vault = Vault.open(path.join(folder, 'library'));
  const client = new ShareClient(() => ({ key: 'mine' }), '0');
  const { url } = await publishDesign({ vault, client }, await makeDesign(vault));
  const browser = await chromium.launch({ executablePath: findChromium() });
  const isProfiled = process.argv.includes('--profile');
  for (const [name, options] of Object.entries({
    desktop: { slower: 1, profiled: false },
    phone: { ...PHONE, slower: 4, profiled: isProfiled },
  })) {
    const times = await measure(browser, url, options);
    const [least, middle] = [Math.min(...times), median(times)].map(Math.round);
    console.log(`${name}: ${middle} ms until ${PAGES} pages can be edited, ${least} ms at best`);
  }
  await browser.close();
  vault.close();
  peer.close();
});
