/*
 * Draws a contact sheet as a PNG: thumbnails are scaled to one width, get their names below them
 * and fill a grid row by row. The thumbnails must have been drawn before, as one that can't be
 * read fails the whole sheet.
 */
import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { PICTURES } from '../cards.ts';
import type { LaidOut } from '../group.ts';

const ACROSS = 8;
const CARD = 190;
const LABEL = 18;

/**
 * The name goes into SVG markup, where a bare "&" or "<" would break the parsing.
 */
const escaped = (text: string): string => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** The name below a card; red when something is wrong with the card. */
const label = (name: string, isWrong: boolean): Buffer =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${CARD}" height="${LABEL}">
    <text x="${CARD / 2}" y="13" text-anchor="middle" font-family="sans-serif" font-size="12"
      fill="${isWrong ? '#d00000' : '#444444'}">${escaped(name)}</text></svg>`);

/** Puts the cards of a group side by side on one picture. */
export async function writeSheet(
  file: string,
  templates: readonly LaidOut[],
  wrong: ReadonlySet<string>,
): Promise<void> {
  const step = CARD + 6;
  const tiles = await Promise.all(
    templates.map(async ({ id, name, thumbnail }, index) => {
      // With a step of 196, index 10 lands in column 2 of row 1: left 392, top 214.
      const left = (index % ACROSS) * step;
      const top = Math.floor(index / ACROSS) * (step + LABEL);
      const card = await sharp(path.join(PICTURES, thumbnail)).resize(CARD).toBuffer();
      return [
        { input: card, left, top },
        { input: label(name, wrong.has(id)), left, top: top + CARD },
      ];
    }),
  );
  fs.mkdirSync(path.dirname(file), { recursive: true });
  // A row that is only partly filled still takes its full height: 10 templates need 2 rows, 428
  // pixels.
  const height = Math.ceil(templates.length / ACROSS) * (step + LABEL);
  await sharp({ create: { width: ACROSS * step, height, channels: 3, background: '#dddddd' } })
    .composite(tiles.flat())
    .png()
    .toFile(file);
}
