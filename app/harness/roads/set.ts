import fs from 'node:fs';
import path from 'node:path';
import { EDITOR_HTML } from '../../base/paths.ts';
import { dropFiles } from '../given-files.ts';
import { written } from '../written.ts';
import { addHeading, makeCard, wordsOnBoard } from './card.ts';
import { openListing } from './listing.ts';
import type { RoadTools } from './roads.table.ts';

const NAME = 'Party invitation';
const news = `document.querySelector('pellu-etsy-builder .news')?.textContent`;

/** The card on a shirt as a photo, and as a page of which a picture is exported. */
async function makeMockups(tools: RoadTools): Promise<string[]> {
  const { hand, folder } = tools;
  await hand.press('Mockups');
  await hand.press('Add your design');
  await hand.press('My designs');
  await hand.press(NAME, '[data-chooser-design]');
  await hand.press('T-shirt laid flat');
  const photo = await written(folder, async () => {
    await hand.press('Download', '[aria-label="Chosen mockups"] button');
    await hand.pressThe('pellu-mockup-format .choices button');
    await hand.see(`/^Saved/.test(document.querySelector('.said')?.textContent.trim())`, 'The photo', 30_000);
  });
  await hand.press('Open in Editor');
  await hand.see('window.quorrinCanvas?.getObjects()[0]?.qtvMockup', 'The shirt on a page', 30_000);
  const page = await written(folder, async () => {
    await hand.press('Export');
    await hand.press('PNG');
    await hand.press('Export PNG');
    await hand.see(
      `document.querySelector('pellu-export-done [role=status]')?.textContent`,
      'The page',
      30_000,
    );
  });
  await hand.press('Mockups', 'pellu-editor-header button');
  return [photo, page];
}

/** A small film of a photo. */
async function makeFilm({ host, hand, folder }: RoadTools, photo: string): Promise<string> {
  await hand.press('Video');
  await hand.press('Widescreen');
  await dropFiles(host.mainWindow!, 'pellu-video-stage', [photo]);
  await hand.see(`!!document.querySelector('[data-clip]')`, 'The photo in the film');
  await hand.press('Export');
  await hand.press('Cut it off'); // the empty end
  await hand.reach('Resolution');
  await hand.type('7'); // 720p
  const film = await written(folder, async () => {
    await hand.press('Export', '[data-export-go]');
    await hand.see(
      `document.querySelector('pellu-sheet [role=status]:not(:has(+ progress))')`,
      'The film',
      60_000,
    );
  });
  await hand.press('Close');
  await hand.press('Templates');
  await hand.press('Designs');
  return film;
}

/** Saves the package into a folder of its own; answers the content of all that shows the card, by its name. */
async function savePackage({ hand, choices, folder }: RoadTools, name: string): Promise<Map<string, Buffer>> {
  choices.folder = path.join(folder, name);
  await hand.pressThe('[data-step=review]');
  await hand.pressThe('[data-save-package]');
  await hand.see(`/^Saved/.test(${news})`, 'Word of the folder', 60_000);
  const files = fs.readdirSync(choices.folder, { recursive: true }).map(String);
  const showing = files.filter((file) => /01_Design|Own_|\.png$|\.mp4$/.test(file));
  return new Map(
    showing.map((file) => [path.basename(file), fs.readFileSync(path.join(choices.folder, file))]),
  );
}

/** A card that is sold with mockups and a film of it. Its date is changed afterwards: all that is saved shows the new one. */
export async function setRoad(tools: RoadTools): Promise<void> {
  const { host, hand, choices, check } = tools;
  await makeCard(hand, NAME, '12 June');
  await hand.press('Library');
  // The editor has a button of that name, too.
  await hand.see(`document.querySelector('pellu-library')?.checkVisibility()`, 'The library');
  const [photo, page] = await makeMockups(tools);
  choices.files = [photo!, page!, await makeFilm(tools, photo!)];
  await hand.press(NAME);
  await wordsOnBoard(hand);
  await openListing(tools);
  await hand.pressThe('[data-step=images]');
  await hand.press('Add your own photos…');
  await hand.see(`document.querySelectorAll('[data-photo^=Own]').length === 2`, 'The mockups');
  await hand.press('Add a video…');
  await hand.see(`!!document.querySelector('pellu-etsy-photos .video')`, 'The film');
  await hand.pressThe('[data-step=files]');
  await hand.see(`!!document.querySelector('[data-file]')`, 'The files for buyers', 30_000);
  const before = await savePackage(tools, 'before');
  await hand.press('Done');
  await hand.press('Export'); // closes its menu

  await addHeading(hand, 'Moved to 19 June');
  await hand.press('Export');
  await hand.press('Sell pack');
  await hand.pressThe('[data-sell]');
  const after = await savePackage(tools, 'after');
  const old = [...after].filter(([name, content]) => before.get(name)?.equals(content) ?? true);
  const names = [...after.keys()].join(', ');
  check(
    'the package has the design, two mockups, the film and a picture for buyers',
    after.size === 5,
    names,
  );
  check('the new date is in all of them', !old.length, old.map(([name]) => name).join(', '));
  await hand.press('Done');
  await hand.press('Library');
  // “Mockups” keeps the card and the shirt for as long as the page stands.
  await host.mainWindow!.load(EDITOR_HTML);
}
