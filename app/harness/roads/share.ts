import path from 'node:path';
import sharp from 'sharp';
import { Hand } from '../hand.ts';
import { makeCard, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';
import { uploadPictures } from './upload-pictures.ts';

const NAME = 'Card for Ada';
const WORDS = 'Dear Ada';

/** Puts a photo onto the open card. */
async function addPhoto(tools: RoadTools): Promise<void> {
  const { hand, folder } = tools;
  const photo = path.join(folder, 'Photo for Ada.png');
  await sharp({ create: { width: 60, height: 40, channels: 3, background: '#c43b2f' } }).toFile(photo);
  await uploadPictures(tools, [photo]);
  await hand.pressThe('pellu-pictures [data-name="Photo for Ada.png"]');
  await hand.see(`window.quorrinCanvas.getObjects().length > 1`, 'The photo on the card');
  await hand.press('Images'); // closes the panel
}

/** Waits for the pictures of the styles that the photo can have, which are painted in the browser. */
async function seeStyles(hand: Hand): Promise<void> {
  await hand.press('Layers');
  await hand.pressThe('pellu-layers [data-id] .name'); // the topmost
  await hand.press('Collapse all');
  await hand.pressThe('[data-section=image-effects][aria-expanded=false]');
  await hand.see(`document.querySelector('[data-look=comic] img')?.naturalWidth`, 'The photo as a comic');
}

interface Seen {
  words: string;
  /** What the page's content policy has refused. */
  refused: string[];
}

/** What a customer sees who opens a link in a browser of their own and types the code. */
async function openLink({ host, folder }: RoadTools, url: string, code: string): Promise<Seen> {
  const refused: string[] = [];
  const page = await host.desktop.openPage({
    width: 1200,
    height: 800,
    profile: { name: 'customer', downloads: folder },
    onConsole: (text) => {
      if (/content security policy/i.test(text)) refused.push(text);
    },
  });
  try {
    await page.load(url);
    const hand = new Hand(page);
    await hand.fill('Type the code that came with the link', code);
    await hand.press('Open the design');
    const words = await wordsOnBoard(hand);
    await seeStyles(hand);
    return { words, refused };
  } finally {
    page.close();
  }
}

/** A card that is shared as a link, and opened by a customer. The library has nothing new afterwards. */
export async function shareRoad(tools: RoadTools): Promise<void> {
  const { vault } = tools.host;
  const designs = new Set(vault.list().map(({ id }) => id));
  const files = new Set(vault.listAssets().map(({ hash }) => hash));
  try {
    await shareCard(tools);
    await tools.hand.press(`Close ${NAME}`);
  } finally {
    for (const { id } of vault.list()) if (!designs.has(id)) vault.remove(id);
    for (const { hash } of vault.listAssets())
      if (!files.has(hash)) await vault.removeAsset(hash, { force: true });
  }
}

async function shareCard(tools: RoadTools): Promise<void> {
  const { hand, check } = tools;
  await makeCard(hand, NAME, WORDS);
  await addPhoto(tools);
  await hand.press('Share');
  if (process.env.PELLU_SHARE_API) {
    await hand.press('Create link');
    const made = `[...document.querySelectorAll('pellu-new-link pellu-copy-field input')].map(({ value }) => value)`;
    await hand.see(`${made}.length === 2`, 'The link with its code');
    const [url, code] = await hand.see<[string, string]>(made, 'The link');
    const { words, refused } = await openLink(tools, url, code);
    check('a customer sees the words, which nobody had saved', words === WORDS, words);
    check('the page refuses nothing that the editor needs', refused.length === 0, refused.join(' '));
    await hand.press('Done');
    await hand.press('Close'); // it asks, since nobody has copied the code
  } else {
    const said = `document.querySelector('pellu-sheet [role=alert]')?.textContent`;
    const words = await hand.see<string>(said, 'Word of the missing service');
    check('without a share service the dialog says so', words.includes('share service'), words);
    await hand.press('Close');
  }
}
