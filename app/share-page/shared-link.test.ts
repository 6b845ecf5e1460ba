// The page behind a link in a plain browser, as a service serves it.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { findChromium } from '@vantelle/desktop/find-chromium';
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { chromium, type Browser, type BrowserContextOptions, type Download, type Page } from 'playwright';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../testing/desktop.ts';
import { drawPdf } from '../testing/pdf-programs.ts';
import { CODE, publishDesign, type Link } from '../testing/publish-design.ts';
import { openSharePeer, type SharePeer } from '../testing/share-peer.ts';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { resolveDesign } from '../base/documents/resolve-design.ts';
import { ShareClient } from '../host/sharing/client.ts';

const ROOT = path.resolve(import.meta.dirname, '../..');
/** Milliseconds: what fails says what it waited for. */
const PATIENCE = 10_000;
/**
 * The test with a finger compares the card's corners with 390 and 844, so these numbers have to
 * change together.
 */
const PHONE = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
/**
 * The size in inches decides the pixels of a download: at 300 dpi, 2.5 by 3.5 inches become 750 by
 * 1050, which the first test checks.
 */
const CARD = { width: 500, height: 700, print: { width: 2.5, height: 3.5, unit: 'in' } } as const;

// Each test opens the whole editor several times.
vi.setConfig({ testTimeout: 90_000 });

/** Drawing programs write such files, and a canvas that shows one as it is can't be made into a picture. */
const DRAWING = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 30"><switch>
  <foreignObject requiredExtensions="none" width="1" height="1"/><rect width="100" height="30" fill="#f25f5c"/>
