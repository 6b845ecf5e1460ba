import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import type { Tried } from './try-all.ts';

const ACROSS = 5;
const WIDE = 370;
const HIGH = 250;
const LABEL = 26;
const GROUND = '#dddddd';

const label = (text: string): Buffer =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${WIDE}" height="${LABEL}">
    <text x="6" y="18" font-family="sans-serif" font-size="12">${text}</text></svg>`);

/** Puts templates with their own words and with longer ones side by side on one picture. */
export async function writeSheet(file: string, tried: readonly Tried[]): Promise<void> {
  const tiles = tried.map(async ({ template: { id }, problems, pictures }, index) => {
    const left = (index % ACROSS) * WIDE;
    const top = Math.floor(index / ACROSS) * (HIGH + LABEL);
    const drawn = pictures.map(async (picture, side) => ({
      input: await sharp(Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64'))
        .resize({ width: WIDE / 2 - 6, height: HIGH, fit: 'contain', background: GROUND })
        .toBuffer(),
      left: left + side * (WIDE / 2),
      top: top + LABEL,
    }));
    const kinds = [...new Set(problems.map(({ what }) => what))].join(', ');
    return [...(await Promise.all(drawn)), { input: label(`${id}: ${kinds}`), left, top }];
  });
  const composed = (await Promise.all(tiles)).flat();
  const height = Math.ceil(tried.length / ACROSS) * (HIGH + LABEL);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  await sharp({ create: { width: ACROSS * WIDE, height, channels: 3, background: GROUND } })
    .composite(composed)
    .png({ palette: true })
    .toFile(file);
}
