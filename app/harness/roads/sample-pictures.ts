import fs from 'node:fs/promises';
import path from 'node:path';
import sharp, { type Sharp } from 'sharp';

/** A picture of one colour, by which it is found again wherever it shows. */
export interface SamplePicture {
  file: string;
  colour: string;
}

/** Cameras note so how the photo has to be turned. */
const ON_ITS_SIDE = 6;

interface Kind {
  name: string;
  width: number;
  colour: string;
  write(picture: Sharp): Sharp;
}

/** Each is smaller than the one before, and shows whole where it lies on that. */
const KINDS: readonly Kind[] = [
  { name: 'plain.png', width: 600, colour: '#c43b2f', write: (picture) => picture.png() },
  {
    name: 'turned.jpg',
    width: 450,
    colour: '#2f6bc4',
    write: (picture) => picture.withMetadata({ orientation: ON_ITS_SIDE }).jpeg(),
  },
  { name: 'web.webp', width: 270, colour: '#2f9e44', write: (picture) => picture.webp() },
  { name: 'moving.gif', width: 180, colour: '#e8a020', write: (picture) => picture.gif() },
];
const DRAWN = '#7b3fb0';

/** One picture of each kind that people bring in. */
export async function writePictures(folder: string): Promise<SamplePicture[]> {
  const drawing = path.join(folder, 'drawn.svg');
  const shape = `<path d="M0 0h90v60H0z" fill="${DRAWN}"/>`;
  const head = 'xmlns="http://www.w3.org/2000/svg" width="90" height="60" viewBox="0 0 90 60"';
  await fs.writeFile(drawing, `<svg ${head}>${shape}</svg>`);
  const painted = KINDS.map(async ({ name, width, colour, write }) => {
    const file = path.join(folder, name);
    const blank = { width, height: (width * 2) / 3, channels: 3, background: colour } as const;
    await write(sharp({ create: blank })).toFile(file);
    return { file, colour };
  });
  return [...(await Promise.all(painted)), { file: drawing, colour: DRAWN }];
}

/** As far as photos change a colour when they are packed. */
const NEAR = 12;

/** Those of the pictures that don't show in a file, by their names. */
export async function missingIn(file: string, pictures: readonly SamplePicture[]): Promise<string[]> {
  const pixels = await sharp(file).removeAlpha().raw().toBuffer();
  const isThere = ({ colour }: SamplePicture): boolean => {
    const wanted = Buffer.from(colour.slice(1), 'hex');
    for (let at = 0; at < pixels.length; at += 3)
      if (wanted.every((value, channel) => Math.abs(pixels[at + channel]! - value) <= NEAR)) return true;
    return false;
  };
  return pictures.filter((picture) => !isThere(picture)).map((picture) => path.basename(picture.file));
}
