import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { dropFiles } from '../given-files.ts';
import type { RoadTools } from './roads.table.ts';
import { missingIn, writePictures } from './sample-pictures.ts';

const COLOURS = ['#c43b2f', '#2f6bc4'];

/** Photos of one colour each, so that a picture of the collage tells which of them lies where. */
const makePhotos = (folder: string): Promise<string[]> =>
  Promise.all(
    COLOURS.map(async (background, index) => {
      const file = path.join(folder, `photo-${index}.png`);
      await sharp({ create: { width: 900, height: 600, channels: 3, background } }).toFile(file);
      return file;
    }),
  );

/** The size of a picture, and the colours in the middle of its upper and its lower half. */
async function readPicture(file: string): Promise<string> {
  const { data, info } = await sharp(file).removeAlpha().raw().toBuffer({ resolveWithObject: true });
  const colourAt = (share: number): string => {
    const pixel = Math.round(info.height * share) * info.width + info.width / 2;
    return `#${data.toString('hex', 3 * pixel, 3 * pixel + 3)}`;
  };
  return [`${info.width} × ${info.height}`, colourAt(0.25), colourAt(0.75)].join(', ');
}

/** Exports the open collage, and answers its file or what the window says of that. */
async function exportPicture({ hand, folder }: RoadTools, name: string): Promise<string> {
  await hand.press('Export');
  await hand.press('Download', '[data-export-go]');
  const said = `document.querySelector('[data-export-said]')?.textContent`;
  const words = await hand.see<string>(said, 'Word of the picture');
  await hand.press('Close');
  const file = path.join(folder, name);
  return fs.existsSync(file) ? file : words;
}

/** Pictures of every kind that are dropped on the start page are a collage at once. */
async function dropOnStart(tools: RoadTools): Promise<void> {
  const { host, hand, folder, check } = tools;
  const pictures = await writePictures(folder);
  await dropFiles(
    host.mainWindow!,
    'pellu-collage-start',
    pictures.map(({ file }) => file),
  );
  await hand.see(
    `document.querySelectorAll('[data-photo]').length === ${pictures.length}`,
    'What was dropped',
  );
  const missing = await missingIn(await exportPicture(tools, 'My_collage.png'), pictures);
  check('pictures of every kind can be dropped and exported', !missing.length, missing.join(', '));
}

/** A collage of two photos, from a layout to a picture, and opened again; then one of pictures that are dropped. */
export async function collageRoad(tools: RoadTools): Promise<void> {
  const { hand, folder, choices, check } = tools;
  const arePhotosThere = `document.querySelectorAll('[data-photo]').length === ${COLOURS.length}`;
  choices.files = await makePhotos(folder);
  await hand.press('Collage');
  await hand.pressThe('[data-layout=grid-2-rows]');
  await hand.press('Upload photos');
  await hand.see(arePhotosThere, 'The photos');
  const file = await exportPicture(tools, 'Two_stacked_collage.png');
  const picture = await readPicture(file).catch(() => file);
  check('the picture shows both photos', picture === ['1080 × 1080', ...COLOURS].join(', '), picture);

  await hand.press('Collages');
  await hand.press('Open Two stacked collage');
  await hand.see(arePhotosThere, 'The photos of the collage that was opened again');
  await hand.press('Collages');
  await dropOnStart(tools);
  await hand.press('Collages');
  await hand.press('Designs');
}