</switch></svg>`;

/**
 * Set once in `beforeAll` and shared by the tests. Each test makes a design of its own in the
 * vault, so none depends on what another has stored.
 */
let started: ExportDesktop;
let vault: Vault;
let peer: SharePeer;
let browser: Browser;
let client: ShareClient;

beforeAll(async () => {
  // The peer below serves `app/dist`, so the build has to be finished before any page is opened.
  execFileSync(process.execPath, ['tools/build.ts', '--if-changed'], { cwd: ROOT });
  started = await startExportDesktop();
  vault = Vault.open(started.library);
  peer = await openSharePeer({
    folder: path.join(started.library, 'service'),
    build: path.join(ROOT, 'app/dist'),
  });
  // This changes the environment of the whole process, which is why `afterAll` deletes it again.
  process.env.PELLU_SHARE_API = peer.base;
  client = new ShareClient(() => ({ key: 'mine' }), '0');
  browser = await chromium.launch({ executablePath: findChromium() });
}, 300_000);

afterAll(async () => {
  delete process.env.PELLU_SHARE_API;
  // The browser closes before the peer, so no open page is left asking a service that has gone.
  // The desktop ends last, because the vault lies in its library.
  await browser.close();
  peer.close();
  vault.close();
  await started.end();
});

/** Where a title stands at the top and at the foot of the card. */
const HEAD = 60;
/**
 * The card is 700 high, so a title that starts here ends close to its lower edge.
 */
const FOOT = 590;

/**
 * The box reaches from 20 to 480, so its centred words lie around x = 250. That is where
 * `changeTitle` presses; moving the box means moving the press.
 */
const title = (words: string, fontFamily: string, top: number): ElementRecord => ({
  type: 'textbox',
  qtvElementType: 'text',
  text: words,
  fontFamily,
  fontSize: 90,
  width: 460,
  left: 20,
  top,
  textAlign: 'center',
  fill: '#f4d35e',
});

/**
 * `store` rewrites the design in the vault only. The link goes on showing the version published
 * last, so tests can also use `store` to set up the picture they expect.
 */
interface Card {
  id: string;
  /** `below` stands at its foot. */
  store(words: string, below?: string): void;
}

/** A card with a word in a font of the library, and a photo. */
async function makeCard(top: number, below?: string): Promise<Card> {
  const { id, document } = vault.createDesign({ name: 'Card', ...CARD });
  const file = path.join(ROOT, 'node_modules/@fontsource/lobster/files/lobster-latin-400-normal.woff');
  const { family } = await vault.addFont(fs.readFileSync(file), 'woff', 'Lobster');
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const pixels = sharp({ create: { width: 300, height: 200, channels: 3, background: '#808080', noise } });
  // The photo and the drawing are added once and `store` only refers to them, so versions of the
  // card differ in their words and not in their pictures.
  const { ref } = await vault.addAsset(id, await pixels.blur(8).webp().toBuffer(), { ext: 'webp' });
  const svg = await vault.addAsset(id, new TextEncoder().encode(DRAWING), { ext: 'svg' });
  const picture = (src: string, top: number, height: number): ElementRecord => ({
    type: 'image',
    qtvElementType: 'image',
    src,
    top,
    height,
    left: 100,
    width: 300,
  });
  const store = (words: string, last?: string): void => {
    // Without `last` the page has three elements: one title and two pictures. A test below counts
    // on this when it waits for a fourth.
    const titles = [title(words, family, top), ...(last ? [title(last, family, FOOT)] : [])];
    const pages: DesignDocument['pages'] = [
      {
        page_num: 1,
        background: '#28536b',
        backgroundImage: null,
        elements: [...titles, picture(ref, 400, 200), picture(svg.ref, 250, 90)],
      },
    ];
    vault.updateDocument(id, { ...document, pages });
  };
  // The card needs its first content before it is returned, because `shareCard` publishes it
  // straight away.
  store('Anna', below);
  return { id, store };
}

async function shareCard(top = HEAD, below?: string): Promise<Link & { card: Card }> {
  const card = await makeCard(top, below);
  // Version 1 of the link therefore says "Anna", whatever `card.store` writes afterwards.
  return { ...(await publishDesign({ vault, client }, card.id)), card };
}

const shown = (page: Page): Promise<void> => page.locator('#cover').waitFor({ state: 'hidden' });

async function visit({ url }: Link, options: BrowserContextOptions = {}): Promise<Page> {
  // A new context has its own cookies and storage, so each visit comes as a stranger who needs the
  // code. Tests that want a second tab of the same person open it from the page's own context
  // instead.
  const context = await browser.newContext(options);
  context.setDefaultTimeout(PATIENCE);
  // Registered before the page loads, so the context is closed even when the visit itself fails.
  onTestFinished(() => context.close());
  const page = await context.newPage();
  await page.goto(url);
  return page;
}

async function enter(page: Page): Promise<void> {
  await page.getByLabel('Type the code').fill(CODE);
  await page.getByRole('button', { name: 'Open the design' }).click();
  await shown(page);
}

/** Where a place of the card is in the window. */
async function onScreen(page: Page, x: number, y: number): Promise<[x: number, y: number]> {
  const box = (await page.locator('pellu-canvas .page').boundingBox())!;
  // Scales from the card's units to the window's pixels. If the page is drawn 250 wide with its
  // left edge at 70, x = 250 lands at 70 + 250 * 250 / 500 = 195. The box is measured anew on each
  // call, since the page can move.
  return [box.x + (x * box.width) / CARD.width, box.y + (y * box.height) / CARD.height];
}

/** Types other words into the card's title, which `press` has to press twice. */
async function changeTitle(
  page: Page,
  words: string,
  press: (x: number, y: number) => Promise<void>,
  y = HEAD + 50,
): Promise<void> {
  const field = page.getByLabel('Words on the page');
  const choose = async (): Promise<[x: number, y: number]> => {
    // Each attempt measures again, presses once and gives the toolbar a second to appear. A press
    // that missed because the page was still moving is thus repeated at the new place.
    const place = await onScreen(page, 250, y);
    await press(...place);
    await page.locator('pellu-toolbar .toolbar').waitFor({ timeout: 1000 });
    return place;
  };
  // The page finds its place in the window a moment after it shows.
  await press(...(await vi.waitFor(choose, PATIENCE)));
  // The first press selected the title and the second opened it for typing. The field only has to
  // exist by now, not to be visible, before the keys go to it.
  await field.waitFor({ state: 'attached' });
  // Selecting everything first makes the new words replace the old ones instead of joining them.
  await page.keyboard.press('Control+A');
  await page.keyboard.type(words);
  await page.keyboard.press('Escape');
}

async function save(page: Page): Promise<void> {
  // The note goes with the next change, such as a page that has only just been drawn.
  await vi.waitFor(async () => {
    // One press may not be enough, so the keys are pressed again on each attempt, with three
    // seconds for the note to show, until the limit below runs out.
    await page.keyboard.press('Control+S');
    await page.getByTitle('Saved on this device').waitFor({ timeout: 3000 });
  }, 15_000);
}

async function takeHome(page: Page, format: 'PDF' | 'PNG'): Promise<string> {
  await page.getByRole('button', { name: 'Download', exact: true }).click();
  const menu = page.getByRole('dialog', { name: 'Download' });
  await menu.getByRole('radio', { name: format, exact: true }).first().click();
  // Listening starts before the click, because a download that begins at once would otherwise be
  // missed. The same order is used for file choosers and dialogs below.
  const coming: Promise<Download> = page.waitForEvent('download');
  await menu.getByRole('button', { name: `Download ${format}` }).click();
  const download = await coming;
  // Two downloads with the same format and suggested name share this path, so the later one
  // overwrites the earlier. Compare a file before taking the next one home.
  const file = path.join(started.library, `${format}-${download.suggestedFilename()}`);
  await download.saveAs(file);
  return file;
}

/** The application's own picture of a card. */
async function ownPicture({ id }: Card): Promise<string> {
  // Reads the vault as it is now, so the last `store` decides what the picture shows. The base
  // name depends on the id alone; use one picture before asking for another of the same card.
  const doc = resolveDesign(vault, id)!;
  const { files } = await exportDesignImages(started.desktop, {
    doc,
    outDir: started.library,
    baseName: `own-${id}`,
    format: 'png',
    dpi: 300,
  });
  return files[0]!;
}

/** How far apart the colours of two pictures are where they differ most, looking at squares of some 30 pixels. */
async function apart(one: string, other: string): Promise<number> {
  // Both pictures become 25 by 35 pixels on white, whatever their own size, so their bytes line
  // up. For a card of 750 by 1050, one such pixel stands for a square of 30.
  const small = (file: string): Promise<Buffer> =>
    sharp(file).flatten({ background: '#fff' }).resize(25, 35, { fit: 'fill' }).raw().toBuffer();
  const [first, second] = await Promise.all([small(one), small(other)]);
  // The largest difference counts, not the average, from 0 for equal pictures up to 255. A single
  // changed word is therefore not diluted by the large area that stayed the same.
  return Math.max(...first.map((value, at) => Math.abs(value - second[at]!)));
}

test('whoever has the code changes a word, finds it again and takes home what the application would have made', async () => {
  const { card, ...link } = await shareCard();
  const page = await visit(link);
  const asked: string[] = [];
  // Attached after the first load, so this collects what is asked from the code onwards, including
  // the reload and the downloads.
  page.on('request', (request) => asked.push(request.url()));
  await page.getByLabel('Type the code').fill('wrong');
  await page.keyboard.press('Enter');
  await page.getByText('That code doesn’t open this design').waitFor();
  await enter(page);
  await changeTitle(page, 'Emma', (x, y) => page.mouse.click(x, y));
  await save(page);
  // No code is entered after this reload: the browser has to be let in still, and has to find the
  // changed word in what it kept.
  await page.reload();
  await shown(page);

  // Changes only the design in the vault, as the picture to compare with; the published version
  // still says "Anna".
  card.store('Emma');
  const own = await ownPicture(card);
  const png = await takeHome(page, 'PNG');
  expect(await apart(own, png)).toBeLessThan(10);
  expect(await sharp(png).metadata()).toMatchObject({ width: 750, height: 1050, density: 300 });
  expect(await apart(own, await drawPdf('poppler', await takeHome(page, 'PDF')))).toBeLessThan(10);
  card.store('Anna');
  // Shows that the measure can tell the two words apart; without this, the limits of 10 above
  // could hold for any title. It must come before the next PNG is taken home, which may replace
  // this file.
  expect(await apart(await ownPicture(card), png)).toBeGreaterThan(30);
  await page.getByRole('button', { name: 'Begin again' }).click();
  // The first button only opens the question, and this one in the dialog confirms it.
  await page.locator('pellu-app-dialog').getByRole('button', { name: 'Begin again' }).click();
  await save(page);
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
  // Addresses such as `blob:` and `data:` go nowhere and are left out. The rest must share the
  // link's own origin.
  const origins = new Set(
    asked.filter((address) => address.startsWith('http')).map((at) => new URL(at).origin),
  );
  expect([...origins]).toEqual([new URL(link.url).origin]);
});

test('a finger does it on a phone, too', async () => {
  // The title is put at the foot on purpose of the check below: there, a colour box at the bottom
  // of a small window could hide it.
  const { card, ...link } = await shareCard(FOOT);
  const page = await visit(link, PHONE);
  await enter(page);
  const [left, top] = await onScreen(page, 0, 0);
  const [right, bottom] = await onScreen(page, CARD.width, CARD.height);
  // The whole card has to fit in the window and still be more than 250 pixels wide, so fitting by
  // shrinking it to a stamp doesn't pass.
  expect([left > 0, top > 0, right < 390, bottom < 844, right - left > 250]).toEqual(Array(5).fill(true));
  const tap = (x: number, y: number): Promise<void> => page.touchscreen.tap(x, y);
  await changeTitle(page, 'Emma', tap, FOOT + 50);
  // The colour box leaves in sight what it colours, and a tap beside it moves nothing.
  await page.getByTitle(/^Colour: /).tap();
  const colours = (await page.getByRole('dialog', { name: 'Colour' }).boundingBox())!;
  // The point at 590 + 90 = 680 is near the foot of the title, and has to lie above the upper edge
  // of the colour box.
  expect((await onScreen(page, 250, FOOT + 90))[1]).toBeLessThan(colours.y);
  // A height of 500 falls within the photo, which reaches from 400 to 600. The card's corner is
  // then polled until it is exactly where it was before the box opened.
  await tap(...(await onScreen(page, 250, 500)));
  await expect.poll(() => onScreen(page, 0, 0)).toEqual([left, top]);
  card.store('Emma');
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
});

test('a newer version asks before it takes the place of what somebody has made', async () => {
  const { card, ...link } = await shareCard();
  const page = await visit(link);
  await enter(page);
  await changeTitle(page, 'Emma', (x, y) => page.mouse.click(x, y));
  await save(page);
  card.store('Otto');
  // Passing the existing share id publishes version 2 under the same address, so the open page
  // meets it on its next load.
  await publishDesign({ vault, client }, card.id, 2, link.shareId);
  await page.reload();
  await page.getByRole('button', { name: 'Go on with my changes' }).click();
  await shown(page);
  await page.reload(); // they aren't asked again
  await shown(page);
  card.store('Emma');
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
  // The vault was set to "Emma" for the comparison just before. Without setting it back, version 3
  // would be published with the person's own words, and the two choices would look alike.
  card.store('Otto');
  await publishDesign({ vault, client }, card.id, 3, link.shareId);
  await page.reload();
  await page.getByRole('button', { name: 'Begin with the new version' }).click();
  await page.getByRole('button', { name: /^Open my design of/ }).waitFor();
  await page.reload();
  await shown(page);
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
  // What they had made is still there, and so is the new version, also after the page was closed.
  card.store('Emma');
  await page.getByRole('button', { name: /^Open my design of/ }).click();
  // The older design is opened without a reload, so the canvas is polled until its words have
  // changed.
  await expect.poll(() => wordsOn(page)).toContain('Emma');
  await page.reload();
  await shown(page);
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
  await page.getByRole('button', { name: 'Begin again' }).click();
  await page.locator('pellu-app-dialog').getByRole('button', { name: 'Begin again' }).click();
  card.store('Otto');
  await save(page);
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
  await page.getByRole('button', { name: /^Open my design of/ }).waitFor();
  // Ends the link at the service while the person's work stays in the browser's storage.
  await client.call('settings', { shareId: link.shareId, status: 'disabled' });
  await page.reload();
  await page.getByText('What you have made of it is still in this browser').waitFor();
});

/**
 * Objects without words give undefined instead of being dropped, so the length of the list is the
 * number of objects on the page. Before there is a canvas the list is empty, which lets callers
 * poll from the start.
 */
const wordsOn = (page: Page): Promise<unknown[]> =>
  page.evaluate(() => window.quorrinCanvas?.getObjects().map((one) => (one as { text?: string }).text) ?? []);

/** From now on the browser has room for words and small files only: whatever a larger one is stored with is lost. */
const fillStorage = (page: Page): Promise<void> =>
  page.evaluate(() => {
    // The change lives in the loaded document only, so it is gone after a reload.
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (value: unknown, key) {
      const request = put.call(this, value, key);
      // Aborting undoes the whole transaction, so words written together with a large photo would
      // be lost with it. Words survive only if they are stored in another one.
      if (value instanceof Blob && value.size > 500_000) this.transaction.abort();
      return request;
    };
  });

test('words are kept though a photo has no room, and the page asks before it closes', async () => {
  const page = await visit(await shareCard());
  await enter(page);
  await changeTitle(page, 'Emma', (x, y) => page.mouse.click(x, y));
  await save(page);
  await fillStorage(page);
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const photo = path.join(started.library, 'large.png');
  // Noise hardly compresses: 800 * 800 * 3 bytes are about 1.9 million, so the PNG stays far above
  // the 500,000 that `fillStorage` lets through.
  await sharp({ create: { width: 800, height: 800, channels: 3, background: '#808080', noise } }).toFile(
    photo,
  );
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Picture', exact: true }).click();
  await (await choosing).setFiles(photo);
  // The card's title and two pictures, and now the new photo.
  await expect.poll(async () => (await wordsOn(page)).length).toBe(4);
  await changeTitle(page, 'Mia', (x, y) => page.mouse.click(x, y));
  await page.keyboard.press('Control+S');
  await page.getByText('This browser has no room for all of your pictures.').first().waitFor();
  const asked = page.waitForEvent('dialog');
  // Not awaited yet, because the reload stands still until the question is answered; waiting for
  // it here would block the test.
  const leaving = page.reload();
  const question = await asked;
  expect(question.type()).toBe('beforeunload');
  await question.accept();
  await leaving;
  await shown(page);
  await expect.poll(() => wordsOn(page)).toContain('Mia');
});

test('what people change in two tabs of a link at once stays, and shows in both', async () => {
  const { card, ...link } = await shareCard(HEAD, 'Otto');
  const first = await visit(link);
  await enter(first);
  // A tab of the same context shares cookies and storage with the first, so it opens without a
  // code.
  const second = await first.context().newPage();
  await second.goto(link.url);
  await shown(second);
  await changeTitle(first, 'Emma', (x, y) => first.mouse.click(x, y));
  await changeTitle(second, 'Mia', (x, y) => second.mouse.click(x, y), FOOT + 50);
  card.store('Emma', 'Mia');
  const own = await ownPicture(card);
  // One tab's change reaches the other after a while, so a fresh download is compared again and
  // again, for up to 30 seconds per tab.
  for (const tab of [first, second])
    await vi.waitFor(async () => expect(await apart(own, await takeHome(tab, 'PNG'))).toBeLessThan(10), {
      timeout: 3 * PATIENCE,
    });
});

test('whoever changes the same words in two tabs is asked which stay', async () => {
  const { card, ...link } = await shareCard();
  const first = await visit(link);
  await enter(first);
  const second = await first.context().newPage();
  await second.goto(link.url);
  await shown(second);
  const type = (page: Page, words: string) => changeTitle(page, words, (x, y) => page.mouse.click(x, y));
  // Both tabs change the same title at the same time, so that neither has seen the other's word
  // when it starts.
  await Promise.all([type(first, 'Emma'), type(second, 'Mia')]);
  const asks = (page: Page) =>
    page
      .getByRole('button', { name: 'Take it from the other tab' })
      .click()
      .then(() => page);
  // Either tab may be the one that asks. The other waits for its button in vain and fails later,
  // but `Promise.race` has already handled that promise, so the late failure disturbs nothing.
  const asked = await Promise.race([asks(first), asks(second)]);
  // The tab that asked takes the other's word: if the first tab asked, "Mia" stays.
  card.store(asked === first ? 'Mia' : 'Emma');
  await shown(asked);
  const own = await ownPicture(card);
  await vi.waitFor(async () => expect(await apart(own, await takeHome(asked, 'PNG'))).toBeLessThan(10), {
    timeout: 3 * PATIENCE,
  });
});

test('what somebody types just before the page ends is there again, also beside another tab', async () => {
  const link = await shareCard(HEAD, 'Otto');
  const page = await visit(link);
  await enter(page);
  const other = await page.context().newPage();
  await other.goto(link.url);
  await shown(other);
  const type = (tab: Page, words: string, y?: number): Promise<void> =>
    changeTitle(tab, words, (x, at) => tab.mouse.click(x, at), y);
  await type(other, 'Mia', FOOT + 50);
  await save(other);
  await type(page, 'Emma');
  // Unlike the other tab, this one is never told to save, so "Emma" has to be kept by the page's
  // own ending.
  await page.reload();
  await expect
    .poll(() => wordsOn(page), { timeout: PATIENCE })
    .toEqual(expect.arrayContaining(['Emma', 'Mia']));
});

test('an older browser that keeps nothing says so, and the design can be taken home all the same', async () => {
  const { card, ...link } = await shareCard();
  const context = await browser.newContext();
  onTestFinished(() => context.close());
  // `visit` can't be used here: the script has to be in place before the first load, or the page
  // would start with its storage working.
  await context.addInitScript(() => {
    delete (Uint8Array as { fromBase64?: unknown }).fromBase64;
    IDBFactory.prototype.open = () => {
      throw new DOMException('blocked', 'SecurityError');
    };
  });
  const page = await context.newPage();
  await page.goto(link.url);
  await enter(page);
  await changeTitle(page, 'Emma', (x, y) => page.mouse.click(x, y));
  await page.keyboard.press('Control+S');
  await page.getByText('This browser keeps no changes.').first().waitFor();
  await page.getByRole('button', { name: 'Not saved' }).waitFor();
  card.store('Emma');
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
});

test('a download without a connection says so, and comes once there is one again', async () => {
  const { card, ...link } = await shareCard();
  const page = await visit(link);
  await enter(page);
  const drawing = '**/renderer/index.html';
  // Only the page that draws the downloads is cut off. The design itself is loaded and stays open,
  // and the later download has to work without a reload.
  await page.route(drawing, (request) => request.abort('internetdisconnected'));
  await page.getByRole('button', { name: 'Download', exact: true }).click();
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await page.getByText('Check the internet connection').first().waitFor();
  await page.unroute(drawing);
  expect(await apart(await ownPicture(card), await takeHome(page, 'PNG'))).toBeLessThan(10);
});

/** Where the photo of the next card comes from. */
const PHOTO = /\/s\/.*png$/;

/** A card whose second page shows a red photo; the next version of its link has none there. */
async function sharePhoto(): Promise<Link & { publishWithout(): Promise<unknown> }> {
  const { id, document } = vault.createDesign({ name: 'Photo', ...CARD });
  const create = { width: 500, height: 300, channels: 3, background: '#f00' } as const;
  const { ref } = await vault.addAsset(id, await sharp({ create }).png().toBuffer(), { ext: 'png' });
  const photo = { type: 'image', qtvElementType: 'image', qtvName: 'Beach', src: ref, left: 0, top: 0 };
  const page = { background: '#fff', backgroundImage: null };
  const store = (elements: ElementRecord[]): void => {
    const first = { ...page, page_num: 1, elements: [title('Anna', 'sans-serif', HEAD)] };
    vault.updateDocument(id, { ...document, pages: [first, { ...page, page_num: 2, elements }] });
  };
  // Version 1 is published with the photo. The vault's second page is emptied right after, so
  // `publishWithout` can send it as version 2 later.
  store([{ ...photo, width: 500, height: 300 }]);
  const link = await publishDesign({ vault, client }, id);
  store([]);
  return { ...link, publishWithout: () => publishDesign({ vault, client }, id, 2, link.shareId) };
}

/** Changes a word while the photo of the second page can't be reached, and goes on with that after the next version. */
async function goOnWithoutPhoto({ publishWithout, ...link }: Awaited<ReturnType<typeof sharePhoto>>) {
  const page = await visit(link);
  // The route has to stand before the code is entered, since the design's files come after that.
  // Lifting it only after version 2 is out leaves the photo to be found in version 1 alone.
  await page.route(PHOTO, (request) => request.abort('internetdisconnected'));
  await enter(page);
  await changeTitle(page, 'Emma', (x, y) => page.mouse.click(x, y));
  await save(page);
  await publishWithout();
  await page.unrouteAll();
  return page;
}

const goOn = async (page: Page): Promise<void> => {
  await page.reload();
  await page.getByRole('button', { name: 'Go on with my changes' }).click();
  await shown(page);
};

test('who goes on with an older version has the photos of that, also those that hadn’t come yet', async () => {
  const page = await goOnWithoutPhoto(await sharePhoto());
  await goOn(page);
  // Reading as latin1 turns each byte into one character, so positions in the text are positions
  // in the file and the picture's bytes survive the way back.
  const pdf = fs.readFileSync(await takeHome(page, 'PDF'), 'latin1');
  const photo = pdf.slice(pdf.lastIndexOf('/DCTDecode'));
  // The 7 is the length of "stream" and its line break, so the slice starts at the first byte of
  // the JPEG.
  const jpeg = photo.slice(photo.indexOf('stream\n') + 7, photo.indexOf('\nendstream'));
  const [red, green] = (await sharp(Buffer.from(jpeg, 'latin1')).stats()).channels;
  // The photo is pure red, so its mean is near 255 in red and near 0 in green; a white or grey
  // picture would give about 0.
  expect(red!.mean - green!.mean).toBeGreaterThan(80);
});

test('a photo that can’t be reached says so in its place, and shows once it can', async () => {
  const page = await visit(await sharePhoto());
  await page.route(PHOTO, (request) => request.abort('internetdisconnected'));
  await enter(page);
  await page.getByRole('button', { name: 'Next page' }).click();
  const note = page.getByText('This picture couldn’t be loaded');
  await note.waitFor();
  // The page isn't reloaded, so the editor has to try again by itself for the note to go.
  await page.unrouteAll();
  await note.waitFor({ state: 'hidden' });
});

test('a photo that never comes holds up neither the pages nor a download that is stopped', async () => {
  const page = await visit(await sharePhoto());
  // The request is neither answered nor refused, so it fails only through the page's own patience.
  await page.route(PHOTO, () => {}); // no answer, and no end
  await enter(page);
  await page.getByRole('button', { name: 'Next page' }).click();
  // `reach` gives up on a silent file after 15 + 0.5 + 15 + 2 + 15 = 47.5 seconds. The note is
  // expected within 20, and so well before that.
  await page.getByText('This picture couldn’t be loaded').waitFor({ timeout: 2 * PATIENCE });
  await page.getByRole('button', { name: 'Download', exact: true }).click();
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await page.getByRole('button', { name: 'Stop', exact: true }).click();
  await page.getByRole('button', { name: 'Download', exact: true }).waitFor();
  await page.getByRole('button', { name: 'Previous page' }).click();
  await expect.poll(() => wordsOn(page), { timeout: PATIENCE }).toContain('Anna');
});

test('a photo that is gone is told at once, in its place and before a file is saved', async () => {
  const link = await sharePhoto();
  const page = await goOnWithoutPhoto(link);
  // Only version 1 has the photo, and `fetchFile` looks from there downwards, so it finds nothing
  // and answers null. That is a refusal and not a broken connection, so there are no further
  // tries.
  fs.rmSync(path.join(started.library, 'service', link.shareId, '1'), { recursive: true });
  await goOn(page);
  await page.getByText('1 picture is missing here').waitFor();
  await page.getByRole('button', { name: 'Next page' }).click();
  await page.getByText('This picture couldn’t be loaded').waitFor();
  const begin = async (): Promise<void> => {
    await page.getByRole('button', { name: 'Download', exact: true }).click();
    await page.getByRole('button', { name: 'Download PDF' }).click();
    await page.getByText('The file would lack “Beach” on page 2.').waitFor();
  };
  // Selects what is on the page, so a Delete that got through to it would remove the photo's
  // element.
  await page.keyboard.press('Control+A');
  await begin();
  for (const key of ['Delete', 'Tab', 'Enter']) await page.keyboard.press(key); // means the question, not the page
  await shown(page);
  // The question names "Beach" again, which proves that the keys above have removed nothing.
  await begin();
  const coming = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download it all the same' }).click();
  expect((await coming).suggestedFilename()).toBe('Photo.pdf');
});

test('whoever has the design open when its link ends takes home what has come by then', async () => {
  const link = await sharePhoto();
  const page = await visit(link);
  await page.route(PHOTO, (request) => request.abort('internetdisconnected'));
  await enter(page);
  await client.call('settings', { shareId: link.shareId, status: 'disabled' });
  // The link has ended before the photo can be reached, so the page now meets the service's
  // refusal instead of a lost connection.
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Download', exact: true }).click();
  await page.getByRole('button', { name: 'Download PDF' }).click();
  await page.getByText('The file would lack “Beach” on page 2.').waitFor();
  const coming = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download it all the same' }).click();
  expect((await coming).suggestedFilename()).toBe('Photo.pdf');
});

/** A white page that a black shape covers less and less for a second. */
async function shareMoving(): Promise<Link> {
  const { id, document } = vault.createDesign({ name: 'Moving', width: 160, height: 90 });
  const fading = {
    type: 'rect',
    qtvElementType: 'shape',
    left: 0,
    top: 0,
    width: 160,
    height: 90,
    fill: '#000',
  };
  const motion = {
    qtvAnimationType: 'fade-out',
    qtvAnimationOption: { startTime: 0, duration: 1, easing: 'none' },
  };
  // The page lasts one second, as long as the fade, so the video ends when the shape is almost
  // gone.
  const page = { page_num: 1, time: 1, background: '#fff', backgroundImage: null };
  const pages = [{ ...page, elements: [{ ...fading, ...motion }] }];
  vault.updateDocument(id, { ...document, video: true, pages });
  return publishDesign({ vault, client }, id);
}

test('a design that moves can be taken home as a video, which can be stopped', async () => {
  const page = await visit(await shareMoving());
  await enter(page);
  const menu = page.getByRole('dialog', { name: 'Download' });
  const begin = async (): Promise<void> => {
    await page.getByRole('button', { name: 'Download', exact: true }).click();
    await menu.getByRole('button', { name: 'Download video' }).click();
  };
  await begin();
  await page.getByRole('button', { name: 'Stop', exact: true }).click();
  // The button is back only when the stopped run has ended, and the second download needs it.
  await page.getByRole('button', { name: 'Download', exact: true }).waitFor();
  const coming = page.waitForEvent('download', { timeout: 60_000 });
  await begin();
  const file = path.join(started.library, 'moving.mp4');
  await (await coming).saveAs(file);
  // Shrinks each frame to a single grey pixel of one byte, so the output is a list of
  // brightnesses, one for each frame.
  const form = ['-vf', 'scale=1:1', '-f', 'rawvideo', '-pix_fmt', 'gray', '-'];
  const light = [...execFileSync('ffmpeg', ['-v', 'error', '-i', file, ...form])];
  expect(light).toHaveLength(30);
  // Of 30 frames, the first is still covered, so nearly black. Frame 15 is half through the fade,
  // at about 255 * 15 / 30 = 128, and frame 29 is nearly white, at about 247. The margins allow
  // for losses in the video's coding.
  expect([light[0]! < 40, Math.abs(light[15]! - 128) < 30, light[29]! > 215]).toEqual([true, true, true]);
});

test('a browser that can’t make videos says so and offers pictures', async () => {
  const { url } = await shareMoving();
  // An empty page first, so that the script below is in place before the design's address loads.
  // `visit` reads only the `url`, so the empty id doesn't matter.
  const page = await visit({ shareId: '', url: 'about:blank' });
  await page.addInitScript(() => delete (window as { VideoEncoder?: unknown }).VideoEncoder);
  await page.goto(url);
  await enter(page);
  await page.getByRole('button', { name: 'Download', exact: true }).click();
  await page.getByText('This browser can’t make videos.').waitFor();
  await page.getByRole('button', { name: 'Download PNG' }).waitFor();
});
