/*
 * Puts a picture of one strong colour on a product, downloads the photo, and measures how much of
 * it has that colour. Nothing is compared dot by dot, which leaves the product's folds and light
 * free to change the shade.
 */
import path from 'node:path';
import sharp from 'sharp';
import type { RoadTools } from './roads.table.ts';

/** How much of a photo has the colour of the print, which nothing else there has. */
async function printedShare(file: string): Promise<number> {
  const { data, info } = await sharp(file).removeAlpha().raw().toBuffer({ resolveWithObject: true });
  let printed = 0;
  // Three bytes a dot: red, green, blue. The print is 212, 0, 255, and 212 > 0 counts; in shade,
  // 106, 0, 128 still does. White does not, as 255 is less than 510.
  for (let at = 0; at < data.length; at += 3)
    if (Math.min(data[at]!, data[at + 2]!) > 2 * data[at + 1]!) printed++;
  return printed / (info.width * info.height);
}

/** A picture on a product, saved as a photo. */
export async function mockupRoad({ hand, folder, check }: RoadTools): Promise<void> {
  const print = path.join(folder, 'print.png');
  await sharp({ create: { width: 800, height: 800, channels: 3, background: '#d400ff' } }).toFile(print);
  await hand.press('Mockups');
  await hand.press('Add your design');
  await hand.give('pellu-sheet input[type=file]', print);
  await hand.press('T-shirt laid flat');
  await hand.press('Download', '[aria-label="Chosen mockups"] button');
  await hand.pressThe('pellu-mockup-format .choices button');
  const said = await hand.see<string>(
    `/^(Saved|The download).*/.exec(document.querySelector('.said')?.textContent.trim())?.[0]`,
    'Word of the photo',
  );
  // A photo that can't be read counts as 0, so the check fails and shows what the window said.
  const share = await printedShare(path.join(folder, 'print_-_T-shirt_laid_flat.png')).catch(() => 0);
  // Below 0.05 the print is hardly there; the bare print without a product would give 1.
  check(
    'the photo shows the product with the print',
    share > 0.05 && share < 0.5,
    `${said} ${share.toFixed(2)}`,
  );
  await hand.press('Designs');
}
