/*
 * Prepares a card for sale and saves it as a folder to be listed by hand. openListing switches
 * selling on if need be and opens the builder; listingRoad makes the card before calling it, then
 * goes from images to review. One choice of three files serves both the photo and the video
 * button, with a text among them that has to be refused. The builder's news line is the witness
 * for the refusal and for the end of saving.
 */
import fs from 'node:fs';
import path from 'node:path';
import { makeCard } from './card.ts';
import type { RoadTools } from './roads.table.ts';
import { writeClip } from './sample-media.ts';
import { writePictures } from './sample-pictures.ts';

/**
 * An expression for the page, put into longer ones below; it gives undefined as long as there is
 * no news.
 */
const news = `document.querySelector('pellu-etsy-builder .news')?.textContent.trim()`;

/** Selling is being tried out, and off at first. */
export async function openListing({ hand }: RoadTools): Promise<void> {
  await hand.press('Settings');
  const feature = `document.querySelector('[data-feature=commerce]')`;
  await hand.see(`!!${feature}`, 'The features');
  // The press flips the switch, so it may come only when selling is off. The state is read as a
  // word because “off” is truthy where false is not.
  if ((await hand.see<'on' | 'off'>(`${feature}.checked ? 'on' : 'off'`, 'Selling')) === 'off')
    await hand.pressThe('[data-feature=commerce]');
  await hand.press('Done');
  await hand.press('Export');
  await hand.press('Sell pack');
  await hand.pressThe('[data-sell]');
}

/** A card on its way to a shop, with a photo and a video of the seller's own, in a folder to list it by hand. */
export async function listingRoad(tools: RoadTools): Promise<void> {
  const { hand, folder, choices, check } = tools;
  const words = path.join(folder, 'words.png');
  // Only the name says PNG: the bytes are plain text, so the refusal has to come from looking
  // inside.
  fs.writeFileSync(words, 'Dear Nora');
  const [photo] = await writePictures(folder);
  await makeCard(hand, 'Card for sale', 'Two for one');
  await openListing(tools);
  await hand.pressThe('[data-kind=physical]'); // no files have to be made for buyers
  await hand.pressThe('[data-step=images]');
  choices.files = [photo!.file, words, writeClip(folder)];
  await hand.press('Add your own photos…');
  const refused = await hand.see<string>(`/words/.test(${news}) && ${news}`, 'Word of the refused photo');
  check('a text that is called a photo is refused', refused.includes('is no picture'), refused);
  await hand.press('Add a video…');
  await hand.see(
    `document.querySelector('pellu-etsy-photos')?.textContent.includes('blue.mp4')`,
    'The video',
  );
  await hand.pressThe('[data-step=review]');
  await hand.pressThe('[data-save-package]');
  await hand.see(`/^Saved/.test(${news})`, 'Word of the folder', 40_000);
  // The listing goes into subfolders and gives paths, so the names are compared by their ends.
  const saved = fs.readdirSync(path.join(folder, 'Card for sale - Etsy package'), { recursive: true });
  const isWhole = ['Own_plain.png', 'blue.mp4', 'Listing.txt'].every((name) =>
    saved.some((file) => String(file).endsWith(name)),
  );
  check('the saved folder has the photo, the video and the text', isWhole, saved.join(', '));
  await hand.press('Done');
  await hand.press('Library');
}
