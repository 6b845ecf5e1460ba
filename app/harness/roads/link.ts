/*
 * Stores a card whose photos, font and sound are spread over three pages, then lets customers use
 * it as a shared link and as a free template. Both ways go through useCard, which reads, changes
 * and downloads the card in a profile and a folder apart from the maker's. The titles “Page 1” to
 * “Page 3” tell which page is open, until a customer overwrites the first. The sample pictures are
 * handed all the way down, because the downloads are searched for the same ones that were stored.
 * The link is tried only where a share service is set.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, Page as DesignPage } from '@vantelle/design-format';
import type { Page } from '@vantelle/desktop';
import { APP_FOLDER } from '../../base/paths.ts';
import { until } from '../editor-window.ts';
import { Hand } from '../hand.ts';
import type { RoadTools } from './roads.table.ts';
import { writeSound } from './sample-media.ts';
import { missingIn, writePictures, type SamplePicture } from './sample-pictures.ts';
import { openSite, typeWords } from './template.ts';

const NAME = 'Three pages';
/**
 * Has to agree with the lists of elements in storeCard: the turning of pages and the names of the
 * PNG files count up to it.
 */
const PAGES = 3;
const SIZE = { width: 500, height: 700, print: { width: 2.5, height: 3.5, unit: 'in' } } as const;
const FONT = path.join(APP_FOLDER, 'editor', 'media', 'inter-latin-wght-normal.woff2');

const photo = (src: string, top: number): ElementRecord => ({
  type: 'image',
  qtvElementType: 'image',
  src,
  top,
  left: 100,
  width: 150,
  height: 60,
});

/**
 * Here the photo is no element but the pattern that fills a shape, so its reference stands in
 * fill.source instead of src.
 */
const filled = (source: string, top: number): ElementRecord => ({
  type: 'rect',
  qtvElementType: 'shape',
  left: 100,
  top,
  width: 200,
  height: 100,
  fill: { type: 'pattern', source, repeat: 'repeat' },
});

const title = (text: string, fontFamily: string): ElementRecord => ({
  type: 'textbox',
  qtvElementType: 'text',
  text,
  fontFamily,
  fontSize: 60,
  left: 20,
  top: 60,
  width: 460,
});

/** Puts a card into the library that has a photo on each page, in all ways that pages hold one, a font and a sound. */
async function storeCard({ host, folder }: RoadTools, pictures: readonly SamplePicture[]): Promise<void> {
  const { vault } = host;
  const { id, document } = vault.createDesign({ name: NAME, ...SIZE });
  // The vault takes the ending without its dot, “png” for “.png”, and answers the reference by
  // which pages name the file.
  const store = async (file: string): Promise<string> =>
    (await vault.addAsset(id, fs.readFileSync(file), { ext: path.extname(file).slice(1) })).ref;
  // Promise.all keeps the order of the pictures, whichever is stored first, so each name gets its
  // own one. The cast rests on there being five of them.
  const [plain, turned, web, moving, drawn] = (await Promise.all(
    pictures.map(({ file }) => store(file)),
  )) as [string, string, string, string, string];
  const { family } = await vault.addFont(fs.readFileSync(FONT), 'woff2', 'My own');
  // Page 1 holds one photo, page 2 a photo and a filled shape, page 3 a filled shape; the fifth
  // picture becomes the background of page 3 below.
  const elements = [[photo(plain, 300)], [photo(turned, 300), filled(web, 450)], [filled(moving, 300)]];
  const pages = elements.map((held, index): DesignPage => ({
    page_num: index + 1,
    background: '#fff',
    backgroundImage: null,
    elements: [...held, title(`Page ${index + 1}`, family)],
  }));
  pages[2]!.backgroundImage = { type: 'image', src: drawn, width: 90, height: 60 };
  const music = { url: await store(writeSound(folder)), name: 'tone.wav' };
  // The spread keeps what the new document came with; only the pages, the music and the video
  // setting are replaced.
  vault.updateDocument(id, { ...document, pages, music, video: false });
}

/** Turns the pages one by one, and goes back to the first. */
async function turnPages(hand: Hand): Promise<void> {
  // Waits for the title of the page that should come, so that no press falls on a page still being
  // turned.
  const turned = async (name: string, page: number): Promise<void> => {
    await hand.press(name);
    await hand.see(`window.quorrinCanvas.getObjects().some(({ text }) => text === 'Page ${page}')`, name);
  };
  for (let page = 2; page <= PAGES; page++) await turned('Next page', page);
  await turned('Previous page', 2);
  // Not awaited by its title: by the time the second tab turns pages, page 1 says “For Ada” and no
  // longer “Page 1”.
  await hand.press('Previous page');
}

const seeWords = (hand: Hand, words: string): Promise<boolean> =>
  hand.see(
    `window.quorrinCanvas?.getObjects().some(({ text }) => text === ${JSON.stringify(words)})`,
    `“${words}”`,
  );

/** The pages of a PDF that a browser has made: each is one picture. */
function picturesIn(pdf: string): string[] {
  // DCTDecode is how a PDF marks JPEG data. What stands before the first mark holds no picture and
  // is dropped. Reading and writing as latin1 maps each byte to one character and back, so the
  // pictures come out unchanged.
  const parts = fs.readFileSync(pdf, 'latin1').split('/DCTDecode').slice(1);
  return parts.map((part, index) => {
    // The 7 skips the word “stream” and its line break, which leaves the bare JPEG up to
    // “endstream”.
    const picture = part.slice(part.indexOf('stream\n') + 7, part.indexOf('\nendstream'));
    const file = `${pdf}-${index + 1}.jpg`;
    fs.writeFileSync(file, picture, 'latin1');
    return file;
  });
}

