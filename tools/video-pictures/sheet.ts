/*
 * Lays out a contact sheet: each strip becomes a label with a row of scene pictures below it,
 * placed by its index in a grid of two columns. All positions and the sheet's size come from the
 * same constants, so these must change together.
 */
import fs from 'node:fs';
import path from 'node:path';
import sharp, { type OverlayOptions } from 'sharp';

/** A template's name and the pictures of its scenes. */
export interface Strip {
  name: string;
  files: readonly string[];
}

const ACROSS = 2;
const SCENES = 5;
const GAP = 8;
const LABEL = 22;
const WIDE = 170;
const HIGH = 302;

/**
 * One pass replaces each sign once, so the & of a new entity is not escaped again.
 */
const escaped = (text: string): string => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const label = (name: string): Buffer =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${SCENES * WIDE}" height="${LABEL}">
    <text y="16" font-family="sans-serif" font-size="15" fill="#222222">${escaped(name)}</text></svg>`);

async function placeStrip({ name, files }: Strip, index: number): Promise<OverlayOptions[]> {
  // A column is 5 * 178 + 16 = 906 wide, so the second starts at 914. A strip fits its column with
  // up to five scenes.
  const left = GAP + (index % ACROSS) * (SCENES * (WIDE + GAP) + 2 * GAP);
  const top = Math.floor(index / ACROSS) * (HIGH + LABEL + GAP);
  const pictures = files.map(async (file, scene) => ({
    input: await sharp(file).resize(WIDE, HIGH, { fit: 'inside' }).toBuffer(),
    left: left + scene * (WIDE + GAP),
    top: top + LABEL,
  }));
  return [{ input: label(name), left, top }, ...(await Promise.all(pictures))];
}

/** Puts the scenes of templates on one picture, two templates in a row. */
export async function writeSheet(file: string, strips: readonly Strip[]): Promise<void> {
  const parts = await Promise.all(strips.map(placeStrip));
  const width = ACROSS * (SCENES * (WIDE + GAP) + 2 * GAP);
  // An odd last strip still gets a full row: three strips make two rows, 664 high.
  const height = Math.ceil(strips.length / ACROSS) * (HIGH + LABEL + GAP);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  await sharp({ create: { width, height, channels: 3, background: '#dddddd' } })
    .composite(parts.flat())
    .png()
    .toFile(file);
}
