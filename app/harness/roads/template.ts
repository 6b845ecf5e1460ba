/*
 * Exports a card as a package, serves it beside the built pages from a small local server, and
 * visits it twice as somebody without the application. The first visit leaves a saved version and
 * newer words behind; the second looks for those words, goes back to the version and downloads a
 * PDF. Both visits have to share address and profile, since the second lives on what the browser
 * kept from the first. The site therefore stays open across both and is closed at the end, even
 * after a failure.
 */
import fs from 'node:fs';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';
import { fileType } from '@vantelle/design-format/files/file-types';
import { APP_FOLDER } from '../../base/paths.ts';
import { until } from '../editor-window.ts';
import { Hand } from '../hand.ts';
import { makeCard, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

/**
 * “Free_card.pellu” is written out twice below, so another name has to be changed there as well;
 * the PDF's name follows by itself.
 */
const NAME = 'Free card';
const WORDS = 'Your words';
const OWN = 'For Ada';

const TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
};

/** A site that does nothing but hand out files: the pages of the build, and templates in a folder. */
export async function openSite(templates: string): Promise<{ base: string; close(): void }> {
  const server = http.createServer(({ url }, answer) => {
    // Only the path counts: the query is dropped, and “%20” becomes a space again.
    const place = decodeURIComponent(new URL(url!, 'http://localhost').pathname);
    const isTemplate = place.startsWith('/templates/');
    // A template is looked up by its last part alone, so “/templates/a/b.pellu” reads “b.pellu” in
    // the folder. Other paths keep their folders below the build.
    const file = isTemplate ? path.join(templates, path.basename(place)) : path.join(APP_FOLDER, place);
    if (!fs.existsSync(file)) return answer.writeHead(404).end();
    const type = TYPES[path.extname(file)] ?? fileType(file);
    return answer.writeHead(200, { 'content-type': type }).end(fs.readFileSync(file));
  });
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const close = (): void => {
    // `close` alone would let connections that are still in use live on, and the server with them.
    server.closeAllConnections();
    server.close();
  };
  return { base: `http://localhost:${(server.address() as AddressInfo).port}`, close };
}

/** What somebody does with the template in a browser of their own, which is closed afterwards. */
async function visit<Result>(
  { host, folder }: RoadTools,
  address: string,
  stay: (hand: Hand) => Promise<Result>,
): Promise<Result> {
  const size = { width: 1200, height: 800 };
  const page = await host.desktop.openPage({ ...size, profile: { name: 'visitor', downloads: folder } });
  try {
    await page.load(address);
    const hand = new Hand(page);
    await hand.see(`document.getElementById('cover').hidden`, 'The template');
    // The `await` matters: without it the page would be closed while `stay` is still at work in
    // it.
    return await stay(hand);
  } finally {
    page.close();
  }
}

/** Types other words over those of the card, and waits until the browser has them. */
export async function typeWords(hand: Hand, words: string): Promise<void> {
  await hand.press('Layers');
  await hand.pressThe('pellu-layers [data-id] .name');
  await hand.fill('Words', words);
  await hand.press('Layers'); // closes the panel
  await hand.key('save');
  // A visit may end right after this, and its page with it, so the save has to be through first.
  await hand.see(`document.querySelector('pellu-editor-header .save').innerText === 'Saved'`, 'The save');
}

/** A card that its maker offers as a free template, edited by somebody without an account. */
export async function templateRoad(tools: RoadTools): Promise<void> {
  const { hand, folder, check } = tools;
  const template = path.join(folder, 'Free_card.pellu');
  await makeCard(hand, NAME, WORDS);
  await hand.press('Export');
  await hand.press('Package');
  await hand.press('Export package');
  // The export goes to the folder without a question, so the file itself is the sign that it is
  // done.
  await until(() => fs.existsSync(template), 'The package');
  await hand.press('Library');

  const site = await openSite(folder);
  const address = `${site.base}/share/template.html?design=/templates/Free_card.pellu`;
  try {
    await visit(tools, address, async (visitor) => {
      await typeWords(visitor, OWN);
      await visitor.press('History');
      await visitor.press('Save version now');
      await visitor.see(`document.querySelector('pellu-version-history li')`, 'The version');
      await visitor.press('Close history');
      // These words are saved but get no version by hand. So the next visit can tell the latest
      // state, “For nobody”, from the version, “For Ada”.
      await typeWords(visitor, 'For nobody');
    });
    await visit(tools, address, async (visitor) => {
      const left = await wordsOnBoard(visitor);
      check('who comes back finds what they have made', left === 'For nobody', left);
      await visitor.press('History');
      await visitor.pressThe('pellu-version-history li:first-child button');
      const words = await wordsOnBoard(visitor);
      check('an earlier version comes back', words === OWN, words);
      await visitor.press('Download');
      await visitor.press('Download PDF');
      const file = path.join(folder, `${NAME}.pdf`);
      await until(() => fs.existsSync(file), 'The PDF');
      // A PDF begins with these five characters, so an empty file or a page of HTML under that
      // name fails.
      check('it can be taken home as a PDF', fs.readFileSync(file).subarray(0, 5).toString() === '%PDF-');
    });
  } finally {
    site.close();
  }
}