async function takeHome(hand: Hand, format: 'PDF' | 'PNG', files: readonly string[]): Promise<void> {
  await hand.press('Download');
  await hand.press(format, '[role=radio], label');
  await hand.press(`Download ${format}`);
  // A PNG download is one file a page, so it is over only when every one of them exists.
  await until(() => files.every((file) => fs.existsSync(file)), `The ${format}`);
}

/** Runs in the page: the sizes of the files that are heard and written with. */
async function otherFiles(): Promise<string> {
  const { music, fontUrls } = await window.pellu!.loadDesign!(window.pelluShare!.designId);
  const sizeOf = async (address: string): Promise<number> =>
    (await (await fetch(address)).arrayBuffer()).byteLength;
  // The sound comes first and the fonts follow, the order in which useCard joins the sizes that it
  // expects.
  const sizes = await Promise.all([music!.url, ...Object.values(fontUrls)].map(sizeOf));
  return sizes.join();
}

interface Way {
  what: string;
  address: string;
  code?: string;
}

/** A customer reads all pages, changes the first in two tabs, comes back and takes the card home. */
async function useCard(tools: RoadTools, pictures: readonly SamplePicture[], way: Way): Promise<void> {
  const { host, check } = tools;
  // Each customer gets a new folder. The downloads have the same names both times, so in a shared
  // one the files of the first customer would end the wait of the second.
  const folder = fs.mkdtempSync(path.join(tools.folder, 'customer-'));
  const tabs: Page[] = [];
  // Both tabs name the same profile, as two tabs of one person do. Each is noted before it loads,
  // so that it is closed even if the loading fails.
  const openTab = async (): Promise<[Page, Hand]> => {
    const profile = { name: way.what, downloads: folder };
    const page = await host.desktop.openPage({ width: 1200, height: 800, profile });
    tabs.push(page);
    await page.load(way.address);
    return [page, new Hand(page)];
  };
  try {
    const [page, hand] = await openTab();
    if (way.code) {
      await hand.fill('Type the code that came with the link', way.code);
      await hand.press('Open the design');
    }
    await seeWords(hand, 'Page 1');
    await turnPages(hand);
    const [, other] = await openTab();
    await seeWords(other, 'Page 1');
    await typeWords(hand, 'For Ada');
    // The change must arrive in the second tab without a reload. That tab then makes the next
    // change, and the first has to show it after loading again.
    await seeWords(other, 'For Ada');
    await turnPages(other);
    await typeWords(other, 'For Ben');
    await page.load(way.address);
    await seeWords(hand, 'For Ben');
    await turnPages(hand);

    const sizes = await page.evaluate<string>(`(${otherFiles})()`);
    const wanted = [path.join(tools.folder, 'tone.wav'), FONT].map((file) => fs.statSync(file).size).join();
    check(`${way.what}: the sound and the font are there`, sizes === wanted, sizes);
    const pdf = path.join(folder, `${NAME}.pdf`);
    await takeHome(hand, 'PDF', [pdf]);
    const pngs = Array.from({ length: PAGES }, (_, index) => path.join(folder, `${NAME}-p${index + 1}.png`));
    await takeHome(hand, 'PNG', pngs);
    for (const [format, files] of [['PDF', picturesIn(pdf)] as const, ['PNG', pngs] as const]) {
      const missing = await Promise.all(files.map((file) => missingIn(file, pictures)));
      // No single page has every photo, so one is lost only if it is missing from all of them. If
      // page 1 lacks B and C, page 2 lacks A and C, and page 3 lacks A and B, nothing is left
      // over.
      const lost = missing.reduce((left, there) => left.filter((name) => there.includes(name)));
      check(`${way.what}: the ${format} has every photo`, lost.length === 0, lost.join(' '));
    }
  } finally {
    for (const page of tabs) page.close();
  }
}

async function shareCard(tools: RoadTools, pictures: readonly SamplePicture[]): Promise<void> {
  const { hand } = tools;
  await hand.press('Share');
  await hand.press('Create link');
  const made = `[...document.querySelectorAll('pellu-new-link pellu-copy-field input')].map(({ value }) => value)`;
  // The link and its code stand in two fields, read in that order; the wait for both keeps the
  // code from being undefined.
  await hand.see(`${made}.length === 2`, 'The link with its code');
  const [url, code] = await hand.see<[string, string]>(made, 'The link');
  await useCard(tools, pictures, { what: 'a link', address: url, code });
  await hand.press('Done');
  await hand.press('Close'); // it asks, since nobody has copied the code
}

/** A card with photos on all pages, behind a link and as a free template, for people who turn the pages and change a word. */
export async function linkRoad(tools: RoadTools): Promise<void> {
  const { hand, folder, check } = tools;
  const pictures = await writePictures(folder);
  await storeCard(tools, pictures);
  await hand.fill('Search designs', NAME);
  await hand.press(NAME);
  await seeWords(hand, 'Page 1');
  if (process.env.PELLU_SHARE_API) await shareCard(tools, pictures);
  else check('a link (skipped — needs a share service)', true);

  await hand.press('Export');
  await hand.press('Package');
  await hand.press('Export package');
  // The site below serves this file to the customer, so it must be there first.
  await until(() => fs.existsSync(path.join(folder, 'Three_pages.pellu')), 'The package');
  await hand.press('Library');
  const site = await openSite(folder);
  const address = `${site.base}/share/template.html?design=/templates/Three_pages.pellu`;
  // The site is closed whether the customer succeeds or fails.
  await useCard(tools, pictures, { what: 'a free template', address }).finally(() => site.close());
  await hand.fill('Search designs', '');
}
