import path from 'node:path';
import sharp from 'sharp';
import type { RoadTools } from './roads.table.ts';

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

/** A collage of two photos, from an empty page to a picture, and opened again. */
export async function collageRoad({ host, hand, folder, check }: RoadTools): Promise<void> {
  const arePhotosThere = `document.querySelectorAll('[data-photo]').length === ${COLOURS.length}`;
  host.answers.forcedImagePaths = await makePhotos(folder);
  await hand.press('Collage');
  await hand.press('Design your own layout');
  await hand.press('Upload photos');
  await hand.see(arePhotosThere, 'The photos');
  await hand.press('Export');
  await hand.press('Download', '[data-export-go]');
  const said = `document.querySelector('[data-export-said]')?.textContent`;
  const words = await hand.see<string>(said, 'Word of the picture');
  const picture = await readPicture(path.join(folder, 'My_collage.png')).catch(() => words);
  check('the picture shows both photos', picture === ['1080 × 1080', ...COLOURS].join(', '), picture);

  await hand.press('Close');
  await hand.press('Collages');
  await hand.press('Open My collage');
  await hand.see(arePhotosThere, 'The photos of the collage that was opened again');
  await hand.press('Collages');
  await hand.press('Designs');
}
