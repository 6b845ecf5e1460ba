/*
 * Takes a card through losing its photo and getting it back, working the window by hand and
 * reading the vault beside it to learn what is stored. The hash found in the first stored pages is
 * the thread: later steps wait for it to leave those pages, to leave the library and to return to
 * both. Each save is awaited in the vault before the next step. The second half loads the window
 * anew, removes the photo while the card is closed, and lets a save bring it back.
 */
import { randomFillSync } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { EDITOR_HTML } from '../../base/paths.ts';
import { dropFiles } from '../given-files.ts';
import { until } from '../editor-window.ts';
import { makeCard, seeCover, wordsOnBoard } from './card.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Deleted photo';
const WORDS = 'My best photo';
/** As large as a camera's: no browser remembers it for long. */
const SIZE = { width: 3200, height: 2200, channels: 3 } as const;

async function writePhoto(folder: string): Promise<string> {
  const file = path.join(folder, 'large-photo.png');
  // Random dots hardly compress, so the PNG stays near its 3200 × 2200 × 3 = 21,120,000 raw bytes,
  // above the 20,000,000 that the check asks for. A plain colour would shrink to a small part of
  // that.
  const dots = randomFillSync(Buffer.alloc(SIZE.width * SIZE.height * SIZE.channels));
  await sharp(dots, { raw: SIZE }).png({ compressionLevel: 1 }).toFile(file);
  return file;
}

/**
 * Source text for the page, not a list: each look puts it into a longer expression and so counts
 * the board's pictures afresh.
 */
const PHOTOS = `window.quorrinCanvas.getObjects().filter(({ type }) => type === 'image')`;

/** A large photo is taken off a card, deleted from the library, and brought back by undo: it is all there again. */
export async function deletedPhotoRoad(tools: RoadTools): Promise<void> {
  const { host, hand, folder, check } = tools;
  const { vault } = host;
  const photo = await writePhoto(folder);
  const { size } = fs.statSync(photo);
  await makeCard(hand, NAME, WORDS);
  await dropFiles(host.mainWindow!, '.upper-canvas', [photo]);
  await hand.see(`${PHOTOS}.length === 1`, 'The photo on the page');
  await hand.key('save');
  const { id } = await until(() => vault.search(WORDS)[0], 'What Save should have stored');
  const sources = (): string => JSON.stringify(vault.get(id)!.document.pages);
  const [hash] = await until(() => /[0-9a-f]{64}/.exec(sources()), 'The photo in the stored design');
  vault.setAssetTags(hash!, ['best']);
  await hand.press('Undo');
  await hand.see(`${PHOTOS}.length === 0`, 'The page without the photo');
  await hand.key('save');
  // Without this wait the pages of the first save, which still hold the hash, would satisfy the
  // same question after Redo.
  await until(() => !sources().includes(hash!), 'The stored design without the photo');

  await hand.press('Images');
  await hand.press('More for large-photo.png');
  await hand.press('Delete');
  await until(() => vault.fileOf(hash!) === null, 'The end of the photo in the library');
  await hand.press('Images'); // closes the panel
  await hand.press('Redo');
  await hand.see(`${PHOTOS}.length === 1`, 'The photo that came back');
  await hand.key('save');
  await until(() => sources().includes(hash!), 'The stored design with the photo');
  const { name, tags } = vault.assetNames([hash])[hash!] ?? {};
  // A photo whose stored bytes don't match its hash counts as 0 bytes, and an unknown one reads
  // “undefined, undefined”, so the check fails with words that tell what was lost.
  const kept = `${name}, ${String(tags)}, ${vault.storedHashIs(hash!) ? size : 0} bytes`;
  const isKept = kept === `large-photo.png, best, ${size} bytes` && size > 20_000_000;
  check(
    'a deleted photo of 20 MB that undo brings back is in the library again, with its name and tags',
    isKept,
    kept,
  );

  // A fresh load empties the page's memory, undo included, so the photo has to come from what is
  // stored.
  await host.mainWindow!.load(EDITOR_HTML);
  await seeCover(hand, id);
  await hand.press(NAME);
  await wordsOnBoard(hand);
  const width = await hand.see<number>(
    `${PHOTOS}[0]?.getElement().naturalWidth`,
    'The photo of the opened card',
  );
  check('the card that is opened again shows it', width > 0, `${width} dots wide`);
  await hand.press('Library');

  // The stored card still names the photo here, since the last save put it back.
  await vault.removeAsset(hash!, { force: true });
  await hand.press(NAME);
  await hand.see(
    `document.querySelector('pellu-lost-pictures p') !== null`,
    'The place of the deleted photo',
  );
  await hand.key('save');
  await hand.see(
    `${PHOTOS}[0].getElement().naturalWidth > 0 && !document.querySelector('pellu-lost-pictures p')`,
    'The photo that saving has brought back',
  );
  const named = await hand.see<string>(`${PHOTOS}[0].toObject().src`, 'What the board calls the photo');
  check(
    'a photo that saving brings back shows by itself, and that is no change',
    sources().includes(named),
    named,
  );
  await hand.press('Library');
}
